/*
 * Turns a card's colours into the bytes of an ACO file and back. Writing counts the size first,
 * since the writer's buffer doesn't grow, and then puts down the two sections. Reading takes the
 * first section, prefers the second if that can be read and has colours, and looks behind the one
 * it used for a title. A file that ends too early gives no card instead of an error.
 */
import { createByteReader, indexOfAscii, orNothingWhenCut } from './byteReader';
import { createByteWriter } from './byteWriter';
import {
  type ImportedSwatchCard,
  type PaletteColor,
  rgbToColor,
  type SwatchExportRgbEntry,
} from './paletteColor';
import { withImportedImage } from './pictureTrailer';

// The file holds its colours twice: first without names, for old readers, then with them.

/** The count of colours is a 16-bit number. */
export const ACO_MAX_COLORS = 0xffff;

/**
 * In bytes: two for the colour space and two for each of the four channels.
 */
const RECORD_SIZE = 10;
const SECTION_HEAD_SIZE = 4;

const ColorSpace = { Rgb: 0, Cmyk: 2, Gray: 8 } as const;

type ByteReader = ReturnType<typeof createByteReader>;
type ByteWriter = ReturnType<typeof createByteWriter>;

interface AcoEntry {
  colorspace: number;
  channels: [number, number, number, number];
  name?: string;
}

export function serializeAco(allEntries: readonly SwatchExportRgbEntry[]): Uint8Array {
  const entries = allEntries.slice(0, ACO_MAX_COLORS);
  // A colour's record stands in both sections, but its name only in the second, as a 32-bit count,
  // its units and a zero. So "Pink" takes 20 + 4 + 10 = 34 bytes.
  const size = entries.reduce(
    (sum, { name = '' }) => sum + 2 * RECORD_SIZE + 4 + 2 * (name.length + 1),
    2 * SECTION_HEAD_SIZE,
  );
  const writer = createByteWriter(size);
  writer.u16(1);
  writer.u16(entries.length);
  for (const entry of entries) writeAcoColor(writer, entry);
  writer.u16(2);
  writer.u16(entries.length);
  for (const entry of entries) {
    writeAcoColor(writer, entry);
    writeAcoV2Name(writer, entry.name);
  }
  return writer.bytes;
}

/** 255 becomes 65535. */
function writeAcoColor(writer: ByteWriter, { r, g, b }: SwatchExportRgbEntry): void {
  writer.u16(ColorSpace.Rgb);
  // The factor 257 repeats the byte: 128 becomes 0x8080, and the shift by 8 on reading gives 128
  // again.
  for (const channel of [r, g, b]) writer.u16(channel * 257);
  writer.u16(0);
}

function writeAcoV2Name(writer: ByteWriter, name = ''): void {
  // The count includes the zero at the end, so a colour without a name has the count 1.
  writer.u32(name.length + 1);
  writer.utf16(name);
  writer.u16(0);
}

export function deserializeAco(
  bytes: Uint8Array,
  fallbackTitle: string,
): ImportedSwatchCard | undefined {
  const card = orNothingWhenCut(() => {
    const reader = createByteReader(bytes);
    const version = reader.u16();
    if (version !== 1 && version !== 2) return undefined;
    const count = reader.u16();
    // The colours have to come before the position in this object: it is evaluated in order, and
    // the end is known only when they are read.
    const first = { colors: readAcoColors(reader, count, version === 2), end: reader.position };
    // Guarded on its own, so that a second section which is missing or broken costs only the
    // names, and the first one still makes a card.
    const named = version === 1 ? orNothingWhenCut(() => readNamedSection(reader)) : undefined;
    const { colors, end } = named?.colors.length ? named : first;
    return { title: readAcoGroupName(bytes, end) ?? fallbackTitle, colors };
  });
  return card && withImportedImage(card, bytes);
}

function readNamedSection(reader: ByteReader) {
  if (reader.u16() !== 2) return undefined;
  return { colors: readAcoColors(reader, reader.u16(), true), end: reader.position };
}

function readAcoColors(reader: ByteReader, count: number, withNames: boolean): PaletteColor[] {
  // Records in an unknown space are read as well, so that the reader stands behind the whole
  // section afterwards; they are dropped only in the next step.
  const entries = Array.from({ length: count }, () => readAcoEntry(reader, withNames));
  return entries.flatMap(entry => convertAcoEntry(entry) ?? []);
}

function readAcoEntry(reader: ByteReader, withName: boolean): AcoEntry {
  const entry: AcoEntry = {
    colorspace: reader.u16(),
    channels: [reader.u16(), reader.u16(), reader.u16(), reader.u16()],
  };
  if (!withName) return entry;
  const units = reader.u32();
  // A RangeError, because that is what orNothingWhenCut takes for a broken file; any other error
  // would pass through it.
  if (units === 0) throw new RangeError('A name has at least its end');
  return { ...entry, name: reader.terminatedUtf16(units).trim() };
}

/** Nothing for a space that it can't read. */
function convertAcoEntry({ colorspace, channels, name }: AcoEntry): PaletteColor | undefined {
  const [first, second, third, fourth] = channels;
  const [red, green, blue] = [first >> 8, second >> 8, third >> 8];
  if (colorspace === ColorSpace.Rgb) return rgbToColor(red, green, blue, name);
  if (colorspace === ColorSpace.Cmyk) {
    // Inks are counted by the light that they leave, 0 being full ink: so without black, it is RGB.
    const light = (fourth >> 8) / 0xff;
    // With a fourth channel of 0x8080 the light is 128 / 255, so a full red of 255 comes out as
    // 128.
    return rgbToColor(red * light, green * light, blue * light, name);
  }
  if (colorspace === ColorSpace.Gray) {
    // Here 0 is white and 10000 is black. A larger number makes the grey negative, which the
    // import test expects to end as black.
    const gray = (1 - first / 10000) * 255;
    return rgbToColor(gray, gray, gray, name);
  }
  return undefined;
}

const MAX_GROUP_NAME_UNITS = 256;

/** Behind the colours may stand how they are grouped; the first group's name is the palette's. */
function readAcoGroupName(bytes: Uint8Array, from: number): string | undefined {
  // The search starts behind the colours, so the same letters in a colour's name are not taken for
  // the group data.
  const groups = indexOfAscii(bytes, '8BIMphry', from);
  const nameKey = 'Nm  TEXT';
  const key = groups < 0 ? -1 : indexOfAscii(bytes, nameKey, groups);
  if (key < 0) return undefined;
  return orNothingWhenCut(() => {
    const reader = createByteReader(bytes.subarray(key + nameKey.length));
    const units = reader.u32();
    // A count above the limit is no error: the palette then goes by its fallback title.
    if (units > MAX_GROUP_NAME_UNITS) return undefined;
    return reader.terminatedUtf16(units).trim() || undefined;
  });
}
