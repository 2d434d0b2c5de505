import type { SwatchImagePixels } from '../../../../workers/swatchImage/records';
import { decodeSwatchImageFile } from './decodeSwatchImageFile';

/** The picture that is being made into a card. */
export interface SwatchImageImportSource {
  fileName: string;
  pixels: SwatchImagePixels;
  /** Shows it until its colours are known. */
  previewUrl: string;
}

/** As much as the file dialog takes. */
const MAX_PICTURE_BYTES = 256 * 1024 * 1024;

export function isPictureFileName(fileName: string): boolean {
  return /\.(png|jpe?g|webp)$/i.test(fileName);
}

export async function readPicture(
  fileName: string,
  bytes: Uint8Array<ArrayBuffer> | File,
): Promise<SwatchImageImportSource> {
  const size = bytes instanceof File ? bytes.size : bytes.length;
  if (size > MAX_PICTURE_BYTES) throw new Error(`${size} bytes are too many`);
  return { fileName, ...(await decodeSwatchImageFile(new Blob([bytes]))) };
}
