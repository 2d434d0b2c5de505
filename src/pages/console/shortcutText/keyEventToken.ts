import { isMac } from '../../kit/platform';
import { NON_PRINTING_KEY_NAME_MAP, NUMPAD_KEY_NAMES } from './shortcutTokens';

/** What is read of a key event. */
export type ShortcutKeyEvent = Pick<KeyboardEvent, 'key' | 'code' | 'altKey'>;

/** Physical keys, for events whose character is not that of the key. */
const printableTokenByCode: Readonly<Record<string, string>> = {
  Backquote: '`',
  Backslash: '\\',
  BracketLeft: '[',
  BracketRight: ']',
  Comma: ',',
  Equal: '=',
  IntlBackslash: '\\',
  Minus: '-',
  Period: '.',
  Quote: "'",
  Semicolon: ';',
  Slash: '/',
  Space: 'SPACE',
};

/** The token of the pressed key; empty when nothing tells which key it was. */
export function getShortcutTokenFromKeyboardEvent(
  { key, code, altKey }: ShortcutKeyEvent,
  onMac = isMac,
): string {
  return (
    // First, since without Num Lock the key value is that of another key.
    getNumpadShortcutToken(code) ??
    getShortcutModifierTokenFromKey(key, onMac) ??
    (Object.hasOwn(NON_PRINTING_KEY_NAME_MAP, key) ? NON_PRINTING_KEY_NAME_MAP[key] : undefined) ??
    // With Alt, keyboard layouts compose other characters.
    ((altKey && getPrintableShortcutTokenFromCode(code)) ||
      (isImeProcessKey(key) ? getPrintableShortcutTokenFromCode(code) : key.toUpperCase()))
  );
}

export function getShortcutModifierTokenFromKey(key: string, onMac = isMac): string | undefined {
  switch (key) {
    case 'Alt':
      return onMac ? 'OPT' : 'ALT';
    case 'Control':
      return 'CTRL';
    case 'Meta':
      return onMac ? 'CMD' : 'WIN';
    case 'Shift':
      return 'SHIFT';
    default:
      return undefined;
  }
}

export function getNumpadShortcutToken(code = ''): string | null {
  const [, name = ''] = /^Numpad(.+)$/.exec(code) ?? [];
  return /^\d$/.test(name) || NUMPAD_KEY_NAMES.includes(name)
    ? `NUMPAD ${name.toUpperCase()}`
    : null;
}

export function getPrintableShortcutTokenFromCode(code = ''): string {
  const [, character] = /^(?:Key([A-Z])|Digit(\d))$/.exec(code)?.filter(Boolean) ?? [];
  return (
    character ??
    (Object.hasOwn(printableTokenByCode, code) ? (printableTokenByCode[code] ?? '') : '')
  );
}

/** An input method has taken the key, or it waits for the next one to make a character with. */
export function isImeProcessKey(key: string): boolean {
  return key === 'Process' || key === 'Unidentified' || key === 'Dead';
}
