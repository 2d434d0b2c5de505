import { emitToSubscribers } from './messageSubscribers';
import { logInfo } from './transportLog';

let ipcTransportStarted = false;

/** The main process sends this page every device message from now on, as long as the page lives. */
export function ensureIpcTransportStarted(): void {
  if (ipcTransportStarted) return;
  ipcTransportStarted = true;
  logInfo('[ipc] subscribe');
  api.webSocket.subscribe().catch(error => logInfo('[ipc] subscribe failed:', error));
  api.webSocket.onMessage(message => {
    emitToSubscribers(message);
  });
}

export function ipcTransportSend(text: string): void {
  api.webSocket.send(text);
}
