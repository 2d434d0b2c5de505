/*
 * Decodes a picture file into raw pixels and a preview of the same size, with the longer side held
 * to 1024 pixels.
 */
import type { SwatchImagePixels } from '../../../../workers/swatchImage/records';

interface DecodedSwatchImage {
  pixels: SwatchImagePixels;
  previewUrl: string;
}

const LONGEST_SIDE = 1024;

/** Large pictures come out smaller: their colours are the same. Fails when the file is no picture. */
export async function decodeSwatchImageFile(file: Blob): Promise<DecodedSwatchImage> {
  const bitmap = await createImageBitmap(file);
  try {
    // The 1 keeps small pictures from being enlarged. A width of 4000 gives 1024 / 4000 = 0.256.
    const scale = Math.min(1, LONGEST_SIDE / Math.max(bitmap.width, bitmap.height));
    const canvas = document.createElement('canvas');
    // A canvas side of 0 can't be read, so very narrow pictures keep at least one pixel.
    canvas.width = Math.max(1, Math.round(bitmap.width * scale));
    canvas.height = Math.max(1, Math.round(bitmap.height * scale));
    const context = canvas.getContext('2d', { willReadFrequently: true });
    if (!context) throw new Error('There is no surface to draw the picture on');
    context.imageSmoothingQuality = 'high';
    context.drawImage(bitmap, 0, 0, canvas.width, canvas.height);
    const { width, height, data } = context.getImageData(0, 0, canvas.width, canvas.height);
    return { pixels: { width, height, data }, previewUrl: canvas.toDataURL() };
  } finally {
    // Frees the decoded picture at once, also when drawing or reading has failed.
    bitmap.close();
  }
}
