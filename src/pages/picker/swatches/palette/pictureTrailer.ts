import { createByteReader, indexOfAscii } from './byteReader';
import type { ImportedSwatchCard } from './paletteColor';

// A card names the picture that it was made from. Formats without a place for that take it along behind
// their own data, where other programs don't look.

/** Files in painters' hands begin this trailer with it: never change it. */
const SWATCH_IMAGE_TRAILER_MAGIC = 'MorvaneSwatchImage';

const magic = new TextEncoder().encode(SWATCH_IMAGE_TRAILER_MAGIC);

export function trimmedSwatchImage(image: string | undefined): string | undefined {
  return image?.trim() || undefined;
}

/** The signature, the length of the text, and the text to the end of the file. */
export function withSwatchImage(bytes: Uint8Array, image: string | undefined): Uint8Array {
  const text = new TextEncoder().encode(trimmedSwatchImage(image));
  if (text.length === 0) return bytes;
  const result = new Uint8Array(bytes.length + magic.length + 4 + text.length);
  result.set(bytes);
  result.set(magic, bytes.length);
  new DataView(result.buffer).setUint32(bytes.length + magic.length, text.length);
  result.set(text, result.length - text.length);
  return result;
}

function readTrailingSwatchImage(bytes: Uint8Array): string | undefined {
  let start = indexOfAscii(bytes, SWATCH_IMAGE_TRAILER_MAGIC);
  while (start >= 0 && start + magic.length + 4 <= bytes.length) {
    const trailer = createByteReader(bytes.subarray(start + magic.length));
    const length = trailer.u32();
    // The signature may also be part of a colour's name.
    if (length > 0 && length === trailer.left) {
      const text = new TextDecoder().decode(trailer.bytes(length)).trim();
      if (text) return text;
    }
    start = indexOfAscii(bytes, SWATCH_IMAGE_TRAILER_MAGIC, start + 1);
  }
  return undefined;
}

export function withImportedImage(card: ImportedSwatchCard, bytes: Uint8Array): ImportedSwatchCard {
  const image = readTrailingSwatchImage(bytes);
  return image ? { ...card, image } : card;
}
