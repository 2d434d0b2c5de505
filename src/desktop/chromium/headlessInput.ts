import type { DesktopInput } from '../desktop';
import { runSystemTool } from '../runSystemTool';
import type { HeadlessSystem } from './headlessSystem';

/** Nobody touches a desktop that does not exist, but the program may put its cursor anywhere. */
export function createHeadlessInput(system: () => HeadlessSystem): DesktopInput {
  return {
    startHook() {
      throw new Error('There is no input to watch without a display');
    },
    stopHook() {},
    on: () => () => {},
    releasePrimaryButton: () => false,
    moveCursor(point) {
      system().moveCursor(point);
      return true;
    },
    foregroundApplication: async () => undefined,
    onForegroundChange: () => () => {},
    registerShortcut: () => undefined,
    runSystemTool,
  };
}
