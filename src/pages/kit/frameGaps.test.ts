/*
 * Plays frames through isFrameLeftOut on a clock moved by hand and compares the answers as a
 * string: # for a drawn frame, _ for one left out. The helper asks, lets the picture take its
 * time, runs the timer that measures it and goes on to the next frame. The counters under test
 * outlive a test, so each test first lets 1000 ms pass, which counts as a pause and resets them.
 */
import { afterAll, describe, expect, test, vi } from 'vitest';
import { isFrameLeftOut } from './frameGaps';

vi.useFakeTimers({ toFake: ['setTimeout'] });
let now = 10_000;
const timeline = { currentTime: now };
const callbacks: ((start: number) => void)[] = [];
vi.spyOn(performance, 'now').mockImplementation(() => now);
vi.stubGlobal('document', { timeline });
vi.stubGlobal('requestAnimationFrame', (callback: () => void) => callbacks.push(callback));
afterAll(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
});

const FRAME_MS = 1000 / 60;

type Hand = Parameters<typeof isFrameLeftOut>[0];

/** Something changes in each frame, and its picture takes that many milliseconds. */
function draw(
  pictures: readonly number[],
  hands: readonly Hand[] = ['controller'],
  delay = 0,
  timeOfMouse = 0,
): string {
  return pictures
    .map(ms => {
      const frameStart = now;
      now += delay;
      // Both hands must agree within a frame: two different answers would be printed with "or"
      // between them and match no expected string.
      const answers = new Set<boolean>();
      // Moves of the mouse come first; until then, the frame before counts as the present one.
      if (hands.includes('mouse')) answers.add(isFrameLeftOut('mouse'));
      now += timeOfMouse;
      timeline.currentTime = frameStart;
      for (const callback of callbacks.splice(0)) callback(frameStart);
      if (hands.includes('controller')) answers.add(isFrameLeftOut('controller'));
      now += ms;
      vi.runAllTimers();
      now = Math.max(now, frameStart + FRAME_MS);
      return [...answers].map(isLeftOut => (isLeftOut ? '_' : '#')).join('or');
    })
    .join('');
}

const quick = Array(8).fill(5);
/**
 * In the first case the 20 ms picture is late and the next two are quick, so the fifth frame is
 * left out.
 */
const cases: [string, number[], string][] = [
  ['after a late picture, once others are quick', [5, 20, ...quick], '####_#####'],
  ['not while all pictures take too long', Array(150).fill(15), '#'.repeat(150)],
  [
    'now and then, since not all that is late is seen',
    Array(130).fill(5),
    `${'#'.repeat(120)}_#########`,
  ],
];
describe.each<Hand[][]>([[['controller']], [['mouse']], [['mouse', 'controller']]])(
  'with %s',
  hands => {
    test.each(cases)('a frame is left out: %s', (_, pictures, frames) => {
      now += 1000;
      expect(draw(pictures, hands)).toBe(frames);
    });

    // The picture takes 5 ms but starts 8 ms into its frame, and 13 is over the limit of 11.
    test('a quick picture is late when its frame began late', () => {
      now += 1000;
      draw([5, 5], hands);
      expect(draw([5], hands, 8) + draw(quick, hands)).toBe('###_#####');
    });
  },
);

test('mouse and controller leave out the same frame, also when a move takes long', () => {
  now += 1000;
  const pictures = [1, 12, ...Array(8).fill(1)];
  expect(draw(pictures, ['mouse', 'controller'], 0, 9)).toBe('####_#####');
});

test('a pause is as good as a frame that is left out', () => {
  now += 1000;
  draw([5, 20, 5]);
  now += 50;
  expect(draw(quick)).toBe('########');
});

test('a frame that follows too soon after a pause is left out', () => {
  now += 1000;
  timeline.currentTime = now;
  expect(isFrameLeftOut('controller')).toBe(false);
  // That is less than the 10 ms which must follow the end of a pause.
  now += 4;
  expect(draw(quick)).toBe('_#######');
});
