/*
 * Turns the page's shared message stream into calls with answers. A request goes out with its own
 * id and waits in a map until an answer with that id arrives, its timer runs out or its owner
 * stays detached; whichever comes first settles it. Incoming messages pass through `deliver`,
 * which settles requests or calls the handlers that `getOptions` returns at that moment. Answers
 * are heard only while the client is attached, so `attach` belongs before the first request.
 */
import type { WebSocketRequestMethod } from '../../../common/protocol/deviceServiceTexts';
import {
  getMessageDeviceId,
  makeErrorResponse,
  makeNotification,
  makeRequest,
  makeResponse,
  type WebSocketErrorResponse,
  type WebSocketMessage,
  type WebSocketResponse,
} from '../../../common/protocol/envelope';
import { type WebSocketErrorObject, WebSocketRpcError } from '../../../common/protocol/errors';
import {
  isKnownNotification,
  type WebSocketKnownNotification,
} from '../../../common/protocol/notifications';
import {
  isKnownRequest,
  parseWebSocketRequestResult,
  type WebSocketKnownRequest,
  type WebSocketRequestParams,
  type WebSocketRequestResult,
} from '../../../common/protocol/requests';
import { messageSubscribers } from './messageSubscribers';
import { ensureTransportStarted, transportSend } from './transport';

const DEFAULT_REQUEST_TIMEOUT_MS = 30_000;

export interface WebSocketClientOptions {
  onNotification?: (notification: WebSocketKnownNotification) => void;
  /** Only requests that name a device. */
  onRequest?: (request: WebSocketKnownRequest, context: { deviceId: string }) => void;
  /** Every message, after the two above. */
  onMessage?: (message: WebSocketMessage) => void;
}

export interface WebSocketClient {
  /** Rejects with a `WebSocketRpcError` when the other side refuses. */
  sendRequest<M extends WebSocketRequestMethod>(
    method: M,
    params: WebSocketRequestParams<M>,
    options?: { timeoutMs?: number | null },
  ): Promise<WebSocketRequestResult<M>>;
  sendNotification(method: string, params: unknown): void;
  /** Throws, and sends nothing, when the result does not match what the method promises. */
  sendResponse(requestId: string, method: string, result: unknown): void;
  sendErrorResponse(requestId: string, error: WebSocketErrorObject): void;
}

/**
 * What settles one waiting request. Whoever takes it out of the map also has to stop its timer,
 * unless the timer itself has fired.
 */
interface PendingRequest {
  handleMessage: (answer: WebSocketResponse | WebSocketErrorResponse) => void;
  rejectUnmounted: () => void;
  timer: ReturnType<typeof setTimeout>;
}

/** A client hears messages from `attach` until the function that it returns is called. */
export function createWebSocketClient(getOptions: () => WebSocketClientOptions): {
  client: WebSocketClient;
  attach: () => () => void;
} {
  const pendingRequests = new Map<string, PendingRequest>();
  // Read later by the microtask from `attach`, to tell a real end from a quick remount.
  let isAttached = false;

  // Removes the entry before handing it over, so a second answer with the same id finds nothing.
  // An unknown id gives undefined, and clearing an undefined timer does nothing.
  function takePendingRequest(id: string): PendingRequest | undefined {
    const pending = pendingRequests.get(id);
    pendingRequests.delete(id);
    clearTimeout(pending?.timer);
    return pending;
  }

  function deliver(message: WebSocketMessage): void {
    const { onNotification, onRequest, onMessage } = getOptions();
    if (message.type === 'response' || message.type === 'error') {
      // Every attached client gets every answer; one that did not send the request finds no entry
      // and goes on to `onMessage`.
      takePendingRequest(message.id)?.handleMessage(message);
    } else if (isKnownNotification(message)) {
      onNotification?.(message);
    } else if (isKnownRequest(message)) {
      const deviceId = getMessageDeviceId(message);
      if (deviceId !== null) onRequest?.(message, { deviceId });
    }
    onMessage?.(message);
  }

  function attach(): () => void {
    ensureTransportStarted();
    // The set holds `deliver` once, however often it is added; added again after a detach, it goes
    // to the end of the order.
    messageSubscribers.add(deliver);
    isAttached = true;
    return () => {
      messageSubscribers.delete(deliver);
      isAttached = false;
      // An owner that is mounted again in the same task keeps its requests.
      queueMicrotask(() => {
        if (isAttached) return;
        for (const id of [...pendingRequests.keys()]) takePendingRequest(id)?.rejectUnmounted();
      });
    };
  }

  const client: WebSocketClient = {
    sendRequest(method, params, options) {
      return new Promise((resolve, reject) => {
        const request = makeRequest(method, params);
        // `??` lets 0 through as a timeout, while null and undefined mean the default of 30
        // seconds.
        const timer = setTimeout(() => {
          pendingRequests.delete(request.id);
          reject(new Error(`WebSocket RPC request timeout: ${method} (id=${request.id})`));
        }, options?.timeoutMs ?? DEFAULT_REQUEST_TIMEOUT_MS);

        // Registered before sending, so that even an immediate answer finds its entry.
        pendingRequests.set(request.id, {
          timer,
          rejectUnmounted: () => reject(new Error(`WebSocket client unmounted during ${method}`)),
          handleMessage: answer => {
            if (answer.type === 'error') {
              reject(new WebSocketRpcError(answer.error));
              return;
            }
            // The entry and its timer are gone by now: an error that escaped here would only be
            // logged by the emitter, and the promise would never settle.
            try {
              resolve(parseWebSocketRequestResult(method, answer.result));
            } catch (error) {
              reject(error);
            }
          },
        });
        transportSend(JSON.stringify(request));
      });
    },
    sendNotification(method, params) {
      transportSend(JSON.stringify(makeNotification(method, params)));
    },
    sendResponse(requestId, method, result) {
      const validResult = parseWebSocketRequestResult(method, result);
      transportSend(JSON.stringify(makeResponse(requestId, validResult)));
    },
    sendErrorResponse(requestId, error) {
      transportSend(JSON.stringify(makeErrorResponse(requestId, error)));
    },
  };
  return { client, attach };
}
