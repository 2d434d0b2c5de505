import {
  colorPickLayoutEditSaveType,
  colorPickModeChangeType,
  colorPickUpdateSwatchCardsConfigType,
  componentModes,
  WebSocketNotificationMethod,
} from '../../../common/protocol/deviceServiceTexts';
import { makeNotification, type WebSocketNotification } from '../../../common/protocol/envelope';
import {
  colorPickLayoutEditSaveDataSchema,
  colorPickModeChangeDataSchema,
  colorPickUpdateSwatchCardsConfigDataSchema,
} from '../../../common/protocol/pickerMessages';
import { sendWebSocketServerToDevice } from '../../hub/sendToDevice';
import { getColorPickWindowEntry } from '../../registry/lookups';
import type { ColorPickWindowEntry } from '../../registry/pickers';
import { getCardsCopy, getTabsCopy, noteEdit } from './deviceCopies';

/**
 * The tabs that a page tells the device service are the user's newest. With older ones, a page that starts
 * anew would undo the user's work at its next change.
 */
export function rememberEdits({ method, params }: WebSocketNotification, isHeard: boolean): void {
  if (method !== WebSocketNotificationMethod.WindowElectronNotification) return;
  const { windowId, type, data } = (params ?? {}) as Record<string, unknown>;
  const entry = getColorPickWindowEntry(Number(windowId));
  if (!entry) return;
  if (type === colorPickLayoutEditSaveType) {
    const saved = colorPickLayoutEditSaveDataSchema.safeParse(data);
    if (!saved.success) return;
    keepTabConfig(entry, saved.data.tabs);
    noteEdit(getTabsCopy(entry), saved.data.tabs, isHeard);
  } else if (type === colorPickModeChangeType) {
    const changed = colorPickModeChangeDataSchema.safeParse(data).data;
    if (changed && 'mode' in changed) keepComponentMode(entry, changed.mode, isHeard);
  } else if (type === colorPickUpdateSwatchCardsConfigType) {
    const { data: changed } = colorPickUpdateSwatchCardsConfigDataSchema.safeParse(data);
    if (changed) noteEdit(getCardsCopy(), changed.swatchCards, isHeard);
  }
}

/** Tells the device service of edits that it has missed, as their pages have done before. */
export function repeatEdit(entry: ColorPickWindowEntry, type: string, data: object): void {
  const { deviceId, windowId } = entry;
  const method = WebSocketNotificationMethod.WindowElectronNotification;
  const notice = makeNotification(method, { deviceId, windowId, type, data });
  rememberEdits(notice, sendWebSocketServerToDevice(deviceId, notice));
}

type Tabs = ColorPickWindowEntry['tabConfig'];

function keepComponentMode(
  entry: ColorPickWindowEntry,
  mode: { tabIndex: number; componentType: string },
  isHeard: boolean,
): void {
  const copy = getTabsCopy(entry);
  const changed = withComponentMode(entry.tabConfig, mode);
  if (changed) keepTabConfig(entry, changed);
  // It hears of this component alone, and may still miss others.
  if (isHeard) copy.content = withComponentMode(copy.content as Tabs, mode);
  else copy.hasMissedEdit = true;
}

/** A tab holds each component that has modes only once. */
function withComponentMode(
  tabs: Tabs,
  { tabIndex, componentType }: { tabIndex: number; componentType: string },
): Tabs {
  const modes = componentModes.find(types => types.includes(componentType));
  const withMode = (type: string) => (modes?.includes(type) ? componentType : type);
  return tabs?.map((tab, index) =>
    index === tabIndex ? { ...tab, components: tab.components.map(withMode) } : tab,
  );
}

/** From the device service, or from the page on which the user has changed them. */
export function keepTabConfig(entry: ColorPickWindowEntry, tabs: Tabs): void {
  entry.tabConfig = tabs;
}
