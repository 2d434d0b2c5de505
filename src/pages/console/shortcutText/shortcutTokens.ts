import { isMac } from '../../kit/platform';

// A shortcut is one line of text: upper-case names of keys, joined by "+". The key "+" itself can only
// be the last one: "CTRL++".

/** What makes a token a modifier, in the order of this system's keyboards. */
export const shortcutModifierOrder: readonly string[] = isMac
  ? ['CTRL', 'OPT', 'SHIFT', 'CMD']
  : ['WIN', 'CTRL', 'ALT', 'SHIFT'];

/** Names that count as the same key in a search. */
const SHORTCUT_TOKEN_ALIAS_MAP: Readonly<Record<string, readonly string[]>> = {
  ALT: ['ALT', 'OPT', 'OPTION'],
  CMD: ['CMD', 'COMMAND', 'META'],
  CTRL: ['CTRL', 'CONTROL'],
  OPT: ['OPT', 'OPTION', 'ALT'],
  WIN: ['WIN', 'WINDOWS', 'META'],
};

/** The tokens of keys without a character, by the key value of their events. */
export const NON_PRINTING_KEY_NAME_MAP: Readonly<Record<string, string>> = {
  ' ': 'SPACE',
  ArrowUp: 'UP',
  ArrowDown: 'DOWN',
  ArrowLeft: 'LEFT',
  ArrowRight: 'RIGHT',
  Backspace: 'BACKSPACE',
  CapsLock: 'CAPS LOCK',
  Delete: 'DEL',
  End: 'END',
  Enter: 'ENTER',
  Escape: 'ESC',
  Home: 'HOME',
  Insert: 'INSERT',
  NumLock: 'NUM LOCK',
  PageDown: 'PAGE DOWN',
  PageUp: 'PAGE UP',
  Pause: 'PAUSE',
  ScrollLock: 'SCROLL LOCK',
  Tab: 'TAB',
};

/** Numpad keys without a digit: what follows "NUMPAD " in the token and "Numpad" in the event's code. */
export const NUMPAD_KEY_NAMES: readonly string[] = [
  ...['Add', 'Decimal', 'Divide', 'Enter', 'Equal', 'Help', 'Multiply', 'Subtract'],
];

/** How other programs write the names of keys. */
const otherForms: Readonly<Record<string, string>> = {
  BS: 'BACKSPACE',
  CAPSLOCK: 'CAPS LOCK',
  CR: 'ENTER',
  DELETE: 'DEL',
  NUMLOCK: 'NUM LOCK',
  PAGEDOWN: 'PAGE DOWN',
  PAGEUP: 'PAGE UP',
  SCROLLLOCK: 'SCROLL LOCK',
  ...Object.fromEntries(
    NUMPAD_KEY_NAMES.map(name => name.toUpperCase()).map(name => [
      `NUMPAD${name}`,
      `NUMPAD ${name}`,
    ]),
  ),
};

/** The one name under which a key is stored and compared. */
export function normalizeShortcutPart(part: string): string {
  const token = part.toUpperCase();
  return (
    getShortcutModifierAliasToken(token) ??
    (Object.hasOwn(otherForms, token)
      ? (otherForms[token] as string)
      : token.replace(/^NUMPAD(\d)$/, 'NUMPAD $1'))
  );
}

export function isShortcutModifier(token: string): boolean {
  return shortcutModifierOrder.includes(normalizeShortcutPart(token.trim()));
}

/** Of an upper-case name; null when it names no modifier. "META" and "ALT" depend on the system. */
export function getShortcutModifierAliasToken(token: string): string | null {
  const belongsTo = (group: string) => SHORTCUT_TOKEN_ALIAS_MAP[group]?.includes(token);
  if (belongsTo('ALT')) return isMac ? 'OPT' : 'ALT';
  if (belongsTo('CTRL')) return 'CTRL';
  if (token === 'META') return isMac ? 'CMD' : 'WIN';
  if (belongsTo('CMD')) return 'CMD';
  if (belongsTo('WIN')) return 'WIN';
  return null;
}

/** All names by which a search may find the key. */
export function getShortcutTokenAliases(text: string): readonly string[] {
  const key = normalizeShortcutPart(text.trim()).replace(/\s/g, '').toLocaleUpperCase();
  return Object.hasOwn(SHORTCUT_TOKEN_ALIAS_MAP, key)
    ? (SHORTCUT_TOKEN_ALIAS_MAP[key] as readonly string[])
    : [key];
}
