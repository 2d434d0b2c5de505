const HEX = Array.from({ length: 256 }, (_, byte) => byte.toString(16).padStart(2, '0'));
const HYPHEN_BEFORE = new Set([4, 6, 8, 10]);

/** Enough for a second of a turned knob. */
const random = new Uint8Array(16 * 1024);
let used = random.length;

/**
 * As `crypto.randomUUID`, but without a text of the browser's own. A page that makes a thousand of those a
 * second stands still while they are collected.
 */
export function randomUuid(): string {
  if (used === random.length) {
    crypto.getRandomValues(random);
    used = 0;
  }
  let text = '';
  for (let index = 0; index < 16; index++) {
    let byte = random[used++] as number;
    if (index === 6) byte = (byte & 0x0f) | 0x40;
    if (index === 8) byte = (byte & 0x3f) | 0x80;
    text += HYPHEN_BEFORE.has(index) ? `-${HEX[byte]}` : HEX[byte];
  }
  return text;
}
