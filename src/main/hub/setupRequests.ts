/*
 * Answers the requests that the server deals with itself: handshake, registration of a device and
 * heartbeat. The caller sends what is returned; undefined tells it to treat the request as one for
 * the subscribers. The steps build on each other through the connection's state: a valid token
 * marks the handshake as passed, and only then does a registration succeed.
 */
import type { WebSocket } from 'ws';
import { WebSocketRequestMethod } from '../../common/protocol/deviceServiceTexts';
import {
  makeErrorResponse,
  makeResponse,
  type WebSocketErrorResponse,
  type WebSocketResponse,
} from '../../common/protocol/envelope';
import {
  WebSocketErrorCode,
  type WebSocketErrorObject,
  WebSocketRpcError,
} from '../../common/protocol/errors';
import type { WebSocketKnownRequest } from '../../common/protocol/requests';
import { desktop } from '../../desktop/current';
import { isValidWebSocketAuthToken } from './authToken';
import { type ConnectionInfo, markHandshakePassed, registerDevice } from './connections';
import { logHeartbeat, logInfo } from './trafficLog';

export const HANDSHAKE_REQUIRED: WebSocketErrorObject = {
  code: WebSocketErrorCode.HandshakeRequired,
  message: 'Handshake required, call handshake/init first',
};

/**
 * Picks from the union the request with this method, so that its `params` have their exact type.
 */
type RequestOf<M extends string> = Extract<WebSocketKnownRequest, { method: M }>;

/** The answer to a request that sets up or keeps up the connection; nothing for other requests. */
export function answerSetupRequest(
  client: WebSocket,
  connection: ConnectionInfo,
  request: WebSocketKnownRequest,
): WebSocketResponse | WebSocketErrorResponse | undefined {
  switch (request.method) {
    case WebSocketRequestMethod.HandshakeInit:
      return answerHandshake(connection, request);
    case WebSocketRequestMethod.DeviceUpdateInfo:
      return answerUpdateInfo(client, connection, request);
    case WebSocketRequestMethod.HeartbeatPing:
      // Answered at any stage, even before the handshake, when the id logged here is still a
      // provisional one.
      logHeartbeat(`heartbeat/ping from ${connection.deviceId} id=${request.id}`);
      return makeResponse(request.id, {});
  }
}

function answerHandshake(connection: ConnectionInfo, { id, params }: RequestOf<'handshake/init'>) {
  logInfo(`handshake from ${connection.from} version=${params.version} pid=${params.pid}`);
  if (!isValidWebSocketAuthToken(params.token)) {
    logInfo(`handshake refused, wrong token from ${connection.from}`);
    // The same error as for a missing handshake. The connection stays open and may try again.
    return makeErrorResponse(id, HANDSHAKE_REQUIRED);
  }
  markHandshakePassed(connection);
  return makeResponse(id, { version: desktop.app.version, pid: desktop.app.processId });
}

function answerUpdateInfo(
  client: WebSocket,
  connection: ConnectionInfo,
  { id, params }: RequestOf<'device/update-info'>,
) {
  // Refusals are thrown, so that those found here and those from the registration end in the same
  // log line and answer. A WebSocketRpcError keeps its code; anything else becomes an
  // InternalError.
  try {
    // Has to be checked here, because setup requests are answered before the general check for
    // missing steps.
    if (!connection.handshake) throw new WebSocketRpcError(HANDSHAKE_REQUIRED);
    // An empty string can get past the check of the message's form, so it is refused here, before
    // anything is registered under it.
    if (params.deviceId === '') {
      const message = 'deviceId must not be empty';
      throw new WebSocketRpcError({ code: WebSocketErrorCode.InvalidParams, message });
    }
    registerDevice(client, connection, params);
    return makeResponse(id, { updated: true });
  } catch (thrown) {
    const code =
      thrown instanceof WebSocketRpcError ? thrown.code : WebSocketErrorCode.InternalError;
    const message = thrown instanceof Error ? thrown.message : String(thrown);
    logInfo(`device/update-info from ${connection.from} failed: code=${code} ${message}`);
    return makeErrorResponse(id, { code, message });
  }
}
