/*
 * Tests when the guide comes and goes, where it stands, and how it reports a pen. For the timing,
 * `followGuide` drives a fake guide on fake timers, while two sources tell of the pointer: the
 * `mouseHover` signal announces changes, and the main process's answer, played by `isOverPicker`,
 * decides. Setting them apart plays a pointer that nobody announced, or a pen on the guide.
 */
import { testTransport } from '../../../../bridge/testTransport';
import '../../../kit/kit.css';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { render } from '../../../testing/render';
import { createTestPointer } from '../../../testPointer';
import { updateShowWheelGuide } from '../../state/window/pickerSettings';
import { mouseHover, windowMoving } from '../../state/window/windowState';
import { followGuide, GUIDE_HOVER_DELAY_MS } from './followGuide';
import { GuidePanel } from './GuidePanel';
import { findGuideRailSide, getGuidePanelPosition } from './guidePosition';

let isOverPicker = false;
let answerMs = 0;
testTransport.answer('ColorPickWindowGetMouseHover', async () => {
  // Taken before the delay, so a slow answer tells where the pointer was when asked, not where it
  // is now.
  const answer = isOverPicker;
  if (answerMs > 0) await new Promise(resolve => setTimeout(resolve, answerMs));
  return answer;
});

let isShown = false;
let stop: () => void;
const guide = {
  async show(isStillWanted: () => Promise<boolean>) {
    if (!(await isStillWanted())) return;
    isShown = true;
    // Never settles, since the end of `show` would mean that the guide has closed by itself. Here
    // only `hide` takes it away.
    await new Promise(() => {});
  },
  hide() {
    isShown = false;
  },
};

beforeEach(() => {
  // Only these two are faked, as they are what `followGuide` waits with.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  isOverPicker = false;
  answerMs = 0;
  mouseHover.value = false;
  windowMoving.value = false;
  // Everything is reset before `followGuide` starts, because its effect reads the signals at once.
  // One of the tests leaves the setting off.
  updateShowWheelGuide(true);
  stop = followGuide(guide);
});
afterEach(() => {
  stop();
  // Stopping has to take down a guide that is still shown, as some tests leave it.
  expect(isShown).toBe(false);
  vi.useRealTimers();
});

const hover = (isOver: boolean) => {
  isOverPicker = isOver;
  mouseHover.value = isOver;
};
/**
 * The async form also lets promises run between the timers, which the awaited hover answers need.
 */
const wait = (time: number) => vi.advanceTimersByTimeAsync(time);

test('the guide comes when the pointer rests on the picker, and goes with it', async () => {
  hover(true);
  // Leaving 1 ms early starts the delay over, and the look after it finds the pointer gone.
  await wait(GUIDE_HOVER_DELAY_MS - 1);
  hover(false);
  await wait(GUIDE_HOVER_DELAY_MS);
  expect(isShown).toBe(false);

  hover(true);
  await wait(GUIDE_HOVER_DELAY_MS);
  expect(isShown).toBe(true);
  hover(false);
  expect(isShown).toBe(true);
  await wait(GUIDE_HOVER_DELAY_MS);
  expect(isShown).toBe(false);
});

test('the guide comes for a pointer that returns before the answer that it was away', async () => {
  hover(true);
  hover(false);
  answerMs = 100;
  // The look at 200 ms asks while the pointer is away and hears so at 300. The return at 250 has
  // set another look for 450 by then, which the late "no" must not cancel.
  await wait(GUIDE_HOVER_DELAY_MS + 50);
  hover(true);
  await wait(2 * GUIDE_HOVER_DELAY_MS + 200);
  expect(isShown).toBe(true);
});

test('the guide goes also with a pointer that was never announced, but not between panel and guide', async () => {
  isOverPicker = true;
  await wait(GUIDE_HOVER_DELAY_MS);
  // Away for one poll only: the poll at 400 ms sets a look for 600, and that finds the pointer
  // back.
  isOverPicker = false;
  await wait(GUIDE_HOVER_DELAY_MS);
  isOverPicker = true;
  await wait(5 * GUIDE_HOVER_DELAY_MS);
  expect(isShown).toBe(true);
  isOverPicker = false;
  // One delay for the poll to notice, one for the look that follows, and one to spare.
  await wait(3 * GUIDE_HOVER_DELAY_MS);
  expect(isShown).toBe(false);
});

test('the guide stays while a pen is on it, and while the window moves', async () => {
  hover(true);
  await wait(GUIDE_HOVER_DELAY_MS);
  // The picker hears that the pointer has left, but the main process still counts it as over, so
  // the look changes nothing.
  mouseHover.value = false;
  await wait(GUIDE_HOVER_DELAY_MS);
  expect(isShown).toBe(true);

  windowMoving.value = true;
  // No look is set while the window moves, however long that takes; the end of the move sets one.
  hover(false);
  await wait(10 * GUIDE_HOVER_DELAY_MS);
  expect(isShown).toBe(true);
  windowMoving.value = false;
  await wait(GUIDE_HOVER_DELAY_MS);
  expect(isShown).toBe(false);
});

test('the guide goes at once when the wheel is understood', async () => {
  hover(true);
  await wait(GUIDE_HOVER_DELAY_MS);
  updateShowWheelGuide(false);
  // No waiting here: switching the setting off ends the guide within the same call.
  expect(isShown).toBe(false);
  hover(false);
  hover(true);
  await wait(GUIDE_HOVER_DELAY_MS);
  expect(isShown).toBe(false);
});

// The guide takes the side opposite the rail, 12 px off. A top that is missing or not a number
// becomes 16.
test.each([
  ['right', undefined, { side: 'left', offsetX: 12, offsetY: 16 }],
  ['left', 60, { side: 'right', offsetX: -12, offsetY: 60 }],
  ['left', Number.NaN, { side: 'right', offsetX: -12, offsetY: 16 }],
] as const)('the guide stands away from a tab rail at the %s', (side, top, position) => {
  expect(getGuidePanelPosition(side, top)).toMatchObject(position);
});

// The guide needs room on the side away from the tabs. At 100 there is too little on the left, at
// 208 enough. On the right, a picker at 1500 ends at 1812 and leaves 108, too little; at 1400 it
// leaves 208. Without room the other side is taken for the rail's.
test.each([
  ['right', 100, 'left'],
  ['right', 208, 'right'],
  ['left', 1500, 'right'],
  ['left', 1400, 'left'],
] as const)(
  'with tabs at the %s and the picker at %i, the guide keeps away from the %s',
  (side, x, found) => {
    expect(findGuideRailSide(side, { x, width: 312 }, { x: 0, width: 1920 })).toBe(found);
  },
);

test('a pen over the guide counts as over the picker, a mouse does not', async () => {
  vi.useRealTimers();
  testTransport.forgetSent();
  const panel = render(<GuidePanel onConfirm={() => {}} />);
  const reports = () => testTransport.sentOn('ColorPickWindowReportPointerHover').flat();
  const mouse = createTestPointer();
  await mouse.moveOnto(panel);
  await mouse.moveTo(600, 400);
  expect(reports()).toEqual([]);
  const pen = createTestPointer('pen');
  await pen.moveOnto(panel);
  // A move within the panel must not send a second true.
  await pen.moveBy(0, 110);
  await pen.moveTo(600, 400);
  await expect.poll(reports).toEqual([true, false]);
});
