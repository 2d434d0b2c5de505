import type { IncomingMessage } from 'node:http';
import type { Socket } from 'node:net';
import type { WebSocket } from 'ws';
import {
  WEB_SOCKET_AUTH_LINE_START,
  WEB_SOCKET_PORT_LINE_START,
} from '../../common/protocol/deviceServiceTexts';
import {
  webSocketServerDefaultPort,
  webSocketServerHost,
  webSocketServerPortSignalKey,
} from '../../common/protocol/webSocketServers';
import { logger } from '../shell/logger';
import { setSignalValue } from '../shell/sharedValues';
import { createWebSocketAuthToken } from './authToken';
import { addConnection, getConnectionInfo, getStrangers, removeConnection } from './connections';
import { createWebSocketServerWithDynamicPort } from './createWebSocketServer';
import { handleWebSocketClientMessage } from './handleWebSocketClientMessage';
import { logInfo } from './trafficLog';

const MAX_BYTES_BEFORE_HANDSHAKE = 65_536;
/** A device service shows its token at once, so that more of them are none. */
const MAX_STRANGERS = 100;

/**
 * Starts the server of the device service and tells it port and token on standard output. Whoever
 * awaits this must subscribe to device messages in the same turn: a message could come in the next.
 */
export async function setupWebSocketServer(): Promise<number> {
  const token = createWebSocketAuthToken();
  const { wss, port } = await createWebSocketServerWithDynamicPort(
    webSocketServerHost,
    webSocketServerDefaultPort,
  );
  if (port === -1) throw new Error('the listening address has none');
  const address = `${webSocketServerHost}:${port}`;
  logInfo(
    port === webSocketServerDefaultPort
      ? `listening on ${address}`
      : `port ${webSocketServerDefaultPort} in use, listening on ${address}`,
  );

  wss.on('connection', acceptConnection);
  wss.on('error', error => logger.error(`[websocket-server] server error: ${error.message}`));

  process.stdout.write(
    `${WEB_SOCKET_PORT_LINE_START}${port}\n${WEB_SOCKET_AUTH_LINE_START}${token}\n`,
  );
  setSignalValue(webSocketServerPortSignalKey, port);
  return port;
}

function acceptConnection(client: WebSocket, { socket }: IncomingMessage): void {
  const from = `${socket.remoteAddress}:${socket.remotePort}`;
  logInfo(`client connected ${from}`);
  addConnection(client, from);
  limitStranger(client, socket);

  client.on('message', (data, isBinary) => {
    if (isBinary) {
      logger.error(`[websocket-server] binary frame ignored from ${from}`);
      return;
    }
    try {
      handleWebSocketClientMessage(client, data.toString());
    } catch (error) {
      logger.error(`[websocket-server] <- ${from} failed:`, error);
    }
  });
  client.on('close', (code, reason) => {
    logInfo(`client disconnected ${from} code=${code} reason=${reason}`);
    removeConnection(client);
  });
  client.on('error', error => logInfo(`client error ${from}: ${error.message}`));
}

/**
 * Anyone on the network can connect. Each connection takes one of the files that this process may open,
 * and a frame fills the memory for as long as it has no end.
 */
function limitStranger(client: WebSocket, socket: Socket): void {
  const [oldest, ...others] = getStrangers();
  if (others.length >= MAX_STRANGERS) oldest?.terminate();
  const alreadyRead = socket.bytesRead;
  const check = () => {
    if (getConnectionInfo(client)?.handshake) {
      socket.off('data', check);
    } else if (socket.bytesRead - alreadyRead > MAX_BYTES_BEFORE_HANDSHAKE) {
      logInfo(`too many bytes before the handshake from ${socket.remoteAddress}, closing`);
      client.terminate();
    }
  };
  socket.prependListener('data', check);
}
