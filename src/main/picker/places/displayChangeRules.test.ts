import { expect, test } from 'vitest';
import { resolveDisplayRemovedResidentPosition } from './displayChangeRules';

const remembered = { x: 10, y: 20 };
const elsewhere = { x: 500, y: 20 };

test.each<[string, Partial<Parameters<typeof resolveDisplayRemovedResidentPosition>[0]>, boolean]>([
  ['pushed away by the window system', {}, true],
  ['put there by the user', { committedPosition: elsewhere }, false],
  [
    'put there by the user, and out of sight',
    { committedPosition: elsewhere, currentVisible: false },
    true,
  ],
  [
    'put there by the user, during a correction',
    { committedPosition: elsewhere, correctingDisplayMove: true },
    true,
  ],
  ['right already', { currentPosition: remembered }, false],
  [
    'right already, during a correction',
    { currentPosition: remembered, correctingDisplayMove: true },
    true,
  ],
  ['the remembered place is out of sight', { rememberedVisible: false }, false],
  ['no remembered place', { rememberedPosition: undefined }, false],
  ['the user holds it', { userDragActive: true, correctingDisplayMove: true }, false],
  ['a temporary window', { isResidentWindow: false }, false],
])('after a display change, a window %s', (_, window, isPutBack) => {
  const position = resolveDisplayRemovedResidentPosition({
    isResidentWindow: true,
    rememberedPosition: remembered,
    currentPosition: elsewhere,
    committedPosition: remembered,
    currentVisible: true,
    rememberedVisible: true,
    userDragActive: false,
    correctingDisplayMove: false,
    ...window,
  });
  expect(position).toEqual(isPutBack ? remembered : undefined);
});
