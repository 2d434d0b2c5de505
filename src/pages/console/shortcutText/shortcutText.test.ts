/*
 * Checks how shortcut texts are normalized, parsed, built, and read from key events, for Windows
 * and macOS in one run. The codec modules are loaded once per system, and each test asks the copy
 * it needs or expects the same from both. The expected values are in the stored form: upper-case
 * names joined by "+".
 */
import { describe, expect, it, vi } from 'vitest';

/** The system is fixed as the modules load. */
async function loadOn(platform: 'win32' | 'darwin') {
  // Without this the second call would get the cached modules of the first, with the first system
  // still in them.
  vi.resetModules();
  // Must come before the imports: shortcutTokens picks its list of modifiers while it loads.
  vi.stubGlobal('api', { platform });
  const codec = {
    ...(await import('./shortcutTokens')),
    ...(await import('./shortcutText')),
    ...(await import('./keyEventToken')),
  };
  vi.unstubAllGlobals();
  return codec;
}
/**
 * One after the other, since both loads share the module cache and the global stub.
 */
const windows = await loadOn('win32');
const mac = await loadOn('darwin');

describe('normalizeShortcutText', () => {
  it.each([
    ['', ''],
    [' \t', ''],
    // "+" is a key only alone or as the last two characters.
    ['+', '+'],
    ['++', '+'],
    ['ctrl++', 'CTRL++'],
    ['ctrl+ +', 'CTRL'],
    ['+a', 'A'],
    ['a+', 'A'],
    ['ctrl+++a', 'CTRL+A'],
    [' shift + control + a ', 'SHIFT+CTRL+A'],
    ['ctrl+control+a', 'CTRL+CTRL+A'],
    ['numpad5+NumPad5+Numpad 5', 'NUMPAD 5+NUMPAD 5+NUMPAD 5'],
    ['numpad55', 'NUMPAD55'],
    ['NumpadEnter+numpadmultiply', 'NUMPAD ENTER+NUMPAD MULTIPLY'],
    ['PageUp+page down+CapsLock+numlock', 'PAGE UP+PAGE DOWN+CAPS LOCK+NUM LOCK'],
    ['bs+cr+Delete+del+scrolllock', 'BACKSPACE+ENTER+DEL+DEL+SCROLL LOCK'],
    ['constructor', 'CONSTRUCTOR'],
  ])('writes "%s" as "%s" on every system, and leaves that as it is', (text, normalized) => {
    // "ctrl+ +" does not end in "++", so it splits into "ctrl", " " and "", and the blanks drop
    // out. "ctrl+++a" loses its empty parts in the same way.
    for (const { normalizeShortcutText } of [windows, mac]) {
      expect(normalizeShortcutText(text)).toBe(normalized);
      // Parsing normalizes its text again, so a second pass must change nothing.
      expect(normalizeShortcutText(normalized)).toBe(normalized);
    }
  });

  // ALT, OPT and META stand for a key of the system in use; "command" and "windows" name the key
  // of one system and stay CMD and WIN on both.
  it.each([
    ['alt+a', 'ALT+A', 'OPT+A'],
    ['opt+a', 'ALT+A', 'OPT+A'],
    ['Option+a', 'ALT+A', 'OPT+A'],
    ['meta+a', 'WIN+A', 'CMD+A'],
    ['command+a', 'CMD+A', 'CMD+A'],
    ['windows+a', 'WIN+A', 'WIN+A'],
  ])('writes "%s" as "%s" on Windows and "%s" on macOS', (text, onWindows, onMac) => {
    expect(windows.normalizeShortcutText(text)).toBe(onWindows);
    expect(mac.normalizeShortcutText(text)).toBe(onMac);
  });
});

describe('parseShortcutText', () => {
  it.each([
    [undefined, [], undefined],
    ['  ', [], undefined],
    ['ctrl++', ['CTRL'], '+'],
    ['shift+control+ctrl', ['SHIFT', 'CTRL'], undefined],
    ['a+ctrl+b', ['CTRL'], 'A'],
  ])('tells modifiers from the main key: %s', (text, modifiers, mainKey) => {
    const parsed = windows.parseShortcutText(text);
    // Spread into an array, because comparing sets would not check the order.
    expect([...parsed.modifiers]).toEqual(modifiers);
    expect(parsed.mainKey).toBe(mainKey);
  });

  it("takes the other system's modifiers for keys", () => {
    // CMD is not among the modifiers of Windows, so it is the first token that counts as a key,
    // and S remains only in the parts.
    expect(windows.parseShortcutText('cmd+s')).toEqual({
      mainKey: 'CMD',
      modifiers: new Set(),
      parts: ['CMD', 'S'],
    });
    expect(mac.parseShortcutText('win+s').mainKey).toBe('WIN');
    expect(mac.parseShortcutText('cmd+s').mainKey).toBe('S');
  });
});

