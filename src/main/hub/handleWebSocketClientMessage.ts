/*
 * Takes each text frame of a connection through a fixed series of checks: is it JSON, is it a
 * message the protocol knows, is it a setup request, has the connection passed handshake and
 * registration. A frame that fails is answered with an error that names the first fault, or
 * dropped where no answer is due. What passes goes to the subscribers of device messages, and a
 * request is first noted as waiting for its answer. Each answer leaves through one function, which
 * also logs it.
 */
import type { WebSocket } from 'ws';
import { WebSocketRequestMethod } from '../../common/protocol/deviceServiceTexts';
import {
  isWebSocketMessage,
  makeErrorResponse,
  type WebSocketMessage,
} from '../../common/protocol/envelope';
import { WebSocketErrorCode, type WebSocketErrorObject } from '../../common/protocol/errors';
import {
  getKnownNotificationInvalidParamsMessage,
  webSocketNotificationMethodSet,
} from '../../common/protocol/notifications';
import {
  getKnownRequestInvalidParamsMessage,
  webSocketRequestMethodSet,
} from '../../common/protocol/requests';
import { type ConnectionInfo, getConnectionInfo, isPendingKey } from './connections';
import { notifyDeviceMessageSubscribers } from './deviceMessages';
import { trackForwardedRequest } from './forwardedRequests';
import { isKnownMessage, type WebSocketKnownMessage } from './knownMessage';
import { answerSetupRequest, HANDSHAKE_REQUIRED } from './setupRequests';
import { logInfo, logTraffic } from './trafficLog';

const DEVICE_NOT_REGISTERED: WebSocketErrorObject = {
  code: WebSocketErrorCode.DeviceNotRegistered,
  message: 'Device not registered, call device/update-info first',
};

/** Checks one frame of the device service, answers what it can and hands on the rest. */
export function handleWebSocketClientMessage(client: WebSocket, text: string): void {
  // A client that is no longer known as a connection gets no answer; its frame is dropped.
  const connection = getConnectionInfo(client);
  if (!connection) return;

  let message: unknown;
  try {
    message = JSON.parse(text);
  } catch {
    refuseFrame(client, connection, undefined, {
      code: WebSocketErrorCode.ParseError,
      message: 'Parse error: not valid JSON',
    });
    return;
  }

  // Nearly every frame passes the first check; the others are looked at again to name their fault.
  if (isKnownMessage(message)) {
    logReceived(connection, message, text);
    handleKnownMessage(client, connection, message, text);
  } else if (isWebSocketMessage(message)) {
    logReceived(connection, message, text);
    answer(client, connection, makeErrorResponse(message.id, describeFault(message)));
  } else {
    // Any JSON value can arrive here. Only null would throw on reading `id`, hence the `?.`; a
    // number or a list simply yields undefined.
    refuseFrame(client, connection, (message as { id?: unknown } | null)?.id, {
      code: WebSocketErrorCode.InvalidRequest,
      message: 'Invalid request: not a message envelope',
    });
  }
}

function handleKnownMessage(
  client: WebSocket,
  connection: ConnectionInfo,
  message: WebSocketKnownMessage,
  text: string,
): void {
  if (message.type === 'request') {
    // Comes before the check for missing steps, since handshake and heartbeat must work on a
    // connection that has done neither.
    const setupAnswer = answerSetupRequest(client, connection, message);
    if (setupAnswer) {
      // The answer to a heartbeat is an empty result without a method, so the log can recognise it
      // only by this flag.
      const isHeartbeat = message.method === WebSocketRequestMethod.HeartbeatPing;
      answer(client, connection, setupAnswer, isHeartbeat);
      return;
    }
  }

  const missing = findMissingStep(connection);
  if (missing) {
    // Notifications and answers are dropped silently, as only a request waits for a reply.
    if (message.type !== 'request') return;
    const { method, id } = message;
    logInfo(`reject before ${missing.step} from ${connection.from}: method=${method} id=${id}`);
    answer(client, connection, makeErrorResponse(id, missing.error));
    return;
  }

  // Must come before the notifying: a subscriber may answer within the call, and sending the
  // answer ends the tracking. Noted afterwards, an answered request would stay open until its
  // timeout.
  if (message.type === 'request') trackForwardedRequest(message.id, connection.deviceId);
  notifyDeviceMessageSubscribers(message, connection.deviceId, text);
}

/** What is wrong with a request or notification that the protocol does not know as it stands. */
function describeFault(message: WebSocketMessage): WebSocketErrorObject {
  // The message has already failed the full check, so with a known method the fault must lie in
  // its parameters. The method counts only for its own type: `heartbeat/ping` sent as a
  // notification ends below as 'Method not found'.
  if (message.type === 'request' && webSocketRequestMethodSet.has(message.method)) {
    return {
      code: WebSocketErrorCode.InvalidParams,
      message: getKnownRequestInvalidParamsMessage(message),
    };
  }
  if (message.type === 'notification' && webSocketNotificationMethodSet.has(message.method)) {
    return {
      code: WebSocketErrorCode.InvalidParams,
      message: getKnownNotificationInvalidParamsMessage(message),
    };
  }
  const method = 'method' in message ? message.method : message.type;
  return { code: WebSocketErrorCode.MethodNotFound, message: `Method not found: ${method}` };
}

/**
 * The order matters, as the device is told one step at a time: handshake first, then registration.
 * Undefined means that both are done.
 */
function findMissingStep(connection: ConnectionInfo) {
  if (!connection.handshake) return { step: 'handshake', error: HANDSHAKE_REQUIRED };
  if (isPendingKey(connection.deviceId)) {
    return { step: 'device register', error: DEVICE_NOT_REGISTERED };
  }
}

/** Answers a frame that is no message, so that even its id may have to be made up. */
function refuseFrame(
  client: WebSocket,
  connection: ConnectionInfo,
  id: unknown,
  error: WebSocketErrorObject,
): void {
  const { from, deviceId } = connection;
  // The sender's id is kept where it is usable, so that it can match the error to its frame: `{
  // id: 'm1' }` is answered under 'm1', while `[]` or an empty id gets a random UUID.
  const answerId = typeof id === 'string' && id !== '' ? id : crypto.randomUUID();
  logInfo(`<- ${from} [${deviceId}]: rejected (${error.message})`);
  answer(client, connection, makeErrorResponse(answerId, error));
}

function logReceived(connection: ConnectionInfo, message: WebSocketMessage, text: string): void {
  logTraffic(`<- ${connection.from} [${connection.deviceId}]`, message, text);
}

function answer(
  client: WebSocket,
  connection: ConnectionInfo,
  message: WebSocketMessage,
  isHeartbeat = false,
): void {
  // The connection may have begun to close while its frame was being handled. The answer is then
  // dropped and not logged as sent.
  if (client.readyState !== client.OPEN) return;
  const text = JSON.stringify(message);
  client.send(text);
  logTraffic(`-> ${connection.from} [${connection.deviceId}]`, message, text, isHeartbeat);
}
