/*
 * Fetches the default tabs in steps that build on each other: the window gives the ids, the device
 * service answers for them, and the checked answer goes to the layout store. A failure at any step
 * is logged and not passed on, so deleteCard, which waits for this after the card is gone, still
 * finishes.
 */
import {
  colorPickGetDefaultTabsConfigType,
  WebSocketRequestMethod,
} from '../../../../common/protocol/deviceServiceTexts';
import { colorPickGetDefaultTabsConfigResultDataSchema } from '../../../../common/protocol/pickerMessages';
import { logger } from '../../../kit/logger';
import type { WebSocketClient } from '../../../kit/webSocket/createWebSocketClient';
import { colorPickerHomeMockBridge } from '../../state/layout/pickerHomeStore';
import { pickerWindow } from '../../sync/pickerWindow';

/** Puts the tabs that the device service proposes in the place of those that are being edited. */
export async function restoreDefaultTabs({
  sendRequest,
}: Pick<WebSocketClient, 'sendRequest'>): Promise<void> {
  try {
    const config = await pickerWindow().getConfig();
    // Sends a missing configuration down the same path as a failed request.
    if (!config) throw new Error('This window has no configuration');
    const { deviceId, windowId } = config.context;
    const { data } = await sendRequest(WebSocketRequestMethod.WindowElectronRequest, {
      deviceId,
      windowId,
      type: colorPickGetDefaultTabsConfigType,
      data: {},
    });
    // Has to stand before the store is touched, so that an answer without tabs leaves the edited
    // ones as they are.
    const { tabs } = colorPickGetDefaultTabsConfigResultDataSchema.parse(data);
    colorPickerHomeMockBridge.applyDefaultTabsConfigInEdit(tabs);
  } catch (error) {
    logger.error('[拾色器色卡管理] the default tabs could not be restored', error);
  }
}
