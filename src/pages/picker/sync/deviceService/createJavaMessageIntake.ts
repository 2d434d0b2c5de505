/*
 * Takes in messages from the device service for the window that this page keeps. Notifications
 * queue controller operations or switch the tab and get no answer; requests change the
 * configuration or the residency of the window and are answered. Both paths first look up the
 * addressed window. Queued operations wait for a frame, so a tab switch, a request and a caller of
 * catchUp empty the queue before they go on; otherwise an earlier turn of the controller would
 * take effect after a later message.
 */
import { ZodError } from 'zod';
import {
  colorPickConfigType,
  colorPickModeChangeJavaNotificationType,
  colorPickMorvaneOperateType,
  colorPickTempWindowFollowsJavaRequestType,
  colorPickTempWindowResidentJavaRequestType,
  WebSocketNotificationMethod,
  WebSocketRequestMethod,
} from '../../../../common/protocol/deviceServiceTexts';
import { formatSchemaIssues, WebSocketErrorCode } from '../../../../common/protocol/errors';
import type { WebSocketKnownNotification } from '../../../../common/protocol/notifications';
import {
  type ColorPickConfigData,
  colorPickModeChangeJavaNotificationDataSchema,
  colorPickMorvaneOperateDataSchema,
  parseColorPickJavaRequestData,
} from '../../../../common/protocol/pickerMessages';
import type { WebSocketKnownRequest } from '../../../../common/protocol/requests';
import { logger } from '../../../kit/logger';
import type { WebSocketClient } from '../../../kit/webSocket/createWebSocketClient';
import {
  type MorvaneOperation,
  postColorPickerMorvaneOperation,
  postColorPickerMorvaneTabSwitch,
} from '../../state/messages/morvaneOperation';
import { handleJavaConfig } from '../configuration/handleJavaConfig';
import {
  handleJavaTempWindowFollows,
  handleJavaTempWindowResident,
} from '../configuration/residency';
import type { KeptWindow } from '../keptWindow';
import { createOperationQueue } from './createOperationQueue';

/** What the device service asks of this window. Every page hears the messages of all windows. */
export function createJavaMessageIntake(
  getKept: () => KeptWindow | undefined,
  getClient: () => WebSocketClient,
) {
  // The kept window is read anew for each message. With window 7 kept, a message for window 9
  // finds nothing, and so does every message while no window is kept.
  function findAddressed({ windowId }: { windowId: number }): KeptWindow | undefined {
    const kept = getKept();
    return windowId === kept?.context.windowId ? kept : undefined;
  }

  // The preference is read when an operation is taken, not when it was queued. Failures are caught
  // per operation, because the queue has emptied its list before it loops: if the second of three
  // throws, the third is still posted.
  const operations = createOperationQueue((operation: MorvaneOperation) => {
    const preference = getKept()?.config.preference ?? undefined;
    catchFailure(colorPickMorvaneOperateType, () =>
      postColorPickerMorvaneOperation(operation, preference),
    );
  });

  // The casts rely on the data having passed parseColorPickJavaRequestData. Awaiting the follow
  // change holds back the answer until it is done and brings a rejection to the catch in
  // onRequest.
  async function act(type: string, data: unknown, kept: KeptWindow): Promise<void> {
    switch (type) {
      case colorPickConfigType:
        handleJavaConfig(data as ColorPickConfigData, kept);
        break;
      case colorPickTempWindowFollowsJavaRequestType:
        await handleJavaTempWindowFollows((data as { isFollow: boolean }).isFollow, kept);
        break;
      case colorPickTempWindowResidentJavaRequestType:
        handleJavaTempWindowResident((data as { isResident: boolean }).isResident, kept);
        break;
    }
  }

  return {
    /** What the controller has done until now comes before whatever the caller does next. */
    catchUp: operations.takeAll,

    onNotification(notification: WebSocketKnownNotification): void {
      if (notification.method !== WebSocketNotificationMethod.WindowJavaNotification) return;
      const { type, data } = notification.params;
      const kept = findAddressed(notification.params);
      if (kept?.context.deviceId !== notification.params.deviceId) return;
      catchFailure(type, () => {
        if (type === colorPickMorvaneOperateType) {
          operations.add(colorPickMorvaneOperateDataSchema.parse(data));
        } else if (type === colorPickModeChangeJavaNotificationType) {
          // Parsed for the check alone: bad data throws here, before the queue is emptied or the
          // tab switched.
          colorPickModeChangeJavaNotificationDataSchema.parse(data);
          operations.takeAll();
          postColorPickerMorvaneTabSwitch();
        }
      });
    },

    /**
     * Every request for this window is answered, be it with an error; also of a controller that has
     * registered under another name since the last show.
     */
    async onRequest(request: WebSocketKnownRequest): Promise<void> {
      if (request.method !== WebSocketRequestMethod.WindowJavaRequest) return;
      const { type, data } = request.params;
      const kept = findAddressed(request.params);
      if (!kept) return;
      // Comes before the parse, so earlier operations take effect even if the request turns out
      // invalid.
      operations.takeAll();
      try {
        const parsed = parseColorPickJavaRequestData(type, data);
        await act(type, parsed, kept);
        // Sent after the change has been made, with the parsed data instead of what came in.
        getClient().sendResponse(request.id, request.method, { type, data: parsed });
      } catch (error) {
        const message = describe(error);
        logger.error(`[color-pick] ${type} failed:`, message);
        const isInvalid = error instanceof ZodError;
        const code = isInvalid
          ? WebSocketErrorCode.InvalidParams
          : WebSocketErrorCode.InternalError;
        getClient().sendErrorResponse(request.id, { code, message });
      }
    },
  };
}

/** The next message has to come through all the same. */
function catchFailure(type: string, action: () => void): void {
  // Catches what is thrown synchronously; the rejection of a promise started in the action would
  // pass it by.
  try {
    action();
  } catch (error) {
    logger.error(`[color-pick] ${type} failed:`, describe(error));
  }
}

function describe(error: unknown): string {
  return error instanceof ZodError ? formatSchemaIssues(error.issues) : String(error);
}
