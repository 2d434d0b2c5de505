/*
 * Finds out a picture's own size by letting the browser load it, and remembers the size under the
 * address, so that a later call for the same address needs no loading.
 */
import type { NaturalSize } from './viewerSize';

/** By address, of the pictures that could be loaded. */
const naturalSizeCache = new Map<string, NaturalSize>();

export async function loadOriginalImageNaturalSize(address: string): Promise<NaturalSize> {
  const known = naturalSizeCache.get(address);
  if (known) return known;
  const { naturalWidth, naturalHeight } = await load(address);
  if (naturalWidth === 0 || naturalHeight === 0) throw new Error(`原图尺寸非法: ${address}`);
  const size = { naturalWidth, naturalHeight };
  // Reached only with a size that passed the check, so a picture that failed is loaded anew at the
  // next call.
  naturalSizeCache.set(address, size);
  return size;
}

function load(address: string): Promise<HTMLImageElement> {
  return new Promise((resolve, reject) => {
    const image = new Image();
    image.onload = () => resolve(image);
    image.onerror = () => reject(new Error(`原图加载失败: ${address}`));
    image.src = address;
  });
}
