import { globalShortcut, systemPreferences } from 'electron';
import type { DesktopInput, OperatingSystem } from '../desktop';
import { createInputHook } from '../inputHook';
import { runSystemTool } from '../runSystemTool';
import type { SystemInput } from '../systemInput';

export function createElectronInput(os: OperatingSystem, system: SystemInput): DesktopInput {
  return {
    ...createInputHook(),
    // Starting the hook would ask the user again.
    isHookPermitted: () => os !== 'darwin' || systemPreferences.isTrustedAccessibilityClient(false),
    releasePrimaryButton: system.releasePrimaryButton,
    nudgeCursor: system.nudgeCursor,
    foregroundApplication: async () => system.foregroundApplication(),
    onForegroundChange: system.onForegroundChange,
    registerShortcut(accelerator, action) {
      if (!globalShortcut.register(accelerator, action)) return undefined;
      return () => globalShortcut.unregister(accelerator);
    },
    runSystemTool,
  };
}
