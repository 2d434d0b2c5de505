/*
 * Writes a card's colours as an ASE file, with one RGB block for each, and reads such a file back.
 * The buffer's size and the length in each block's head both come from getBlockLength, which
 * therefore has to agree with what the loop in serializeAse puts down. On reading, each block is
 * taken out whole by its stated length, so a block that isn't understood doesn't disturb the next
 * one. No title is stored, which is why the caller has to give one.
 */
import { createByteReader, orNothingWhenCut } from './byteReader';
import { createByteWriter, cutUtf16 } from './byteWriter';
import {
  type ImportedSwatchCard,
  type PaletteColor,
  rgbToColor,
  type SwatchExportRgbEntry,
} from './paletteColor';
import { withImportedImage } from './pictureTrailer';

const SIGNATURE = 'ASEF';
const BLOCK_HEAD_SIZE = 6;
const COLOR_BLOCK = 1;
/** For everybody, and not only for the document that it comes from. */
const NORMAL_COLOR = 2;
/** A name is counted, with the zero at its end, by a 16-bit number. */
const MAX_NAME_UNITS = 0xffff - 1;

const ascii = (text: string) => Array.from(text, character => character.charCodeAt(0));
/**
 * Counts what follows the block's head: the name's count, the name with its zero, the model, three
 * floats and the colour's type. For "Pink" that is 2 + 10 + 4 + 12 + 2 = 30.
 */
const getBlockLength = (name: string) => 2 + 2 * (name.length + 1) + 4 + 3 * 4 + 2;

export function serializeAse(entries: readonly SwatchExportRgbEntry[]): Uint8Array {
  // Names are cut before anything is measured, so that the buffer, the lengths and the text agree.
  const blocks = entries.map(({ name = '', r, g, b }) => ({
    name: cutUtf16(name, MAX_NAME_UNITS),
    channels: [r, g, b],
  }));
  const writer = createByteWriter(
    blocks.reduce((sum, { name }) => sum + BLOCK_HEAD_SIZE + getBlockLength(name), 12),
  );
  writer.put(ascii(SIGNATURE));
  writer.u16(1);
  writer.u16(0);
  writer.u32(blocks.length);
  for (const { name, channels } of blocks) {
    writer.u16(COLOR_BLOCK);
    writer.u32(getBlockLength(name));
    writer.u16(name.length + 1);
    writer.utf16(name);
    writer.u16(0);
    writer.put(ascii('RGB '));
    for (const channel of channels) writer.f32(channel / 255);
    writer.u16(NORMAL_COLOR);
  }
  return writer.bytes;
}

export function deserializeAse(bytes: Uint8Array, title: string): ImportedSwatchCard | undefined {
  const colors = orNothingWhenCut(() => {
    const reader = createByteReader(bytes);
    const signature = String.fromCharCode(...reader.bytes(4));
    const majorVersion = reader.u16();
    reader.skip(2);
    if (signature !== SIGNATURE || majorVersion !== 1) return undefined;

    const found: PaletteColor[] = [];
    // A count that is higher than the blocks present runs into the end of the bytes, and then the
    // whole file gives nothing.
    for (let blocks = reader.u32(); blocks > 0; blocks--) {
      const type = reader.u16();
      const block = reader.bytes(reader.u32());
      // Others begin and end groups, which a card doesn't have.
      const color = type === COLOR_BLOCK && readColorBlock(block);
      if (color) found.push(color);
    }
    // May be empty, when no block could be used; that is still a card.
    return found;
  });
  return colors && withImportedImage({ title, colors }, bytes);
}

/** Nothing for a colour model that it can't read. */
function readColorBlock(block: Uint8Array): PaletteColor | undefined {
  const reader = createByteReader(block);
  const name = reader.terminatedUtf16(reader.u16()).trim();
  const model = String.fromCharCode(...reader.bytes(4));
  if (model === 'RGB ') {
    // Arguments are evaluated from left to right, which is what keeps red, green and blue in the
    // file's order.
    return rgbToColor(reader.f32() * 255, reader.f32() * 255, reader.f32() * 255, name);
  }
  if (model === 'Gray') {
    const gray = reader.f32() * 255;
    return rgbToColor(gray, gray, gray, name);
  }
  return undefined;
}