it('builds shortcuts of modifiers in the given order and one key', () => {
  const { buildShortcutText } = windows;
  // "x" is dropped because it is no modifier.
  expect(buildShortcutText(['shift', ' x', 'ctrl '], ' a ')).toBe('SHIFT+CTRL+A');
  expect(buildShortcutText(new Set(['ctrl']), '+')).toBe('CTRL++');
  // The key is not filtered, so a modifier may stand in its place.
  expect(buildShortcutText(['ctrl'], 'shift')).toBe('CTRL+SHIFT');
  expect(buildShortcutText(['ctrl'], ' ')).toBe('CTRL');
  expect(buildShortcutText([])).toBe('');
});

it('switches modifiers on at the end, and off', () => {
  const toggle = (modifiers: string[], token: string) => [
    ...windows.toggleShortcutModifier(modifiers, token),
  ];
  // "control" becomes CTRL before the lookup; it is not in the set yet, so it goes behind SHIFT.
  expect(toggle(['shift', 'x'], 'control')).toEqual(['SHIFT', 'CTRL']);
  expect(toggle(['CTRL', 'SHIFT'], 'CTRL')).toEqual(['SHIFT']);
  expect(toggle(['CTRL'], 'A')).toEqual(['CTRL']);
});

it('knows other names of a key for searches', () => {
  expect(windows.getShortcutTokenAliases('ctrl')).toEqual(['CTRL', 'CONTROL']);
  expect(windows.getShortcutTokenAliases('meta')).toEqual(['WIN', 'WINDOWS', 'META']);
  expect(mac.getShortcutTokenAliases('meta')).toEqual(['CMD', 'COMMAND', 'META']);
  expect(mac.getShortcutTokenAliases('opt')).toEqual(['OPT', 'OPTION', 'ALT']);
  // The blank is removed for the search, and a key without an entry in the alias map has just this
  // one name.
  expect(mac.getShortcutTokenAliases('Page Up')).toEqual(['PAGEUP']);
});

describe('getShortcutTokenFromKeyboardEvent', () => {
  const press = (key: string, code = '', altKey = false) => ({ key, code, altKey });

  // The character decides where there is a usable one. The code decides for named keypad keys, for
  // characters composed with Alt, and where the key value is "Process", "Dead" or "Unidentified".
  it.each([
    ['a letter', press('a', 'KeyA'), 'A'],
    ['a letter of another alphabet', press('é', 'Digit2'), 'É'],
    ['the "+" key', press('+', 'BracketRight'), '+'],
    ['a function key', press('F5', 'F5'), 'F5'],
    ['a named key', press('ArrowRight', 'ArrowRight'), 'RIGHT'],
    ['space', press(' ', 'Space'), 'SPACE'],
    ['the keypad without Num Lock', press('Home', 'Numpad7'), 'NUMPAD 7'],
    ["the keypad's Enter", press('Enter', 'NumpadEnter'), 'NUMPAD ENTER'],
    ['a keypad key without a name', press(',', 'NumpadComma'), ','],
    ['a character composed with Alt', press('ß', 'KeyS', true), 'S'],
    ['a space composed with Alt', press('\u00a0', 'Space', true), 'SPACE'],
    ['Alt and a key without a character', press('F5', 'F5', true), 'F5'],
    ['a key taken by an input method', press('Process', 'KeyA'), 'A'],
    ['a dead key', press('Dead', 'Quote'), "'"],
    ['a key that the browser cannot name', press('Unidentified', 'Digit4'), '4'],
    ['nothing that tells the key', press('Process', 'F5'), ''],
    ['Control', press('Control', 'ControlLeft'), 'CTRL'],
  ])('reads %s', (_, event, token) => {
    expect(windows.getShortcutTokenFromKeyboardEvent(event)).toBe(token);
    expect(mac.getShortcutTokenFromKeyboardEvent(event)).toBe(token);
  });

  it('names Alt and the system key as their system does', () => {
    // The second argument overrides the system of the copy: the Windows copy answers OPT and CMD
    // when it is true.
    const readBoth = (
      { getShortcutTokenFromKeyboardEvent: read }: typeof windows,
      onMac?: boolean,
    ) =>
      [press('Alt', 'AltLeft', true), press('Meta', 'MetaLeft')].map(event => read(event, onMac));
    expect(readBoth(windows)).toEqual(['ALT', 'WIN']);
    expect(readBoth(mac)).toEqual(['OPT', 'CMD']);
    expect(readBoth(windows, true)).toEqual(['OPT', 'CMD']);
  });
});
