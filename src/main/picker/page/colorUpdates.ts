import type { ColorPickUpdateColorData } from '../../../common/protocol/pickerMessages';
import { getColorPickWindowEntry } from '../../registry/lookups';
import { type ColorPickWindowEntry, colorPickWindows } from '../../registry/pickers';
import { sendToPage } from '../../shell/bridge';
import { keepReportedColors } from '../../shell/sharedColorStore';

// The controller and the painting application change colours at any time. A page gets them once it
// listens and has applied its configuration; until then the newest one waits.

/** Colours from another device than the one that the window serves are dropped. */
export function forwardManagedColorPickUpdate(
  deviceId: string,
  windowId: number,
  update: ColorPickUpdateColorData,
): void {
  const entry = getColorPickWindowEntry(windowId);
  if (entry?.deviceId !== deviceId) return;
  if (update.colorInfo) keepReportedColors(entry.config.application, update.colorInfo);
  if (!sendColorUpdate(entry, update)) entry.colors.pending = update;
}

/** False while the page does not listen yet or has a configuration to apply first. */
function sendColorUpdate(
  { window, handOver, colors }: ColorPickWindowEntry,
  update: ColorPickUpdateColorData,
): boolean {
  if (!colors.areHeard || handOver.waits.size > 0) return false;
  if (window.isDestroyed() || window.page.isDestroyed()) return false;
  sendToPage(window.page, 'ColorPickColorUpdated', update);
  return true;
}

export function flushPendingColorUpdate(entry: ColorPickWindowEntry): void {
  const { colors } = entry;
  if (colors.pending && sendColorUpdate(entry, colors.pending)) colors.pending = undefined;
}

/** The page listens for colours from now on. */
export function startColorUpdates(entry: ColorPickWindowEntry): void {
  entry.colors.areHeard = true;
  flushPendingColorUpdate(entry);
}

/** The page starts anew, and says when it listens again. */
export function stopColorUpdates(windowId: number): void {
  const entry = colorPickWindows.get(windowId);
  if (entry) entry.colors.areHeard = false;
}
