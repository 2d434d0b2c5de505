import { normalizeShortcutPart } from '../../shortcutText/shortcutTokens';

/** One key of a drawn keyboard. */
export interface KeyDescriptor {
  /** Tells the two keys of a pair apart; some signs have an empty one. */
  id: string;
  label: string;
  /** What the key gives. Without it the key is an empty cap. */
  shortcut?: string;
  icon?: KeyIcon;
  width?: KeyWidth;
  textSize?: KeyTextSize;
  colSpan?: 2;
  rowSpan?: 2;
}

export type KeyIcon = 'arrowUp' | 'arrowDown' | 'arrowLeft' | 'arrowRight';
export type KeyWidth = 'regular' | 'w72' | 'w82' | 'w106' | 'space' | 'halfModifier';
export type KeyTextSize = 'regular' | 'small';

export const GAP = null;
export type KeyRow = readonly (KeyDescriptor | typeof GAP)[];

const numpadSigns: Readonly<Record<string, string>> = {
  '.': 'DECIMAL',
  '/': 'DIVIDE',
  '*': 'MULTIPLY',
  '+': 'ADD',
  '-': 'SUBTRACT',
  '=': 'EQUAL',
};

export function key(
  label: string,
  { id = normalizeId(label), ...options }: Partial<KeyDescriptor> = {},
): KeyDescriptor {
  return { id, label, shortcut: normalizeShortcutPart(label), ...options };
}

export function iconKey(label: string, icon: KeyIcon): KeyDescriptor {
  return key(label, { icon });
}

/** A key of the numeric keypad. */
export function num(label: string): KeyDescriptor {
  const name = numpadSigns[label] ?? label.toUpperCase();
  return { id: `num-${normalizeId(label)}`, label, shortcut: `NUMPAD ${name}` };
}

export function blank(id: string): KeyDescriptor {
  return { id, label: ' ' };
}

export function wide(descriptor: KeyDescriptor): KeyDescriptor {
  return { ...descriptor, colSpan: 2 };
}

export function tall(descriptor: KeyDescriptor): KeyDescriptor {
  return { ...descriptor, rowSpan: 2 };
}

/** `range('F', 1, 12)`: F1 to F12. */
export function range(prefix: string, first: number, last: number): KeyDescriptor[] {
  return Array.from({ length: last - first + 1 }, (_, index) => key(`${prefix}${first + index}`));
}

export function row(...items: (string | KeyDescriptor | typeof GAP)[]): KeyRow {
  return items.map(item => (typeof item === 'string' ? key(item) : item));
}

function normalizeId(label: string): string {
  return label
    .toLowerCase()
    .replaceAll('\\', 'backslash')
    .replaceAll('`', 'backquote')
    .replace(/\s+/g, '-')
    .replace(/[^a-z0-9-]/g, '');
}
