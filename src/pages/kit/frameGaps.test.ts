import { afterAll, expect, test, vi } from 'vitest';
import { isGapDue } from './frameGaps';

vi.useFakeTimers({ toFake: ['setTimeout'] });
let now = 10_000;
vi.spyOn(performance, 'now').mockImplementation(() => now);
afterAll(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

/** Something changes in each frame, and its picture takes that many milliseconds. */
function draw(pictures: readonly number[]): string {
  return pictures
    .map(ms => {
      const isGap = isGapDue();
      const frameEnd = now + 1000 / 60;
      now += ms;
      vi.runAllTimers();
      now = Math.max(now, frameEnd);
      return isGap ? '_' : '#';
    })
    .join('');
}

const quick = Array(8).fill(5);
test.each([
  ['after a late picture, once others are quick', [5, 20, ...quick], '####_#####'],
  ['not while all pictures take too long', Array(40).fill(15), '#'.repeat(40)],
  [
    'now and then, since not all that is late is seen',
    Array(30).fill(5),
    `${'#'.repeat(20)}_#########`,
  ],
])('a frame is left out: %s', (_, pictures, frames) => {
  now += 1000;
  expect(draw(pictures)).toBe(frames);
});

test('a pause is as good as a frame that is left out', () => {
  now += 1000;
  draw([5, 20, 5]);
  now += 50;
  expect(draw(quick)).toBe('########');
});
