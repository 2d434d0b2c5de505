import { crc32, deflateSync } from 'node:zlib';
import { reduceColors } from './reduceColors.mjs';

/** A small PNG file of at most 256 colours. `data` are pixels of four bytes, as a canvas gives them. */
export function encodePng({ width, height, data }) {
  const pixels = Array.from({ length: width * height }, (_, index) => data.readUInt32BE(index * 4));
  const counts = new Map();
  for (const color of pixels) counts.set(color, (counts.get(color) ?? 0) + 1);
  const reduced = reduceColors(counts, 256);
  // Half-transparent colours first: only these need an entry in the list of alpha values.
  const palette = [...new Set(reduced.values())].sort((a, b) => (a & 255) - (b & 255));
  const places = new Map(palette.map((color, index) => [color, index]));

  // Each row begins with the way in which it is stored: as it is.
  const rows = Buffer.alloc((width + 1) * height);
  pixels.forEach((color, index) => {
    rows[index + Math.floor(index / width) + 1] = places.get(reduced.get(color));
  });
  const header = Buffer.from([0, 0, 0, 0, 0, 0, 0, 0, 8, 3, 0, 0, 0]);
  header.writeUInt32BE(width, 0);
  header.writeUInt32BE(height, 4);
  const alphas = palette.map(color => color & 255).filter(alpha => alpha < 255);
  return Buffer.concat([
    Buffer.from('\x89PNG\r\n\x1a\n', 'latin1'),
    chunk('IHDR', header),
    chunk('PLTE', Buffer.from(palette.flatMap(color => [color >>> 24, color >>> 16, color >>> 8]))),
    ...(alphas.length ? [chunk('tRNS', Buffer.from(alphas))] : []),
    chunk('IDAT', deflateSync(rows, { level: 9, memLevel: 9 })),
    chunk('IEND', Buffer.alloc(0)),
  ]);
}

function chunk(type, content) {
  const body = Buffer.concat([Buffer.from(type, 'latin1'), content]);
  const [length, check] = [Buffer.alloc(4), Buffer.alloc(4)];
  length.writeUInt32BE(content.length);
  check.writeUInt32BE(crc32(body));
  return Buffer.concat([length, body, check]);
}
