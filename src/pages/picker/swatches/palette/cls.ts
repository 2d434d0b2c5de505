/*
 * Writes and reads CLS files, whose numbers have their low byte first. Writing measures the title
 * and the entries beforehand, because the buffer is made once and the header states both sizes.
 * Reading steps over the header by the lengths that it states, then hands the area with the
 * entries to readEntries. Lengths that don't fit together give no card.
 */
import { createByteReader, orNothingWhenCut } from './byteReader';
import { createByteWriter, cutUtf16, encodeUtf8 } from './byteWriter';
import {
  type ImportedSwatchCard,
  type PaletteColor,
  rgbToColor,
  type SwatchExportRgbEntry,
} from './paletteColor';
import { withImportedImage } from './pictureTrailer';

const CLS_MAGIC = [83, 76, 67, 67];
const RESERVED_SIZE = 8;
/** Header fields that are counted along with the set's name. */
const NAME_OVERHEAD = 16;
const MAX_TITLE_BYTES = 0xffff - NAME_OVERHEAD;
/** A colour's name is counted in bytes, by a 16-bit number. */
const MAX_NAME_UNITS = 0xffff >> 1;
/**
 * An entry's length, its four colour bytes and its count of names, at 4 bytes each.
 */
const MIN_ENTRY_SIZE = 12;

export function serializeCls(entries: readonly SwatchExportRgbEntry[], title: string): Uint8Array {
  const titleBytes = encodeUtf8(title || 'Exported', MAX_TITLE_BYTES);
  const colors = entries.map(({ name = '', r, g, b }) => ({
    name: cutUtf16(name, MAX_NAME_UNITS),
    rgba: [r, g, b, 255],
  }));
  // The 14 are an entry's length, colour, count of names and byte count of the name: 4 + 4 + 4 +
  // 2.
  const entriesSize = colors.reduce((sum, { name }) => sum + 14 + 2 * name.length, 0);

  // Of the 38 bytes, 26 stand before the title and 12 between it and the entries.
  const writer = createByteWriter(38 + titleBytes.length + entriesSize, true);
  writer.put(CLS_MAGIC);
  writer.u16(256);
  writer.u16(NAME_OVERHEAD + titleBytes.length);
  writer.u16(0);
  writer.u16(RESERVED_SIZE);
  writer.put(new Uint8Array(RESERVED_SIZE));
  writer.u32(0);
  writer.u16(titleBytes.length);
  writer.put(titleBytes);
  writer.u32(4);
  writer.u32(colors.length);
  writer.u32(entriesSize);
  for (const { name, rgba } of colors) {
    // The length doesn't count its own 4 bytes, hence 10 and not 14. "Pink" gives 18.
    writer.u32(10 + 2 * name.length);
    writer.put(rgba);
    writer.u32(1);
    writer.u16(2 * name.length);
    writer.utf16(name);
  }
  return writer.bytes;
}

export function deserializeCls(
  bytes: Uint8Array,
  fallbackTitle: string,
): ImportedSwatchCard | undefined {
  const card = orNothingWhenCut(() => {
    const reader = createByteReader(bytes, true);
    if (!reader.bytes(4).every((byte, index) => byte === CLS_MAGIC[index])) return undefined;
    reader.skip(6);
    // The count is read first and then that many bytes are passed over, so a reserved part of
    // another size is fine too.
    reader.skip(reader.u16());
    reader.skip(4);
    const title = new TextDecoder().decode(reader.bytes(reader.u16())).trim();
    reader.skip(8);
    const colors = readEntries(reader.bytes(reader.u32()));
    // An empty list is truthy, so a file without colours still makes a card.
    return colors && { title: title || fallbackTitle, colors };
  });
  return card && withImportedImage(card, bytes);
}

/** Entries have to fill their area exactly: else this is some other kind of file. */
function readEntries(area: Uint8Array): PaletteColor[] | undefined {
  const reader = createByteReader(area, true);
  const colors: PaletteColor[] = [];
  while (reader.left >= MIN_ENTRY_SIZE) {
    const entry = createByteReader(reader.bytes(reader.u32()), true);
    const [r = 0, g = 0, b = 0, alpha] = entry.bytes(4);
    const nameCount = entry.u32();
    const names = [];
    // Only the first name is used, but all are read, because the next check needs to know whether
    // they fill the entry.
    while (names.length < nameCount) names.push(entry.bytes(entry.u16()));
    if (entry.left > 0) return undefined;
    // A fully transparent entry is left out only after it was checked like the others.
    if (alpha === 0) continue;
    colors.push(rgbToColor(r, g, b, new TextDecoder('utf-16le').decode(names[0]).trim()));
  }
  // A rest of fewer than 12 bytes ends the loop above and is refused here.
  return reader.left === 0 ? colors : undefined;
}
