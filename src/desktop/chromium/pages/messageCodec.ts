/**
 * How pages and the main process write messages: as JSON. With byte arrays in it, that becomes a zero,
 * the length of the JSON, the JSON and the bytes of all arrays. Both functions also run in pages, where
 * their source text arrives without this module, so they use nothing from outside themselves.
 */
export type EncodedMessage = string | Uint8Array<ArrayBuffer>;

/** What JSON has no word for stands in the text as a record with this one key. */
type Substitute = { '\u0000': 'undefined' | [offset: number, length: number] };

/** `undefined` survives in lists (as an argument that was left out), not as a member. */
export function encodeMessage(message: object): EncodedMessage {
  const attachments: Uint8Array[] = [];
  let offset = 0;
  const needsSubstitutes = (value: object): boolean => {
    if (ArrayBuffer.isView(value)) return true;
    const isList = Array.isArray(value);
    for (const member of isList ? value : Object.values(value)) {
      if (member === undefined && isList) return true;
      if (typeof member === 'object' && member !== null && needsSubstitutes(member)) return true;
    }
    return false;
  };
  // A replacer makes JSON several times slower, and few messages need one.
  const text = JSON.stringify(
    message,
    needsSubstitutes(message)
      ? function (this: unknown, key: string, value: unknown): unknown {
          // The value itself, before its own method has turned it into something for JSON.
          const original = (this as Record<string, unknown>)[key];
          if (original === undefined && Array.isArray(this)) {
            return { '\u0000': 'undefined' } satisfies Substitute;
          }
          if (!ArrayBuffer.isView(original)) return value;
          const { buffer, byteOffset, byteLength } = original;
          attachments.push(new Uint8Array(buffer, byteOffset, byteLength));
          offset += byteLength;
          return { '\u0000': [offset - byteLength, byteLength] } satisfies Substitute;
        }
      : undefined,
  );
  if (attachments.length === 0) return text;
  const textBytes = new TextEncoder().encode(text);
  const encoded = new Uint8Array(5 + textBytes.length + offset);
  new DataView(encoded.buffer).setUint32(1, textBytes.length);
  encoded.set(textBytes, 5);
  let end = 5 + textBytes.length;
  for (const bytes of attachments) {
    encoded.set(bytes, end);
    end += bytes.length;
  }
  return encoded;
}

/** Also takes a text as its bytes. */
export function decodeMessage(encoded: string | Uint8Array): unknown {
  let text = encoded;
  let attachments: Uint8Array | undefined;
  if (typeof text !== 'string') {
    let json = text;
    if (text[0] === 0) {
      const { buffer, byteOffset, byteLength } = text;
      const start = 5 + new DataView(buffer, byteOffset, byteLength).getUint32(1);
      attachments = text.subarray(start);
      json = text.subarray(5, start);
    }
    text = new TextDecoder().decode(json);
  }
  if (!text.includes('"\\u0000":')) return JSON.parse(text);
  const putBack = (value: unknown): unknown => {
    if (typeof value !== 'object' || value === null) return value;
    const substitute = (value as Partial<Substitute>)['\u0000'];
    if (substitute === 'undefined') return undefined;
    if (substitute) {
      const [offset, length] = substitute;
      return new Uint8Array(attachments?.subarray(offset, offset + length) ?? []);
    }
    for (const key of Object.keys(value)) {
      const members = value as Record<string, unknown>;
      members[key] = putBack(members[key]);
    }
    return value;
  };
  return putBack(JSON.parse(text));
}
