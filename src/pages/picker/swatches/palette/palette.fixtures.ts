/*
 * Turns short text into palette colours and raw bytes, and bytes back into hex, so that expected
 * values stay readable; it needs Node's Buffer.
 */
import { hexToOklch } from '../../../../common/color/oklch';
import type { PaletteColor } from './paletteColor';

/** Colours written as "#e6543c Vermilion". */
export function colors(...texts: string[]): PaletteColor[] {
  return texts.map(text => {
    const [hex = '', ...name] = text.split(' ');
    const color = hexToOklch(hex);
    if (!color) throw new Error(`${text} is no colour`);
    return name.length > 0 ? { ...color, name: name.join(' ') } : color;
  });
}

/** Bytes written as "53 4c43", also with texts: "'ASEF' 0001". */
export function bytes(text: string): Uint8Array {
  // Quoted text becomes hex before the spaces go, so a space inside quotes survives: "'A B' 01"
  // gives 41204201.
  const hex = text
    .replace(/'([^']*)'/g, (_quoted, ascii: string) => Buffer.from(ascii).toString('hex'))
    .replace(/\s+/g, '');
  return new Uint8Array(Buffer.from(hex, 'hex'));
}

export const hex = (data: Uint8Array) => Buffer.from(data).toString('hex');
export const utf8 = (text: string) => new TextEncoder().encode(text);
