import { envRendererWebSocketMode } from '../../common/buildFlags';
import { RendererWebSocketMode } from '../../common/protocol/rendererWebSocketMode';
import { perDesktop } from '../../desktop/current';
import type { DesktopPage } from '../../desktop/desktop';
import { subscribeWebSocketServerMessage } from '../hub/deviceMessages';
import { isWaitingPage } from '../picker/life/waitingPicker';
import { handleOneWay, handleRequest, sendToPage } from '../shell/bridge';
import { logger } from '../shell/logger';
import { answerForPages } from './answerForPages';
import { setupDirectProxyServer } from './directProxy';
import { dispatchRendererRawMessage } from './routePageFrame';
import { whenDocumentEnds } from './whenDocumentEnds';

/** The pages that hear every device message and choose for themselves. */
const webContentsSubscribers = perDesktop(() => new Set<DesktopPage>());

/** `pageOrigin` is where our own pages come from; only a build with the direct transport needs it. */
export function setupWebSocketServerProxy(pageOrigin?: string): void {
  setupIpcBridge();
  if (envRendererWebSocketMode !== RendererWebSocketMode.Direct) {
    answerForPages(page => webContentsSubscribers.has(page));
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
      else if (!isWaitingPage(page)) page.send('WebSocketMessage', message);
    }
  });

  handleRequest('WebSocketSubscribe', page => {
    if (webContentsSubscribers.has(page)) return;
    webContentsSubscribers.add(page);
    whenDocumentEnds(page, () => webContentsSubscribers.delete(page));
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

function logSubscribers(change: 'added' | 'removed'): void {
  logger.info(`[ws-proxy] [ipc] subscriber ${change} (count=${webContentsSubscribers.size})`);
}
