import { desktop } from '../../../desktop/current';
import type { Timer } from '../../../desktop/desktop';
import { isColorPickPrimaryButtonDown } from '../../input/pointer/pointerState';

// After a change of displays the window system goes on moving windows for a while. During that time
// resident windows are put back again and again.

const residentDisplayCorrectionWindowMs = 2500;
const RETRY_DELAYS_MS = [16, 50, 150, 400, 800, 1200, 2000];

let residentDisplayCorrectionUntil = 0;
let retries: Timer[] = [];

/** Not while the user holds the mouse button: no correction fights over a window. */
export function beginResidentDisplayCorrection(putBack: () => void): void {
  if (isColorPickPrimaryButtonDown()) return;
  endResidentDisplayCorrection();
  const { clock } = desktop;
  residentDisplayCorrectionUntil = clock.monotonic() + residentDisplayCorrectionWindowMs;
  retries = RETRY_DELAYS_MS.map(delay => clock.setTimeout(putBack, delay));
}

export function isResidentDisplayCorrectionActive(): boolean {
  return desktop.clock.monotonic() <= residentDisplayCorrectionUntil;
}

export function endResidentDisplayCorrection(): void {
  for (const retry of retries) desktop.clock.clearTimeout(retry);
  retries = [];
  residentDisplayCorrectionUntil = 0;
}
