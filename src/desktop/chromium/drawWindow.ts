import { rename, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import type { DesktopWindow } from '../desktop';

/** Pages fade in. */
const APPEARANCE_MS = 500;

/** Without a display this is how a window can be seen: a picture each time it has appeared. */
export function drawWindowWhenShown(
  window: DesktopWindow,
  folder: string,
  failed: (error: unknown) => void,
): void {
  const file = join(folder, `window-${window.id}.png`);
  const draw = async () => {
    if (window.isDestroyed()) return;
    // Whoever waits for the picture finds it whole.
    await writeFile(`${file}.part`, await window.page.capture());
    await rename(`${file}.part`, file);
  };
  window.on('show', () => {
    setTimeout(() => void draw().catch(failed), APPEARANCE_MS);
  });
}
