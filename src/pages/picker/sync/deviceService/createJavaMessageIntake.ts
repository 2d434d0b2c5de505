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
  postColorPickerMorvaneOperation,
  postColorPickerMorvaneTabSwitch,
} from '../../state/messages/morvaneOperation';
import { handleJavaConfig } from '../configuration/handleJavaConfig';
import {
  handleJavaTempWindowFollows,
  handleJavaTempWindowResident,
} from '../configuration/residency';
import type { KeptWindow } from '../keptWindow';

/** What the device service asks of this window. Every page hears the messages of all windows. */
export function createJavaMessageIntake(
  getKept: () => KeptWindow | undefined,
  getClient: () => WebSocketClient,
) {
  function findAddressed(params: { deviceId: string; windowId: number }): KeptWindow | undefined {
    const kept = getKept();
    const { deviceId, windowId } = kept?.context ?? {};
    return params.windowId === windowId && params.deviceId === deviceId ? kept : undefined;
  }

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
    onNotification(notification: WebSocketKnownNotification): void {
      if (notification.method !== WebSocketNotificationMethod.WindowJavaNotification) return;
      const { type, data } = notification.params;
      const kept = findAddressed(notification.params);
      if (!kept) return;
      try {
        if (type === colorPickMorvaneOperateType) {
          const operation = colorPickMorvaneOperateDataSchema.parse(data);
          postColorPickerMorvaneOperation(operation, kept.config.preference ?? undefined);
        } else if (type === colorPickModeChangeJavaNotificationType) {
          colorPickModeChangeJavaNotificationDataSchema.parse(data);
          postColorPickerMorvaneTabSwitch();
        }
      } catch (error) {
        logger.error(`[color-pick] ${type} failed:`, describe(error));
      }
    },

    /** Every request for this window is answered, be it with an error. */
    async onRequest(request: WebSocketKnownRequest): Promise<void> {
      if (request.method !== WebSocketRequestMethod.WindowJavaRequest) return;
      const { type, data } = request.params;
      const kept = findAddressed(request.params);
      if (!kept) return;
      try {
        const parsed = parseColorPickJavaRequestData(type, data);
        await act(type, parsed, kept);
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

function describe(error: unknown): string {
  return error instanceof ZodError ? formatSchemaIssues(error.issues) : String(error);
}
