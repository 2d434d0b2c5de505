import { rename, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { setTimeout } from 'node:timers/promises';
import type { DesktopPage, DesktopWindow } from '../desktop';

/** Pages fade in, and fill with what they read from files. */
const BETWEEN_LOOKS_MS = 500;
const MAX_LOOKS = 20;

/** Without a display this is how a window can be seen: a picture each time it has appeared. */
export function drawWindowWhenShown(
  window: DesktopWindow,
  folder: string,
  failed: (error: unknown) => void,
): void {
  const file = join(folder, `window-${window.id}.png`);
  const draw = async () => {
    const picture = await captureAtRest(window.page);
    if (!picture) return;
    // Whoever waits for the picture finds it whole.
    await writeFile(`${file}.part`, picture);
    await rename(`${file}.part`, file);
  };
  window.on('show', () => void draw().catch(failed));
}

/** The first picture that is like the one before it. Nothing when the page ends. */
async function captureAtRest(page: DesktopPage): Promise<Uint8Array | undefined> {
  let picture: Uint8Array | undefined;
  for (let look = 0; look < MAX_LOOKS; look += 1) {
    await setTimeout(BETWEEN_LOOKS_MS);
    if (page.isDestroyed()) return undefined;
    const next = await page.capture();
    if (picture && Buffer.compare(picture, next) === 0) break;
    picture = next;
  }
  return picture;
}
