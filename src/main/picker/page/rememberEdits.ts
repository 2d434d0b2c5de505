import {
  colorPickLayoutEditSaveType,
  colorPickModeChangeType,
  componentModes,
  WebSocketNotificationMethod,
} from '../../../common/protocol/deviceServiceTexts';
import type { WebSocketNotification } from '../../../common/protocol/envelope';
import {
  colorPickLayoutEditSaveDataSchema,
  colorPickModeChangeDataSchema,
} from '../../../common/protocol/pickerMessages';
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
  if (type === colorPickLayoutEditSaveType) {
    const saved = colorPickLayoutEditSaveDataSchema.safeParse(data);
    if (saved.success) keepTabConfig(entry, saved.data.tabs);
  } else if (type === colorPickModeChangeType) {
    const changed = colorPickModeChangeDataSchema.safeParse(data).data;
    if (changed && 'mode' in changed) keepComponentMode(entry, changed.mode);
  }
}

/** A tab holds each component that has modes only once. */
function keepComponentMode(
  entry: ColorPickWindowEntry,
  { tabIndex, componentType }: { tabIndex: number; componentType: string },
): void {
  const modes = componentModes.find(types => types.includes(componentType));
  const withMode = (type: string) => (modes?.includes(type) ? componentType : type);
  const tabs = entry.tabConfig?.map((tab, index) =>
    index === tabIndex ? { ...tab, components: tab.components.map(withMode) } : tab,
  );
  if (tabs) keepTabConfig(entry, tabs);
}

/** From the device service, or from the page on which the user has changed them. */
export function keepTabConfig(
  entry: ColorPickWindowEntry,
  tabs: ColorPickWindowEntry['tabConfig'],
): void {
  entry.tabConfig = tabs;
}
