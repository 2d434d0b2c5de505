import type { ColorPickNumericKey } from '../../../common/picker/windowRecords';

// The keys of a number field, by the number or name that each system has for them.

type EditingKeys = Record<number, Exclude<ColorPickNumericKey['action'], 'digit'>>;

const WINDOWS_EDITING_KEYS: EditingKeys = {
  8: 'backspace',
  13: 'enter',
  27: 'escape',
  38: 'up',
  40: 'down',
  108: 'enter',
  109: 'minus',
  110: 'decimal',
  189: 'minus',
  190: 'decimal',
};

const MAC_EDITING_KEYS: EditingKeys = {
  27: 'minus',
  36: 'enter',
  47: 'decimal',
  51: 'backspace',
  53: 'escape',
  65: 'decimal',
  76: 'enter',
  78: 'minus',
  125: 'down',
  126: 'up',
};

/** From 0 to 9. */
const MAC_DIGITS = [29, 18, 19, 20, 21, 23, 22, 26, 28, 25];
const MAC_KEYPAD_DIGITS = [82, 83, 84, 85, 86, 87, 88, 89, 91, 92];

/** From a virtual-key code; digits come from the main row (48) and the keypad (96). */
export function mapWindowsNumericVk(virtualKey: number): ColorPickNumericKey | undefined {
  for (const zero of [48, 96]) {
    const digit = virtualKey - zero;
    if (digit >= 0 && digit <= 9) return toDigit(digit);
  }
  return toEditingKey(WINDOWS_EDITING_KEYS, virtualKey);
}

export function mapMacNumericKeycode(keyCode: number): ColorPickNumericKey | undefined {
  for (const digits of [MAC_DIGITS, MAC_KEYPAD_DIGITS]) {
    if (digits.includes(keyCode)) return toDigit(digits.indexOf(keyCode));
  }
  return toEditingKey(MAC_EDITING_KEYS, keyCode);
}

const toDigit = (digit: number): ColorPickNumericKey => ({ action: 'digit', char: String(digit) });

function toEditingKey(keys: EditingKeys, code: number): ColorPickNumericKey | undefined {
  const action = keys[code];
  return action && { action };
}

/** As shortcuts, where keys can be had in no other way. */
export const NUMERIC_SHORTCUTS: [accelerator: string, key: ColorPickNumericKey][] = [
  ...Array.from({ length: 10 }, (_, digit): [string, ColorPickNumericKey] => [
    String(digit),
    toDigit(digit),
  ]),
  ...Array.from({ length: 10 }, (_, digit): [string, ColorPickNumericKey] => [
    `num${digit}`,
    toDigit(digit),
  ]),
  ['.', { action: 'decimal' }],
  ['numdec', { action: 'decimal' }],
  ['-', { action: 'minus' }],
  ['numsub', { action: 'minus' }],
  ['Backspace', { action: 'backspace' }],
  ['Enter', { action: 'enter' }],
  ['numenter', { action: 'enter' }],
  ['Escape', { action: 'escape' }],
  ['Up', { action: 'up' }],
  ['Down', { action: 'down' }],
];
