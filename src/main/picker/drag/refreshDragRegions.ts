import { colorPickDevicePixelQuantum } from '../../../common/devicePixelQuantum';
import { desktop } from '../../../desktop/current';
import type { DesktopWindow } from '../../../desktop/desktop';
import { getColorPickWindowEntry } from '../../registry/lookups';
import { runProgrammaticWindowMove } from '../moves/ownMoves';
import { nudgeWindow } from '../window/bounds';

/** Windows: the drag regions of the page are read anew with the window's size. */
export function refreshDragHitTesting(window: DesktopWindow): void {
  if (desktop.os !== 'win32' || window.isDestroyed() || !window.isVisible()) return;
  const bounds = window.getBounds();
  if (bounds.width <= 0 || bounds.height <= 0) return;
  const quantum = colorPickDevicePixelQuantum(desktop.displays.matching(bounds).scaleFactor);
  const wider = { width: bounds.width + quantum, height: bounds.height };
  const refresh = () => nudgeWindow(window, wider, wider);
  const entry = getColorPickWindowEntry(window.id);
  if (entry) runProgrammaticWindowMove(entry, refresh);
  else refresh();
}
