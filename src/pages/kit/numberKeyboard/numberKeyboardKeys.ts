import type { TranslationKey } from '../../../common/translations';

type NumberKeyboardKeyKind = 'character' | 'close' | 'backspace';

export interface NumberKeyboardKeyItem {
  id: string;
  kind: NumberKeyboardKeyKind;
  /** Drawn on characters; the others have icons. */
  label: string;
  /** For screen readers, where the label can't be read out. */
  nameKey?: TranslationKey;
  /** What a press reports. */
  value: string;
  /** From 1. */
  column: number;
  row: number;
  rowSpan?: number;
}

const CLOSE_KEY = 'Close';
/** The keyboard itself has neither; they come from physical keys. */
const CONFIRM_KEY = 'Enter';
const ESCAPE_KEY = 'Esc';
export const BACKSPACE_KEY = 'BS';

const NAMED_KEY_IDS: Readonly<Record<string, string>> = { '.': 'decimal', '-': 'minus' };

function key(
  label: string,
  column: number,
  row: number,
  nameKey?: TranslationKey,
): NumberKeyboardKeyItem {
  const id = NAMED_KEY_IDS[label] ?? `digit-${label}`;
  return { id, kind: 'character', label, nameKey, value: label, column, row };
}

export const NUMBER_KEYBOARD_LAYOUT: readonly NumberKeyboardKeyItem[] = [
  key('7', 1, 1),
  key('4', 1, 2),
  key('1', 1, 3),
  key('0', 1, 4),
  key('8', 2, 1),
  key('5', 2, 2),
  key('2', 2, 3),
  key('.', 2, 4, 'NumberKeyboard.decimalPoint'),
  key('9', 3, 1),
  key('6', 3, 2),
  key('3', 3, 3),
  { ...key('-', 3, 4, 'NumberKeyboard.minus'), label: '−' },
  {
    id: 'close',
    kind: 'close',
    label: '',
    nameKey: 'idClose',
    value: CLOSE_KEY,
    column: 4,
    row: 1,
  },
  {
    id: 'backspace',
    kind: 'backspace',
    label: '',
    nameKey: 'idDelete',
    value: BACKSPACE_KEY,
    column: 4,
    row: 2,
    rowSpan: 3,
  },
];

export function isNumberKeyboardCloseKey(value: unknown): boolean {
  return value === CLOSE_KEY;
}

/** These end an edit or confirm it, and never become part of a number. */
export function isNumberKeyboardCommand(value: string): boolean {
  return value === CLOSE_KEY || value === CONFIRM_KEY || value === ESCAPE_KEY;
}

/** Closing waits for the release: what lies below the keyboard would get the rest of the press. */
export function shouldActivateNumberKeyboardKeyOnPointerDown(kind: NumberKeyboardKeyKind): boolean {
  return kind !== 'close';
}

const PHYSICAL_KEYS: Readonly<Record<string, string>> = {
  Backspace: BACKSPACE_KEY,
  Enter: CONFIRM_KEY,
  Escape: ESCAPE_KEY,
  Esc: ESCAPE_KEY,
  Decimal: '.',
  Subtract: '-',
};

/** Nothing for keys that have no counterpart here, and for shortcuts. */
export function getNumberKeyboardKeyFromKeyboardEvent(
  event: Pick<KeyboardEvent, 'key' | 'ctrlKey' | 'altKey' | 'metaKey'>,
): string | undefined {
  if (event.ctrlKey || event.altKey || event.metaKey) return undefined;
  return /^[\d.-]$/.test(event.key) ? event.key : PHYSICAL_KEYS[event.key];
}
