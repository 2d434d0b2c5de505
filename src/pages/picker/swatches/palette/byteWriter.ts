/** Fills `bytes`, which are as many as the caller has counted, with one value after the other. */
export function createByteWriter(length: number, littleEndian = false) {
  const bytes = new Uint8Array(length);
  const view = new DataView(bytes.buffer);
  let position = 0;
  const advance = (size: number) => {
    position += size;
    return position - size;
  };
  return {
    bytes,
    u16: (value: number) => view.setUint16(advance(2), value, littleEndian),
    u32: (value: number) => view.setUint32(advance(4), value, littleEndian),
    f32: (value: number) => view.setFloat32(advance(4), value, littleEndian),
    put: (part: ArrayLike<number>) => bytes.set(part, advance(part.length)),
    utf16(text: string): void {
      for (let unit = 0; unit < text.length; unit++) {
        view.setUint16(advance(2), text.charCodeAt(unit), littleEndian);
      }
    },
  };
}

/** At most `units` long, without half a character at the end. */
export function cutUtf16(text: string, units: number): string {
  const isHalf = text.length > units && /[\ud800-\udbff]/.test(text.charAt(units - 1));
  return text.slice(0, isHalf ? units - 1 : units);
}

/** At most `length` bytes, without half a character at the end. */
export function encodeUtf8(text: string, length: number): Uint8Array {
  const room = new Uint8Array(Math.min(length, 3 * text.length));
  return room.subarray(0, new TextEncoder().encodeInto(text, room).written);
}
