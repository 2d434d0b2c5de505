import type { DesktopClipboard } from '../desktop';
import type { Engine } from './engine/engine';

/**
 * Chromium fetches the picture from whichever program offers it. It does so for a page of ours that
 * has the focus, or believes to have it.
 */
export function createClipboard(engine: Engine): DesktopClipboard {
  const read = `(async () => {
    for (const item of await navigator.clipboard.read()) {
      if (!item.types.includes('image/png')) continue;
      const file = new FileReader();
      file.readAsDataURL(await item.getType('image/png'));
      await new Promise(resolve => { file.onload = resolve; });
      return file.result.replace(/^.*,/, '');
    }
  })()`;
  return {
    async readImage() {
      const answer = await engine.evaluateUnseen(read);
      return typeof answer === 'string' ? new Uint8Array(Buffer.from(answer, 'base64')) : undefined;
    },
  };
}
