import { globalShortcut } from 'electron';
import type { DesktopInput } from '../desktop';
import { createInputHook } from '../inputHook';
import { runSystemTool } from '../runSystemTool';
import type { SystemInput } from '../systemInput';

export function createElectronInput(system: SystemInput): DesktopInput {
  return {
    ...createInputHook(),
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
