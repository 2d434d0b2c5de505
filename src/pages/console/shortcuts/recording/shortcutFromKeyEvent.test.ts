/*
 * Checks which shortcut text a key event gives on Windows and on macOS, including modifiers that
 * are held but were not seen pressed.
 */
import { expect, it, vi } from 'vitest';
import type { RecordedKeyEvent } from './shortcutFromKeyEvent';

const released = { ctrlKey: false, altKey: false, shiftKey: false, metaKey: false };

// After the event come the modifiers seen pressed, in their order, then the text on Windows and
// the one on macOS.
it.each<[string, Partial<RecordedKeyEvent>, string[], string, string]>([
  ['the keypad by its place', { key: 'Home', code: 'Numpad7' }, [], 'NUMPAD 7', 'NUMPAD 7'],
  [
    'the key behind a composed character, and modifiers that were not seen pressed',
    { key: 'ß', code: 'KeyS', altKey: true, metaKey: true },
    [],
    'WIN+ALT+S',
    'OPT+CMD+S',
  ],
  [
    'the key of an accent that waits for its letter',
    { key: 'Dead', code: 'KeyE', altKey: true, shiftKey: true },
    ['SHIFT', 'CTRL'],
    'SHIFT+ALT+E',
    'SHIFT+OPT+E',
  ],
  ['the "+" key', { key: '+', code: 'BracketRight', ctrlKey: true }, ['CTRL'], 'CTRL++', 'CTRL++'],
  ['a modifier only once', { key: 'Control', ctrlKey: true }, ['CTRL'], 'CTRL', 'CTRL'],
  ['nothing of an unknown key', { key: 'Process', code: 'F5' }, [], '', ''],
])('records %s', async (_, event, pressed, onWindows, onMac) => {
  // The stub is gone before the function runs, so the platform has to be read while the modules
  // load. Without the reset, the second pass would get the modules of the first, still set up for
  // win32.
  for (const [platform, shortcut] of Object.entries({ win32: onWindows, darwin: onMac })) {
    vi.resetModules();
    vi.stubGlobal('api', { platform });
    const { getShortcutFromKeyboardEvent } = await import('./shortcutFromKeyEvent');
    vi.unstubAllGlobals();
    const whole = { key: '', code: '', ...released, ...event };
    expect(getShortcutFromKeyboardEvent(whole, pressed)).toBe(shortcut);
  }
});
