import { crc32, deflateSync } from 'node:zlib';

/**
 * A small PNG file: at most 256 colours, the rare ones replaced by the nearest common one.
 * `data` are the pixels as a canvas gives them, four bytes each.
 */
export function encodePng({ width, height, data }) {
  const pixels = new DataView(data.buffer, data.byteOffset, data.byteLength);
  const counts = new Map();
  for (let at = 0; at < data.length; at += 4) {
    const color = pixels.getUint32(at);
    counts.set(color, (counts.get(color) ?? 0) + 1);
  }
  // Half-transparent colours first: only these need an entry in the list of alpha values.
  const palette = [...counts.keys()]
    .sort((a, b) => counts.get(b) - counts.get(a))
    .slice(0, 256)
    .sort((a, b) => (a & 255) - (b & 255));
  const places = new Map(palette.map((color, index) => [color, index]));
  for (const color of counts.keys())
    if (!places.has(color)) places.set(color, findNearest(palette, color));

  const rows = Buffer.alloc((width + 1) * height);
  for (let y = 0; y < height; y++)
    for (let x = 0; x < width; x++)
      rows[y * (width + 1) + x + 1] = places.get(pixels.getUint32((y * width + x) * 4));

  const header = Buffer.alloc(13);
  header.writeUInt32BE(width, 0);
  header.writeUInt32BE(height, 4);
  header.set([8, 3], 8);
  const alphas = palette.map(color => color & 255).filter(alpha => alpha < 255);
  return Buffer.concat([
    Buffer.from('\x89PNG\r\n\x1a\n', 'latin1'),
    chunk('IHDR', header),
    chunk('PLTE', Buffer.from(palette.flatMap(color => toBytes(color).slice(0, 3)))),
    ...(alphas.length ? [chunk('tRNS', Buffer.from(alphas))] : []),
    chunk('IDAT', deflateSync(rows, { level: 9, memLevel: 9 })),
    chunk('IEND', Buffer.alloc(0)),
  ]);
}

const toBytes = color => [color >>> 24, (color >>> 16) & 255, (color >>> 8) & 255, color & 255];

function findNearest(palette, color) {
  const wanted = toBytes(color);
  const distances = palette.map(other =>
    toBytes(other).reduce((sum, byte, index) => sum + (byte - wanted[index]) ** 2, 0),
  );
  return distances.indexOf(Math.min(...distances));
}

function chunk(type, content) {
  const body = Buffer.concat([Buffer.from(type, 'latin1'), content]);
  const [length, check] = [Buffer.alloc(4), Buffer.alloc(4)];
  length.writeUInt32BE(content.length);
  check.writeUInt32BE(crc32(body));
  return Buffer.concat([length, body, check]);
}
