/*
 * Checks what presses make of a shortcut, which modifiers each platform gets, and which tokens the
 * drawn keys carry.
 */
import { expect, it, vi } from 'vitest';
import { fullMainKeyboardRows } from './fullKeyboardLayout';
import { type KeyRow, num } from './keyboardKeys';
import { pressVirtualKey } from './pressVirtualKey';

it.each([
  ['a key', '', ['A'], 'A'],
  ['the same key again', '', ['A', 'A'], ''],
  ['another key in its place', 'CTRL+A', ['B'], 'CTRL+B'],
  ['modifiers in the order of their clicks', 'A', ['SHIFT', 'CTRL'], 'SHIFT+CTRL+A'],
  ['a modifier off', 'CTRL+SHIFT+A', ['CTRL'], 'SHIFT+A'],
  ['the "+" key beside a modifier', 'CTRL', ['+'], 'CTRL++'],
])('presses %s', (_, shortcut, tokens, result) => {
  // Each token is pressed on the result of the one before: A, then SHIFT+A, then SHIFT+CTRL+A.
  expect(tokens.reduce(pressVirtualKey, shortcut)).toBe(result);
});

it.each([
  ['win32', 'SHIFT CTRL ALT WIN', 'CTRL WIN ALT SPACE ALT CTRL'],
  ['darwin', 'SHIFT CTRL OPT CMD', 'CTRL OPT CMD SPACE CMD OPT'],
])('has the modifiers of %s', async (platform, half, full) => {
  // The layouts are built on import, so the module cache is emptied and the stub set before the
  // imports. The functions run after the stub is gone and still have to answer for its platform.
  vi.resetModules();
  vi.stubGlobal('api', { platform });
  const { getHalfModifierKeys } = await import('./halfKeyboardLayout');
  const { getFullModifierRow } = await import('./fullKeyboardLayout');
  vi.unstubAllGlobals();
  const tokens = (keys: KeyRow) => keys.map(key => key?.shortcut).join(' ');
  expect(tokens(getHalfModifierKeys())).toBe(half);
  expect(tokens(getFullModifierRow())).toBe(full);
});

it('gives signs and the keys of the keypad their own names', () => {
  // The second row, which is made from single characters.
  const [signs] = fullMainKeyboardRows.slice(1);
  expect(signs?.map(key => key?.shortcut).join(' ')).toBe('` 1 2 3 4 5 6 7 8 9 0 - = BACKSPACE');
  expect(['7', '*', 'enter'].map(label => num(label).shortcut)).toEqual([
    ...['NUMPAD 7', 'NUMPAD MULTIPLY', 'NUMPAD ENTER'],
  ]);
});
