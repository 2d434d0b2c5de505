import { desktop } from '../../desktop/current';
import { isProcessRunning } from '../../desktop/isProcessRunning';
import { isAnyoneConnected } from './connections';
import { logInfo } from './trafficLog';

const CHECK_INTERVAL_MS = 5000;

/** Of the device services on this machine that have shown the token. */
const processIds = new Set<number>();

export function noteDeviceService(processId: number): void {
  // One on another machine has a number that means nothing here.
  if (isProcessRunning(processId)) processIds.add(processId);
}

/** A killed device service cannot end this program, and no user could close its pickers. */
export function onDeviceServiceGone(quit: () => void): void {
  const timer = desktop.clock.setInterval(() => {
    if (processIds.size === 0 || isAnyoneConnected()) return;
    if ([...processIds].some(isProcessRunning)) return;
    desktop.clock.clearInterval(timer);
    logInfo('the device service has ended without a word, ending too');
    quit();
  }, CHECK_INTERVAL_MS);
}
