import type { WebSocketNotificationMethod } from '../../common/protocol/deviceServiceTexts';
import {
  makeErrorResponse,
  makeNotification,
  makeResponse,
  type WebSocketMessage,
} from '../../common/protocol/envelope';
import type { WebSocketErrorObject } from '../../common/protocol/errors';
import { parseWebSocketRequestResult } from '../../common/protocol/requests';
import { getDeviceClient } from './connections';
import { takeForwardedRequest } from './forwardedRequests';
import { logTraffic } from './trafficLog';

// Each function answers whether the message went to an open connection of the device.

export function isWebSocketServerDeviceRegistered(deviceId: string): boolean {
  return getDeviceClient(deviceId) !== undefined;
}

/** Sends `text` as it stands; `message` is what it says. */
export function sendWebSocketServerToDevice(
  deviceId: string,
  message: WebSocketMessage,
  text = JSON.stringify(message),
): boolean {
  const client = getDeviceClient(deviceId);
  if (!client) return false;
  client.send(text);
  logTraffic(`-> [${deviceId}]`, message, text);
  return true;
}

export function sendWebSocketServerNotification(
  deviceId: string,
  method: WebSocketNotificationMethod,
  params: unknown,
): boolean {
  return sendWebSocketServerToDevice(deviceId, makeNotification(method, params));
}

/** Throws when the result does not match what the method promises. */
export function sendWebSocketServerResponse(
  deviceId: string,
  id: string,
  method: string,
  result: unknown,
): boolean {
  const response = makeResponse(id, parseWebSocketRequestResult(method, result));
  return sendAnswer(deviceId, response);
}

export function sendWebSocketServerErrorResponse(
  deviceId: string,
  id: string,
  error: WebSocketErrorObject,
): boolean {
  return sendAnswer(deviceId, makeErrorResponse(id, error));
}

function sendAnswer(deviceId: string, answer: WebSocketMessage): boolean {
  const asker = takeForwardedRequest(answer.id);
  if (sendWebSocketServerToDevice(deviceId, answer)) return true;
  // Its controller has registered under another id since it asked.
  return asker !== undefined && sendWebSocketServerToDevice(asker, answer);
}
