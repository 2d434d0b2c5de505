import { win32 } from 'node:path';
import type { DesktopWindow } from '../desktop';
import { systemClock } from '../systemClock';
import { type SystemInput, watchForeground } from '../systemInput';
import { createWindowsModule } from './createWindowsModule';
import { readHandle } from './readHandle';
import {
  getCursor,
  getForegroundWindow,
  getProcessId,
  getProgramPath,
  getWindowAbove,
  getWindowAt,
  releasePrimaryButton,
  setCursor,
  setForegroundWindow,
} from './systemLibraries';

export function createWindowsInput(): SystemInput {
  const foregroundApplication = () => {
    const window = getForegroundWindow();
    const processId = window && getProcessId(window);
    if (!processId) return undefined;
    return { processId, name: win32.parse(getProgramPath(processId)).name };
  };
  return {
    releasePrimaryButton() {
      releasePrimaryButton();
      return true;
    },
    nudgeCursor() {
      const { x, y } = getCursor();
      return setCursor(x + 1, y) && setCursor(x, y);
    },
    foregroundApplication,
    onForegroundChange: watchForeground(systemClock, foregroundApplication),
    isCoveredAtCursor,
    keepOthersInFront,
    nativeModule: createWindowsModule(),
  };
}

/** A window that lets clicks through is not covered by what gets them below it. */
function isCoveredAtCursor(window: DesktopWindow): boolean {
  const own = readHandle(window.getNativeHandle());
  const pressed = getWindowAt(getCursor());
  if (!pressed || pressed === own) return false;
  for (let above = getWindowAbove(own); above; above = getWindowAbove(above)) {
    if (above === pressed) return true;
  }
  return false;
}

function keepOthersInFront(window: DesktopWindow, change: () => void): void {
  const foreground = getForegroundWindow();
  change();
  if (foreground && foreground !== readHandle(window.getNativeHandle())) {
    setForegroundWindow(foreground);
  }
}
