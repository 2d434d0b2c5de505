import { Inflate } from 'fflate';
import { createByteReader } from './byteReader';

const DIRECTORY_END = Uint8Array.of(0x50, 0x4b, 5, 6);
const DIRECTORY_END_SIZE = 22;
const MAX_COMMENT_SIZE = 0xffff;
const DIRECTORY_ENTRY_SIZE = 46;

const Method = { Stored: 0, Deflated: 8 } as const;

/** So much is unpacked at a time: it can grow a thousandfold, whatever the archive says. */
const SLICE_SIZE = 16 * 1024;

/**
 * One file of an archive; nothing when it isn't there, is damaged or larger than `maxSize`. The codec's
 * own functions unpack a file to its end before they look at its size.
 */
export function readZipEntry(
  archive: Uint8Array,
  entryName: string,
  maxSize: number,
): Uint8Array | undefined {
  try {
    const entry = findEntry(archive, entryName);
    if (!entry || entry.size > maxSize) return undefined;
    const local = createByteReader(archive, true);
    local.skip(entry.position + 26);
    const headSize = local.u16() + local.u16();
    local.skip(headSize);
    const packed = local.bytes(entry.packedSize);
    if (entry.method === Method.Stored) return packed;
    return entry.method === Method.Deflated ? inflate(packed, entry.size) : undefined;
  } catch {
    return undefined;
  }
}

function findEntry(archive: Uint8Array, entryName: string) {
  const end = createByteReader(archive, true);
  end.skip(findDirectoryEnd(archive) + 10);
  const count = end.u16();
  end.skip(4);
  const directory = createByteReader(archive, true);
  directory.skip(end.u32());
  for (let index = 0; index < count; index++) {
    const head = createByteReader(directory.bytes(DIRECTORY_ENTRY_SIZE), true);
    head.skip(10);
    const method = head.u16();
    head.skip(8);
    const packedSize = head.u32();
    const size = head.u32();
    const nameSize = head.u16();
    const restSize = head.u16() + head.u16();
    head.skip(8);
    const position = head.u32();
    const name = new TextDecoder().decode(directory.bytes(nameSize));
    directory.skip(restSize);
    if (name === entryName) return { method, packedSize, size, position };
  }
  return undefined;
}

/** A comment may stand behind it. */
function findDirectoryEnd(archive: Uint8Array): number {
  const last = archive.length - DIRECTORY_END_SIZE;
  for (let start = last; start >= 0 && start >= last - MAX_COMMENT_SIZE; start--) {
    if (DIRECTORY_END.every((byte, offset) => archive[start + offset] === byte)) return start;
  }
  throw new RangeError('This is no archive');
}

function inflate(packed: Uint8Array, size: number): Uint8Array {
  const unpacked = new Uint8Array(size);
  let position = 0;
  const stream = new Inflate(part => {
    // Throws, and so ends it, when there is more than the archive has promised.
    unpacked.set(part, position);
    position += part.length;
  });
  for (let start = 0; start < packed.length; start += SLICE_SIZE) {
    stream.push(packed.subarray(start, start + SLICE_SIZE), start + SLICE_SIZE >= packed.length);
  }
  return unpacked.subarray(0, position);
}
