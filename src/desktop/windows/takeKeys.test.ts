import { beforeEach, expect, it } from 'vitest';
import { mapWindowsNumericVk } from '../../main/input/keys/numericKeyTables';
import { createKeyTaker, isNumericKey } from './takeKeys';

const SPACE = 32;
const ENTER = 13;
const CONTROL = 0x11;
const PICKER = 7n;
const PAINTING = 8n;

let cursorIsOver: bigint;
let inFront: bigint;
let heldModifier: number;
let posted: [window: bigint, message: number, value: bigint][];
let take: (virtualKey: number, isDown: boolean) => boolean;

beforeEach(() => {
  cursorIsOver = PICKER;
  inFront = PAINTING;
  heldModifier = 0;
  posted = [];
  const takeKey = createKeyTaker({
    windowAtCursor: () => cursorIsOver,
    foregroundWindow: () => inFront,
    isKeyDown: key => key === heldModifier,
    post: (window, message, value) => posted.push([window, message, value]),
  });
  const windows = { spaceWindows: [PICKER], numericWindows: [PICKER] };
  take = (virtualKey, isDown) => takeKey(virtualKey, isDown, windows);
});

it('a key belongs to whoever got its first press, until it is released', () => {
  expect([take(SPACE, true), take(ENTER, true)]).toEqual([true, true]);
  cursorIsOver = PAINTING;
  expect([take(SPACE, true), take(ENTER, true)]).toEqual([true, true]);
  expect([take(SPACE, false), take(ENTER, false)]).toEqual([true, true]);
  expect(posted).toEqual([
    [PICKER, 0x8001, 1n],
    [PICKER, 0x8002, 13n],
    [PICKER, 0x8002, 13n],
    [PICKER, 0x8001, 0n],
  ]);

  expect(take(SPACE, true)).toBe(false);
  cursorIsOver = PICKER;
  expect([take(SPACE, true), take(SPACE, false)]).toEqual([false, false]);
  expect(take(SPACE, true)).toBe(true);
});

it.each([
  ['in a shortcut', () => (heldModifier = CONTROL)],
  ['for a picker that has the focus itself', () => (inFront = PICKER)],
])('keys are left alone %s', (_case, arrange) => {
  arrange();
  expect([take(SPACE, true), take(ENTER, true)]).toEqual([false, false]);
  expect(posted).toEqual([]);
});

it('takes exactly the keys that mean something in a number', () => {
  for (let key = 0; key < 256; key++) {
    expect(isNumericKey(key), String(key)).toBe(mapWindowsNumericVk(key) !== undefined);
  }
});
