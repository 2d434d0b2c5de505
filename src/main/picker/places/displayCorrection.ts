import { desktop, perDesktop } from '../../../desktop/current';
import type { Timer } from '../../../desktop/desktop';
import { isColorPickPrimaryButtonDown } from '../../input/pointer/pointerState';

// After a change of displays the window system goes on moving windows for a while. During that time
// resident windows are put back again and again.

const residentDisplayCorrectionWindowMs = 2500;
const RETRY_DELAYS_MS = [16, 50, 150, 400, 800, 1200, 2000];

const correction = perDesktop(() => ({
  endsAt: 0,
  retries: [] as Timer[],
}));

/** Not while the user holds the mouse button: no correction fights over a window. */
export function beginResidentDisplayCorrection(putBack: () => void): void {
  if (isColorPickPrimaryButtonDown()) return;
  endResidentDisplayCorrection();
  const { clock } = desktop;
  correction.endsAt = clock.monotonic() + residentDisplayCorrectionWindowMs;
  correction.retries = RETRY_DELAYS_MS.map(delay => clock.setTimeout(putBack, delay));
}

export function isResidentDisplayCorrectionActive(): boolean {
  return desktop.clock.monotonic() <= correction.endsAt;
}

export function endResidentDisplayCorrection(): void {
  for (const retry of correction.retries) desktop.clock.clearTimeout(retry);
  correction.retries = [];
  correction.endsAt = 0;
}
