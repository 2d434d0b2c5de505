import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { testTransport } from '../../../../bridge/testTransport';
import type { ColorPickPointerDevice } from '../../../../common/picker/windowRecords';
import { setPointerDragActive } from '../../pointer/pointerDragFlag';
import { windowMoving } from '../../state/window/windowState';
import { createMousePassThrough } from './mousePassThrough';

/** A panel from (16, 16) to (116, 216), with the window's margin around it. */
const panel = document.createElement('div');
panel.style.cssText = 'position:fixed;left:16px;top:16px;width:100px;height:200px';

let time = Date.now();
let cursor: { x: number; y: number; device: ColorPickPointerDevice } | null = null;
let stop = () => {};

/** What the main process was told last. */
const letsThrough = () => testTransport.sentOn('ColorPickWindowSetIgnoreMouseEvents').at(-1)?.[0];
const moveTo = (clientX: number, clientY: number, pointerType = 'mouse') => {
  const point = { bubbles: true, clientX, clientY };
  window.dispatchEvent(new PointerEvent('pointermove', { ...point, pointerType }));
};

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['Date', 'setTimeout', 'clearTimeout'] });
  // A pen of the test before is forgotten.
  time += 60_000;
  vi.setSystemTime(time);
  document.body.append(panel);
  cursor = null;
  testTransport.answer('ColorPickWindowGetCursorClientPoint', () => cursor);
  const passThrough = createMousePassThrough({
    platform: 'win32',
    readSolidElements: () => [panel, null],
    onWindowDidShow: () => {},
  });
  stop = passThrough.start();
});

afterEach(() => {
  stop();
  windowMoving.value = false;
  setPointerDragActive(false);
  panel.remove();
  testTransport.forgetSent();
  vi.useRealTimers();
});

test('clicks beside the panel go through the window, those on it and on its very edge do not', () => {
  moveTo(60, 60);
  expect(letsThrough()).toBe(false);
  expect(testTransport.sentOn('ColorPickWindowReportSolidClientRects')).toEqual([
    [[{ x: 16, y: 16, width: 100, height: 200 }], innerHeight],
  ]);
  moveTo(5, 60);
  expect(letsThrough()).toBe(true);
  const messages = testTransport.sentOn('ColorPickWindowSetIgnoreMouseEvents');
  expect(messages.at(-1)).toEqual([true, { forward: true }]);
  moveTo(7, 60);
  expect(testTransport.sentOn('ColorPickWindowSetIgnoreMouseEvents')).toEqual(messages);
  moveTo(116, 216);
  expect(letsThrough()).toBe(false);
});

test('a window that was just shown takes the mouse until the cursor is asked for', async () => {
  moveTo(5, 60);
  testTransport.emit('ColorPickWindowDidShow');
  expect(letsThrough()).toBe(false);
  // The new layout has not been measured.
  moveTo(5, 60);
  expect(letsThrough()).toBe(false);
  await new Promise(requestAnimationFrame);
  await new Promise(requestAnimationFrame);
  cursor = { x: 5, y: 60, device: 'mouse' };
  await vi.advanceTimersByTimeAsync(400);
  expect(letsThrough()).toBe(true);
});

test('a panel that grows under a resting cursor takes the mouse', async () => {
  cursor = { x: 60, y: 230, device: 'mouse' };
  moveTo(cursor.x, cursor.y);
  expect(letsThrough()).toBe(true);
  panel.style.height = '240px';
  await expect.poll(letsThrough).toBe(false);

  // Word from before that is still on its way.
  testTransport.emit('ColorPickMouseHoverChanged', false);
  expect(letsThrough()).toBe(true);
  await expect.poll(letsThrough).toBe(false);
  panel.style.height = '200px';
});

describe('the window keeps the mouse', () => {
  test.each<[string, () => void, () => void]>([
    [
      'during a drag on the page',
      () => setPointerDragActive(true),
      () => setPointerDragActive(false),
    ],
    [
      'while it is moved',
      () => {
        windowMoving.value = true;
      },
      () => {
        windowMoving.value = false;
      },
    ],
    ['while a pen is used', () => moveTo(60, 60, 'pen'), () => vi.advanceTimersByTime(2001)],
    [
      'while the main process knows of a pen',
      () => testTransport.emit('ColorPickPenActivityChanged', true),
      () => vi.advanceTimersByTime(4001),
    ],
  ])('%s', (_when, begin, end) => {
    moveTo(60, 60);
    begin();
    moveTo(5, 60);
    testTransport.emit('ColorPickMouseHoverChanged', false);
    expect(letsThrough()).toBe(false);
    end();
    moveTo(6, 60);
    expect(letsThrough()).toBe(true);
  });
});

test('only the newest word of the cursor counts', async () => {
  const answers: ((at: typeof cursor) => void)[] = [];
  testTransport.answer(
    'ColorPickWindowGetCursorClientPoint',
    () => new Promise(resolve => answers.push(resolve)),
  );
  for (const isMoving of [true, false, true, false]) windowMoving.value = isMoving;
  expect(answers).toHaveLength(2);
  answers[1]?.({ x: 60, y: 60, device: 'mouse' });
  answers[0]?.(null);
  await vi.advanceTimersByTimeAsync(0);
  expect(letsThrough()).toBe(false);
});
