import { WebSocketRequestMethod } from '../../common/protocol/deviceServiceTexts';
import { WebSocketErrorCode, type WebSocketErrorObject } from '../../common/protocol/errors';
import { desktop } from '../../desktop/current';
import type { DesktopPage } from '../../desktop/desktop';
import { subscribeWebSocketServerRequest } from '../hub/deviceMessages';
import { isForwardedRequestOpen } from '../hub/forwardedRequests';
import { sendWebSocketServerErrorResponse } from '../hub/sendToDevice';
import { getCreatedPicker } from '../registry/lookups';
import { whenDocumentEnds } from './whenDocumentEnds';

/** Pages answer at once, and whoever asks gives up after half a minute. */
const PATIENCE_MS = 10_000;

/** Refuses what a picker's page is asked and cannot answer, so that every such request has its answer. */
export function answerForPages(isListening: (page: DesktopPage) => boolean): void {
  subscribeWebSocketServerRequest(({ id, method, params }, deviceKey) => {
    if (method !== WebSocketRequestMethod.WindowJavaRequest) return;
    const { windowId } = params;
    const refuse = (reason: string, code: WebSocketErrorObject['code']) => {
      const message = `${reason}: windowId=${windowId}`;
      sendWebSocketServerErrorResponse(deviceKey, id, { code, message });
    };
    const page = getCreatedPicker(windowId)?.window.page;
    if (!page) {
      refuse('No such picker', WebSocketErrorCode.InvalidParams);
    } else if (!isListening(page)) {
      refuse('The picker is still loading', WebSocketErrorCode.ServerError);
    } else {
      const giveUp = () => {
        stopFollowing();
        desktop.clock.clearTimeout(timer);
        if (!isForwardedRequestOpen(id)) return;
        refuse('The picker has not answered', WebSocketErrorCode.ServerError);
      };
      const stopFollowing = whenDocumentEnds(page, giveUp);
      const timer = desktop.clock.setTimeout(giveUp, PATIENCE_MS);
    }
  });
}
