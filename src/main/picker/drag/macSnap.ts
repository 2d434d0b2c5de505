import { roundPoint } from '../../../common/geometry';
import { desktop } from '../../../desktop/current';
import type { DesktopWindow, Timer } from '../../../desktop/desktop';
import { isColorPickPrimaryButtonDown } from '../../input/pointer/pointerState';
import { isResidentActive } from '../../registry/lookups';
import type { ColorPickWindowEntry } from '../../registry/pickers';
import { programmaticWindowMoveSuppressMs } from '../moves/ownMoves';
import { commitDroppedPosition } from '../places/placeNotices';

// macOS may move a window once more after the user has let go, to an edge for example. The place to keep
// is the one where it then comes to rest.

const macSnapWatchMs = 700;
const macSnapSettleMs = 80;

const macSnapWatchUntilByWindow = new WeakMap<DesktopWindow, number>();
const macSnapSyncTimerByWindow = new WeakMap<DesktopWindow, Timer>();

export function armMacWindowSnapSync(entry: ColorPickWindowEntry): void {
  if (desktop.os !== 'darwin') return;
  macSnapWatchUntilByWindow.set(entry.window, desktop.clock.now() + macSnapWatchMs);
  scheduleCommit(entry, programmaticWindowMoveSuppressMs + macSnapSettleMs);
}

/** The window has moved once more. */
export function scheduleMacWindowSnapSync(entry: ColorPickWindowEntry): void {
  scheduleCommit(entry, macSnapSettleMs);
}

function scheduleCommit(entry: ColorPickWindowEntry, delayMs: number): void {
  const { window } = entry;
  desktop.clock.clearTimeout(macSnapSyncTimerByWindow.get(window));
  const timer = desktop.clock.setTimeout(() => commitMacSnappedResidentPosition(entry), delayMs);
  macSnapSyncTimerByWindow.set(window, timer);
}

export function clearMacWindowSnapSync(window: DesktopWindow): void {
  desktop.clock.clearTimeout(macSnapSyncTimerByWindow.get(window));
  macSnapSyncTimerByWindow.delete(window);
  macSnapWatchUntilByWindow.delete(window);
}

/** Never on other systems, where nothing is watched. */
export function isMacSnapExpected(entry: ColorPickWindowEntry): boolean {
  const { window, pin, drag } = entry;
  if (pin.isHeld || drag.isActive || isColorPickPrimaryButtonDown()) return false;
  return (macSnapWatchUntilByWindow.get(window) ?? 0) > desktop.clock.now();
}

function commitMacSnappedResidentPosition(entry: ColorPickWindowEntry): void {
  const { window, drag } = entry;
  if (window.isDestroyed() || drag.isActive) return;
  if (!isResidentActive(entry)) return;
  commitDroppedPosition(entry, roundPoint(window.getBounds()));
}
