import type { IncomingMessage } from 'node:http';
import type { WebSocket, WebSocketServer } from 'ws';
import {
  webSocketProxyServerDefaultPort,
  webSocketProxyServerHost,
  webSocketProxyServerPortSignalKey,
} from '../../common/protocol/webSocketServers';
import { perDesktop } from '../../desktop/current';
import { createWebSocketServerWithDynamicPort } from '../hub/createWebSocketServer';
import { subscribeWebSocketServerMessage } from '../hub/deviceMessages';
import { logger } from '../shell/logger';
import { setSignalValue } from '../shell/sharedValues';
import { dispatchRendererRawMessage } from './routePageFrame';

const proxy = perDesktop(() => ({ server: undefined as Promise<WebSocketServer> | undefined }));

/**
 * Serves pages that open a socket of their own instead of using the bridge. Every program and every
 * web page can try a local port, so only pages from `pageOrigin` are let in, and nobody without it.
 */
export async function setupDirectProxyServer(pageOrigin: string | undefined): Promise<void> {
  proxy.server ??= startProxy(pageOrigin);
  await proxy.server;
}

async function startProxy(pageOrigin: string | undefined): Promise<WebSocketServer> {
  const { wss, port } = await createWebSocketServerWithDynamicPort(
    webSocketProxyServerHost,
    webSocketProxyServerDefaultPort,
    { verifyClient: ({ origin }: { origin?: string }) => !!origin && origin === pageOrigin },
  );
  const address = `ws://${webSocketProxyServerHost}:${port}`;
  logInfo(
    port === webSocketProxyServerDefaultPort
      ? `listening on ${address}`
      : `port ${webSocketProxyServerDefaultPort} in use, listening on ${address} instead`,
  );
  wss.on('error', error => logger.error(`[ws-proxy] [direct] server error: ${error.message}`));
  wss.on('connection', acceptPage);
  setSignalValue(webSocketProxyServerPortSignalKey, port);
  return wss;
}

function acceptPage(page: WebSocket, { socket }: IncomingMessage): void {
  const from = `${socket.remoteAddress}:${socket.remotePort}`;
  const send = (text: string) => {
    if (page.readyState === page.OPEN) page.send(text);
  };
  logInfo(`renderer connected ${from}`);
  const unsubscribe = subscribeWebSocketServerMessage((_message, _deviceKey, text) => send(text));

  page.on('message', (data, isBinary) => {
    if (isBinary) return;
    dispatchRendererRawMessage(data.toString(), error => send(JSON.stringify(error)));
  });
  page.on('close', () => {
    logInfo(`renderer disconnected ${from}`);
    unsubscribe();
  });
  page.on('error', error => logInfo(`renderer error ${from}: ${error.message}`));
}

function logInfo(text: string): void {
  logger.info(`[ws-proxy] [direct] ${text}`);
}
