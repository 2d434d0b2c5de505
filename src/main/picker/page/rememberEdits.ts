import {
  colorPickLayoutEditSaveType,
  WebSocketNotificationMethod,
} from '../../../common/protocol/deviceServiceTexts';
import type { WebSocketNotification } from '../../../common/protocol/envelope';
import { colorPickLayoutEditSaveDataSchema } from '../../../common/protocol/pickerMessages';
import { getColorPickWindowEntry } from '../../registry/lookups';
import type { ColorPickWindowEntry } from '../../registry/pickers';

/**
 * The tabs that a page tells the device service are the user's newest. With older ones, a page that starts
 * anew would undo the user's work at its next change.
 */
export function rememberEdits({ method, params }: WebSocketNotification): void {
  if (method !== WebSocketNotificationMethod.WindowElectronNotification) return;
  const { windowId, type, data } = (params ?? {}) as Record<string, unknown>;
  const entry = getColorPickWindowEntry(Number(windowId));
  if (!entry) return;
  if (type !== colorPickLayoutEditSaveType) return;
  const saved = colorPickLayoutEditSaveDataSchema.safeParse(data);
  if (saved.success) keepTabConfig(entry, saved.data.tabs);
}

/** From the device service, or from the page on which the user has changed them. */
export function keepTabConfig(
  entry: ColorPickWindowEntry,
  tabs: ColorPickWindowEntry['tabConfig'],
): void {
  entry.tabConfig = tabs;
}
