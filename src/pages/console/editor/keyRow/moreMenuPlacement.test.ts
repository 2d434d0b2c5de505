import { expect, it } from 'vitest';
import { placeMoreMenuAtPointer, placeMoreMenuBesideRow } from './moreMenuPlacement';

const view = { width: 1440, height: 900 };
const menu = { width: 200, height: 240 };
const row = { left: 300, top: 200, right: 590, bottom: 236 };
const button = { left: 640, top: 206, right: 664, bottom: 230 };
const moveDown = <T extends typeof row>(box: T, by: number) => ({
  ...box,
  top: box.top + by,
  bottom: box.bottom + by,
});

it.each([
  { where: 'an upper row of a card', cardRowIndex: 1, down: 500, align: 'start', offset: -6 },
  { where: 'a lower row of a card', cardRowIndex: 2, down: 0, align: 'end', offset: -6 },
  { where: 'a row in the upper half of the window', down: 0, align: 'start', offset: -6 },
  { where: 'a row in the lower half of the window', down: 300, align: 'end', offset: -6 },
])('lines the menu up with $where', ({ cardRowIndex, down, align, offset }) => {
  const boxes = { button: moveDown(button, down), row: moveDown(row, down), menu, view };
  expect(placeMoreMenuBesideRow({ ...boxes, cardRowIndex })).toMatchObject({
    align,
    alignOffset: offset,
    // 16 px beside the row
    sideOffset: 590 + 16 - 664,
  });
});

/** Where the menu's top left corner comes to stand. */
const atPointer = (x: number, y: number, size = menu, window = view) => {
  const place = placeMoreMenuAtPointer({ pointer: { x, y }, button, menu: size, view: window });
  return [button.right + place.sideOffset, button.top + place.alignOffset];
};

it.each([
  ['right of the pointer', atPointer(400, 300), [408, 300]],
  ['left of it at the right edge', atPointer(1300, 300), [1092, 300]],
  ['higher at the bottom', atPointer(400, 880), [408, 900 - 24 - 240]],
  [
    'as if 240 px wide before it is measured',
    atPointer(1200, 300, { width: 0, height: 0 }),
    [952, 300],
  ],
  [
    'at the left edge of a window too narrow for it',
    atPointer(200, 300, menu, { width: 240, height: 900 }),
    [24, 300],
  ],
])('opens the menu %s', (_, place, expected) => expect(place).toEqual(expected));
