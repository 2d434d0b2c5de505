const littleEndianText = new TextDecoder('utf-16le');
const bigEndianText = new TextDecoder('utf-16be');

/** Reads one value after the other; throws a `RangeError` where the bytes end too early. */
export function createByteReader(bytes: Uint8Array, littleEndian = false) {
  const view = new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength);
  const decoder = littleEndian ? littleEndianText : bigEndianText;
  let position = 0;
  const advance = (length: number) => {
    const start = position;
    if (length > bytes.length - start) throw new RangeError(`The bytes end at ${bytes.length}`);
    position += length;
    return start;
  };
  const reader = {
    get position() {
      return position;
    },
    get left() {
      return bytes.length - position;
    },
    u8: () => view.getUint8(advance(1)),
    u16: () => view.getUint16(advance(2), littleEndian),
    u32: () => view.getUint32(advance(4), littleEndian),
    f32: () => view.getFloat32(advance(4), littleEndian),
    bytes: (length: number) => bytes.subarray(advance(length), position),
    skip: (length: number) => void advance(length),
    utf16: (units: number) => decoder.decode(reader.bytes(2 * units)),
    /** A text that is counted with the zero at its end. */
    terminatedUtf16(units: number): string {
      const text = reader.utf16(Math.max(0, units - 1));
      reader.skip(units > 0 ? 2 : 0);
      return text;
    },
  };
  return reader;
}

/** For files that may be cut off, or may lie about their lengths: those hold nothing. */
export function orNothingWhenCut<Result>(read: () => Result): Result | undefined {
  try {
    return read();
  } catch (error) {
    if (error instanceof RangeError) return undefined;
    throw error;
  }
}

/** -1 when the text does not come at or after `from`. */
export function indexOfAscii(bytes: Uint8Array, text: string, from = 0): number {
  const codes = Array.from(text, character => character.charCodeAt(0));
  let start = bytes.indexOf(codes[0] ?? 0, from);
  while (start >= 0 && !codes.every((code, offset) => bytes[start + offset] === code)) {
    start = bytes.indexOf(codes[0] ?? 0, start + 1);
  }
  return start;
}
