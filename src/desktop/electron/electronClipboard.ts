/*
 * Takes the first clipboard item that offers a PNG and copies its bytes; without one, undefined
 * passes through each step to the caller.
 */
import { clipboard } from 'electron';
import type { DesktopClipboard } from '../desktop';

const PICTURE = 'image/png';

export const electronClipboard: DesktopClipboard = {
  async readImage() {
    const item = (await clipboard.read()).find(({ types }) => types.includes(PICTURE));
    const picture = await item?.getType(PICTURE);
    return picture && new Uint8Array(await picture.arrayBuffer());
  },
};
