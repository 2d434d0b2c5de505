/*
 * Keeps one socket to the proxy for the whole page. Starting it opens the first connection, every
 * close schedules the next one, and texts sent in between wait in a queue that the next open
 * empties. Incoming texts are parsed, checked for the message envelope and passed to the page's
 * subscribers.
 */
import { isWebSocketMessage } from '../../../common/protocol/envelope';
import { safeParseJson } from '../safeParseJson';
import { emitToSubscribers } from './messageSubscribers';
import { getReconnectDelayMs } from './reconnectDelay';
import { logInfo } from './transportLog';
import { getWebSocketProxyUrl } from './webSocketProxyUrl';

let directWebSocket: WebSocket | undefined;
let directTransportStarted = false;
let directReconnectAttempt = 0;
/** Texts that wait for an open socket, oldest first. */
let directPendingMessages: string[] = [];
/** One line for each outage is enough. */
let directQueueLogPending = false;

export function ensureDirectTransportStarted(): void {
  if (directTransportStarted) return;
  directTransportStarted = true;
  connectDirectWebSocket();
}

function connectDirectWebSocket(): void {
  // Read at every connect: the main process may have found another port.
  const url = getWebSocketProxyUrl();
  logInfo(`[direct] connecting ${url}`);
  const socket = new WebSocket(url);
  directWebSocket = socket;

  socket.onopen = () => {
    logInfo(`[direct] connected ${url}`);
    directReconnectAttempt = 0;
    directQueueLogPending = false;
    // The queue goes out in one go, so a text sent later cannot overtake one that waited.
    const waiting = directPendingMessages;
    directPendingMessages = [];
    if (waiting.length > 0) logInfo(`[direct] sending ${waiting.length} waiting message(s)`);
    for (const text of waiting) socket.send(text);
  };
  socket.onmessage = ({ data }) => {
    // Binary frames are ignored.
    if (typeof data === 'string') receive(data);
  };
  // Only logs: a close event follows a socket error, and that one schedules the reconnect.
  socket.onerror = () => logInfo(`[direct] socket error ${url}`);
  socket.onclose = () => {
    directWebSocket = undefined;
    const attempt = directReconnectAttempt;
    // Attempt 0 waits 1000 to 1200 ms; from attempt 5 on the cap of 30,000 applies, which the
    // spread raises to at most 36,000.
    const delay = getReconnectDelayMs(attempt);
    logInfo(`[direct] proxy disconnected, schedule reconnect attempt=${attempt} delay=${delay}ms`);
    directReconnectAttempt += 1;
    setTimeout(connectDirectWebSocket, delay);
  };
}

function receive(text: string): void {
  const message = safeParseJson(text);
  if (message === null) {
    logInfo('[direct] not valid JSON, dropping message');
    return;
  }
  if (!isWebSocketMessage(message)) {
    logInfo('[direct] not a message envelope, dropping message');
    return;
  }
  emitToSubscribers(message);
}

export function directTransportSend(text: string): void {
  // A socket that is still connecting or already closing does not count: its `send` would throw or
  // lose the text.
  if (directWebSocket?.readyState === WebSocket.OPEN) {
    directWebSocket.send(text);
    return;
  }
  directPendingMessages.push(text);
  if (directQueueLogPending) return;
  directQueueLogPending = true;
  logInfo('[direct] proxy not connected, messages wait');
}
