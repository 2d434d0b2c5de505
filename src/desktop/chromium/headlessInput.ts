/*
 * Supplies desktop input where there is no display: subscriptions never fire, queries give fixed
 * answers and starting the hook throws, while runSystemTool is passed on as it is.
 */
import type { DesktopInput } from '../desktop';
import { runSystemTool } from '../runSystemTool';

/** Nobody touches a desktop that does not exist. */
export function createHeadlessInput(): DesktopInput {
  return {
    startHook() {
      throw new Error('There is no input to watch without a display');
    },
    stopHook() {},
    isHookPermitted: () => true,
    on: () => () => {},
    releasePrimaryButton: () => false,
    nudgeCursor: () => true,
    foregroundApplication: async () => undefined,
    onForegroundChange: () => () => {},
    registerShortcut: () => undefined,
    runSystemTool,
  };
}
