import { afterAll, expect, test, vi } from 'vitest';
import { isGapDue } from './frameGaps';

vi.useFakeTimers({ toFake: ['setTimeout'] });
let now = 10_000;
let frameStart = now;
vi.spyOn(performance, 'now').mockImplementation(() => now);
vi.stubGlobal('document', {
  timeline: {
    get currentTime() {
      return frameStart;
    },
  },
});
afterAll(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
});

const FRAME_MS = 1000 / 60;

/** Something changes in each frame, and its picture takes that many milliseconds. */
function draw(pictures: readonly number[], delay = 0): string {
  return pictures
    .map(ms => {
      frameStart = now;
      now += delay;
      const isGap = isGapDue();
      now += ms;
      vi.runAllTimers();
      now = Math.max(now, frameStart + FRAME_MS);
      return isGap ? '_' : '#';
    })
    .join('');
}

const quick = Array(8).fill(5);
test.each([
  ['after a late picture, once others are quick', [5, 20, ...quick], '####_#####'],
  ['not while all pictures take too long', Array(150).fill(15), '#'.repeat(150)],
  [
    'now and then, since not all that is late is seen',
    Array(130).fill(5),
    `${'#'.repeat(120)}_#########`,
  ],
])('a frame is left out: %s', (_, pictures, frames) => {
  now += 1000;
  expect(draw(pictures)).toBe(frames);
});

test('a quick picture is late when its frame began late', () => {
  now += 1000;
  draw([5, 5]);
  expect(draw([5], 8) + draw(quick)).toBe('###_#####');
});

test('a pause is as good as a frame that is left out', () => {
  now += 1000;
  draw([5, 20, 5]);
  now += 50;
  expect(draw(quick)).toBe('########');
});

test('a frame that follows too soon after a pause is left out', () => {
  now += 1000;
  expect(isGapDue()).toBe(false);
  now += 4;
  expect(draw(quick)).toBe('_#######');
});
