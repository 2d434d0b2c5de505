import { desktop } from '../../../desktop/current';
import type { DesktopWindow } from '../../../desktop/desktop';
import { isShown } from '../../../desktop/visibleWindows';
import { colorPickWindows } from '../../registry/pickers';
import { sendToPage } from '../../shell/bridge';
import {
  getColorPickLegacyPenResizeSample,
  isPenActivityActive,
  isPenTipDown,
} from '../pen/penInput';
import { isPenInColorPick } from '../pointer/cursorAreas';
import { applyColorPickIgnoreMouseEvents } from './clickThrough';

// Windows: a pen touches down without having moved there, so a picker must take the mouse before the pen
// arrives. The page lets it through again where it is clear.

const PEN_ACTIVITY_POLL_INTERVAL_MS = 80;
const PEN_ACTIVITY_NOTIFY_GAP_MS = 2000;
const PEN_POSITION_VALID_MS = 5000;

export function setupColorPickPenActivityPoll(): void {
  if (desktop.os !== 'win32') return;
  let notifiedAt = Number.NEGATIVE_INFINITY;
  desktop.clock.setInterval(() => {
    const now = desktop.clock.now();
    if (now - notifiedAt < PEN_ACTIVITY_NOTIFY_GAP_MS) return;
    const windows = findWindowsForPen();
    for (const window of windows) unlockColorPickWindow(window);
    if (windows.length > 0) notifiedAt = now;
  }, PEN_ACTIVITY_POLL_INTERVAL_MS);
}

/** The visible pickers that the pen may touch next: those under it, or all while nobody knows where it is. */
function findWindowsForPen(): DesktopWindow[] {
  const shown = [...colorPickWindows.values()].map(({ window }) => window).filter(isShown);
  if (shown.length === 0 || isPenTipDown()) return shown;
  const sample = getColorPickLegacyPenResizeSample();
  if (!sample || sample.ageMs > PEN_POSITION_VALID_MS) return isPenActivityActive() ? shown : [];
  const pen = desktop.displays.physicalToLogical(sample);
  return shown.filter(window => isPenInColorPick(window, pen));
}

function unlockColorPickWindow(window: DesktopWindow): void {
  applyColorPickIgnoreMouseEvents(window, false);
  sendToPage(window.page, 'ColorPickPenActivityChanged', true);
}
