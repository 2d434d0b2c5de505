import { envRendererWebSocketMode } from '../../common/buildFlags';
import { WebSocketRequestMethod } from '../../common/protocol/deviceServiceTexts';
import { WebSocketErrorCode } from '../../common/protocol/errors';
import { RendererWebSocketMode } from '../../common/protocol/rendererWebSocketMode';
import { perDesktop } from '../../desktop/current';
import type { DesktopPage } from '../../desktop/desktop';
import {
  subscribeWebSocketServerMessage,
  subscribeWebSocketServerRequest,
} from '../hub/deviceMessages';
import { sendWebSocketServerErrorResponse } from '../hub/sendToDevice';
import { colorPickWindows } from '../registry/pickers';
import { handleOneWay, handleRequest, sendToPage } from '../shell/bridge';
import { logger } from '../shell/logger';
import { setupDirectProxyServer } from './directProxy';
import { dispatchRendererRawMessage } from './routePageFrame';

/** The pages that hear every device message and choose for themselves. */
const webContentsSubscribers = perDesktop(() => new Set<DesktopPage>());

/** `pageOrigin` is where our own pages come from; only a build with the direct transport needs it. */
export function setupWebSocketServerProxy(pageOrigin?: string): void {
  setupIpcBridge();
  if (envRendererWebSocketMode !== RendererWebSocketMode.Direct) {
    refuseUnheardRequests();
    return;
  }
  setupDirectProxyServer(pageOrigin).catch(error =>
    logger.error('[ws-proxy] [direct] not started:', error),
  );
}

export function setupIpcBridge(): void {
  subscribeWebSocketServerMessage(message => {
    for (const page of webContentsSubscribers) {
      if (page.isDestroyed()) webContentsSubscribers.delete(page);
      else page.send('WebSocketMessage', message);
    }
  });

  handleRequest('WebSocketSubscribe', page => {
    if (webContentsSubscribers.has(page)) return;
    webContentsSubscribers.add(page);
    page.on('destroyed', () => webContentsSubscribers.delete(page));
    logSubscribers('added');
  });
  handleOneWay('WebSocketUnsubscribe', page => {
    webContentsSubscribers.delete(page);
    logSubscribers('removed');
  });
  handleOneWay('WebSocketSend', (page, text) => {
    if (typeof text !== 'string') return;
    dispatchRendererRawMessage(text, error => sendToPage(page, 'WebSocketMessage', error));
  });
}

/** Nobody else would answer what is for a picker whose page is still loading. */
export function refuseUnheardRequests(): void {
  subscribeWebSocketServerRequest(({ id, method, params }, deviceKey) => {
    if (method !== WebSocketRequestMethod.WindowJavaRequest) return;
    const page = colorPickWindows.get(params.windowId)?.window.page;
    if (!page || webContentsSubscribers.has(page)) return;
    sendWebSocketServerErrorResponse(deviceKey, id, {
      code: WebSocketErrorCode.ServerError,
      message: `The picker is still loading: windowId=${params.windowId}`,
    });
  });
}

function logSubscribers(change: 'added' | 'removed'): void {
  logger.info(`[ws-proxy] [ipc] subscriber ${change} (count=${webContentsSubscribers.size})`);
}
