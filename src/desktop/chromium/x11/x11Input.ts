/*
 * Answers the desktop's input calls on X11 by adding pointer, foreground and shortcut functions to
 * a shared input hook. The hook's points turn from pixels into logical ones on the way. The X11
 * system is asked for at each use and not stored here, so a call works with whatever `system()`
 * returns then.
 */
import type { DesktopInput } from '../../desktop';
import { createInputHook } from '../../inputHook';
import { runSystemTool } from '../../runSystemTool';
import { toExactPoint } from '../screenPixels';
import { endIfStuck } from './endIfStuck';
import { readForegroundApplication, watchForeground } from './foregroundApplication';
import { grabShortcut } from './shortcuts';
import type { X11System } from './x11System';

export function createX11Input(
  system: () => X11System,
  log: (level: 'warn', text: string) => void,
): DesktopInput {
  const hook = createInputHook({
    toLogical: point => toExactPoint(point, system().scaleFactor),
    updatePointer: () => system().pointer.update(),
  });
  return {
    ...hook,
    // Its package may wait for ever when the X server goes at this moment.
    startHook: () => endIfStuck(hook.startHook),
    isHookPermitted: () => true,
    releasePrimaryButton() {
      system().pointer.releasePrimary();
      return true;
    },
    // From (300, 200) the cursor goes to (301, 200) and back. The place is read once before both
    // moves, because `moveTo` overwrites the stored position at once.
    nudgeCursor() {
      const { pointer } = system();
      const { x, y } = pointer.position();
      pointer.moveTo({ x: x + 1, y });
      pointer.moveTo({ x, y });
      return true;
    },
    foregroundApplication: () => readForegroundApplication(system()),
    onForegroundChange: listener => watchForeground(system(), listener),
    registerShortcut: (accelerator, action) =>
      grabShortcut(system().x11, accelerator, action, () => {
        log('warn', `[desktop] another program holds the shortcut ${accelerator}`);
      }),
    runSystemTool,
  };
}
