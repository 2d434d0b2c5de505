/*
 * Checks the keyboard's pure functions without a page: how a key changes a draft, which physical
 * keys count, and where the keyboard stands. Drafts are written as text with marks for caret and
 * selection, which `readField` turns into the values the functions take and return. The position
 * cases each change a few values of one common set of surroundings.
 */
import { expect, it } from 'vitest';
import { applyNumberKeyboardKeyToDraft } from './applyNumberKeyboardKeyToDraft';
import { getNumberKeyboardKeyFromKeyboardEvent } from './numberKeyboardKeys';
import {
  getNumberKeyboardPortalPosition,
  type NumberKeyboardSurroundings,
} from './numberKeyboardPosition';

/** "1|2" has its caret between the digits, "[12]" is selected. */
function readField(field: string) {
  // With "1[23]4" the selection starts at 1. The closing bracket is at 4, less one for the opening
  // bracket that is removed, which gives an end of 3. Without any mark the start would be -1.
  const start = field.search(/[[|]/);
  const end = field.includes(']') ? field.indexOf(']') - 1 : start;
  return { draft: field.replace(/[[\]|]/g, ''), selection: { start, end } };
}

it.each([
  ['12|', '3', '123|'],
  ['1|2', '3', '13|2'],
  ['[12]', '5', '5|'],
  ['1.2|', '.', '1.2.|'],
  ['5|', '-', '5-|'],
  ['|12', 'BS', '|12'],
  ['12|', 'BS', '1|'],
  ['1[23]4', 'BS', '1|4'],
])('%s and the key %s make %s', (before, key, after) => {
  const { draft, selection } = readField(before);
  // A selection may run from right to left, so each case is also tried with its ends swapped and
  // must give the same result.
  const backwards = { start: selection.end, end: selection.start };
  expect(applyNumberKeyboardKeyToDraft(draft, selection, key)).toEqual(readField(after));
  expect(applyNumberKeyboardKeyToDraft(draft, backwards, key)).toEqual(readField(after));
});

it('takes a selection that reaches past the text, and changes nothing for commands', () => {
  // The range from -1 to 9 is cut to 0 to 2, so the whole text is replaced.
  expect(applyNumberKeyboardKeyToDraft('12', { start: -1, end: 9 }, '5')?.draft).toBe('5');
  for (const key of ['Close', 'Esc', 'Enter']) {
    expect(applyNumberKeyboardKeyToDraft('12', { start: 2, end: 2 }, key)).toBeUndefined();
  }
});

it.each([
  ['7', {}, '7'],
  ['7', { ctrlKey: true }, undefined],
  ['-', {}, '-'],
  ['Subtract', {}, '-'],
  ['Backspace', {}, 'BS'],
  ['Escape', {}, 'Esc'],
  ['F7', {}, undefined],
  ['a', {}, undefined],
])('understands the physical key %s with %j as %s', (key, modifiers, value) => {
  // The modifiers are spread last and override the defaults, which makes Ctrl+7 a shortcut rather
  // than a digit.
  const event = { key, ctrlKey: false, altKey: false, metaKey: false, ...modifiers };
  expect(getNumberKeyboardKeyFromKeyboardEvent(event)).toBe(value);
});

/**
 * The insets leave an area of 248 by 468 that starts at 416, 146 on the screen. That leaves 336 on
 * the right, 416 on the left, 216 below and 116 above, and a side needs 178 + 4 = 182.
 */
const surroundings: NumberKeyboardSurroundings = {
  anchorRect: { left: 200, top: 300, width: 40, height: 20 },
  availableScreen: { x: 0, y: 30, width: 1000, height: 800 },
  panelLayout: 'left-first',
  parentScreenPosition: { x: 400, y: 130 },
  viewport: { width: 280, height: 500 },
  visibleAreaInsets: { top: 16, right: 16, bottom: 16, left: 16 },
};
/**
 * The field's middle is at 310, and half the keyboard's height is 89, so the band starts at 221
 * unless the area's edges push it.
 */
const band = (top: number) => ({ left: 16, top, width: 248, height: 178 });

// Limits are met exactly: a field at 460 would put the band at 381, but 16 + 468 - 178 = 306 is
// the lowest start. A page at 1000 - 182 - 264 leaves just 182 on the right, and one pixel less
// moves the keyboard to the left. In the last case NaN counts as 0, and 999 is cut to the page's
// width of 280, which leaves a width of 0.
it.each<[string, Partial<NumberKeyboardSurroundings>, object]>([
  [
    'on the right, level with the field',
    {},
    { side: 'right', offsetX: 4, anchorClientRect: band(221) },
  ],
  [
    'not above the panel',
    { anchorRect: { left: 0, top: 20, width: 40, height: 20 } },
    { side: 'right', anchorClientRect: band(16) },
  ],
  [
    'not below the panel',
    { anchorRect: { left: 0, top: 460, width: 40, height: 20 } },
    { side: 'right', anchorClientRect: band(306) },
  ],
  [
    'at the top of a panel that is lower than itself',
    { viewport: { width: 280, height: 100 } },
    { side: 'right', anchorClientRect: band(16) },
  ],
  [
    'on the right as long as there is just enough room',
    { parentScreenPosition: { x: 1000 - 182 - 264, y: 130 }, panelLayout: 'bottom-first' },
    { side: 'right' },
  ],
  [
    'else on the left',
    { parentScreenPosition: { x: 1000 - 181 - 264, y: 130 } },
    { side: 'left', offsetX: -4, anchorClientRect: band(221) },
  ],
  [
    'or below, where that is preferred',
    { parentScreenPosition: { x: 700, y: 130 }, panelLayout: 'bottom-first' },
    { side: 'bottom', align: 'end', offsetY: 4 },
  ],
  [
    'above, when a wide panel stands at the bottom',
    { viewport: { width: 1000, height: 500 }, parentScreenPosition: { x: 0, y: 320 } },
    { side: 'top', align: 'end', offsetY: -4 },
  ],
  [
    'in the corner of the screen when there is no room at all',
    { viewport: { width: 1000, height: 800 }, parentScreenPosition: { x: 0, y: 30 } },
    { referenceWindow: 'screen', alignX: 'end', alignY: 'end', offsetX: -4, offsetY: -4 },
  ],
  [
    'beside the whole page without sound insets',
    { visibleAreaInsets: { top: Number.NaN, left: 999 } },
    { anchorClientRect: { left: 280, top: 221, width: 0, height: 178 } },
  ],
])('stands %s', (_, differences, expected) => {
  // Only the properties named in a case are compared, so each case lists just what it is about.
  expect(getNumberKeyboardPortalPosition({ ...surroundings, ...differences })).toMatchObject(
    expected,
  );
});
