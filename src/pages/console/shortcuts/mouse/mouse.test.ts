/*
 * Checks both edits of a shortcut text on the drawn mouse: pressing an action and switching a
 * modifier.
 */
import { expect, it } from 'vitest';
import type { MouseActionId } from './mouseActions';
import { pressVirtualMouseAction, toggleVirtualMouseModifier } from './virtualMouseShortcut';

it.each<[string, string, MouseActionId, string]>([
  ['an action in place of a key', 'CTRL+A', 'wheel-press', 'CTRL+MOUSEMIDDLE'],
  ['another action', 'SHIFT+MOUSELEFT', 'left-x2', 'SHIFT+MOUSELEFTX2'],
  ['the same action again', 'CTRL+MOUSELEFT', 'left', 'CTRL'],
  ['the only action again', 'MOUSERIGHT', 'right', ''],
])('presses %s', (_, shortcut, id, result) => {
  expect(pressVirtualMouseAction(shortcut, id)).toBe(result);
});

// In the first row the A is dropped, as it is no action of the mouse; in the last, CTRL joins
// behind SHIFT but before the action.
it.each([
  ['CTRL+A', 'SHIFT', 'CTRL+SHIFT'],
  ['CTRL+MOUSEMIDDLE', 'CTRL', 'MOUSEMIDDLE'],
  ['SHIFT+MOUSEMIDDLE', 'CTRL', 'SHIFT+CTRL+MOUSEMIDDLE'],
])('switches a modifier of "%s": %s', (shortcut, token, result) => {
  expect(toggleVirtualMouseModifier(shortcut, token)).toBe(result);
});
