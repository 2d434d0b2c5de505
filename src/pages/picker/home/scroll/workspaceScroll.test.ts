/*
 * Drives the workspace scroll frame by frame without a browser, and checks the choice of route for
 * a turned key and the scroll position that reveals a drop gap. The scroller joins a plain
 * element, a target and a fake frame source that share one pending callback. A test adds distance
 * with scrollBy, then lets run carry out the frames and compares the distances covered. The two
 * tables below it call pure functions and need none of that state.
 */
import { describe, expect, test } from 'vitest';
import { getColorPickerScrollTopToRevealPlaceholder } from './revealDropPlaceholder';
import { getColorPickerWorkspaceMorvaneRoute } from './workspaceMorvaneRoute';
import {
  createWorkspaceScrollTarget,
  resetColorPickerWorkspaceScrollTarget,
  scrollColorPickerWorkspaceBy,
} from './workspaceScroll';

describe('a workspace that follows the controller', () => {
  /** Runs the frames one by one, 16 ms apart unless told otherwise. */
  function createScroller(scrollTop = 0) {
    // The content can scroll by 1000 - 400 = 600 px at most.
    const element = { scrollTop, scrollHeight: 1000, clientHeight: 400 };
    const target = createWorkspaceScrollTarget();
    let pending: FrameRequestCallback | undefined;
    let time = 1000;
    const frames = {
      requestAnimationFrame(callback: FrameRequestCallback) {
        pending = callback;
        // One constant id is enough, because the scroller never has more than one frame waiting;
        // it only must not be null.
        return 1;
      },
      cancelAnimationFrame() {
        pending = undefined;
      },
    };
    return {
      element,
      scrollBy: (delta: number) => scrollColorPickerWorkspaceBy(element, delta, target, frames),
      reset: () => resetColorPickerWorkspaceScrollTarget(target, frames),
      /** The distances that the frames cover until the scroll ends. */
      run(count = 100, interval = 16) {
        const distances: number[] = [];
        while (pending && distances.length < count) {
          const before = element.scrollTop;
          const frame = pending;
          // Emptied before the call, since the frame may ask for the next one, which clearing
          // afterwards would lose.
          pending = undefined;
          frame(time);
          time += interval;
          distances.push(Math.round((element.scrollTop - before) * 10) / 10);
        }
        return distances;
      },
    };
  }

  test('one step slows down towards its end', () => {
    const scroller = createScroller();
    scroller.scrollBy(20);
    // Each frame covers 0.7 of the rest: 14 of 20, 4.2 of 6, 1.26 of 1.8. The last 0.54 px is
    // under the arrival limit and is covered in one go.
    expect(scroller.run()).toEqual([14, 4.2, 1.3, 0.5]);
    expect(scroller.element.scrollTop).toBe(20);
  });

  test('many steps add up, at a limited speed also after a late frame', () => {
    const scroller = createScroller();
    for (let step = 0; step < 20; step += 1) scroller.scrollBy(20);
    // The first frame counts as 16 ms, so 16 * 3 = 48. The second comes 100 ms later but counts as
    // 32 ms, which gives 96.
    expect(scroller.run(1, 100)).toEqual([48]);
    expect(scroller.run(1)).toEqual([96]);
    scroller.run();
    expect(scroller.element.scrollTop).toBe(400);
  });

  test('ends where the content ends, also when that shrinks meanwhile', () => {
    const scroller = createScroller(590);
    scroller.scrollBy(200);
    // The target was cut to 600 when the step came; each frame cuts it again, now to 995 - 400 =
    // 595.
    scroller.element.scrollHeight = 995;
    scroller.run();
    expect(scroller.element.scrollTop).toBe(595);
  });

  test('stops at once when the user scrolls', () => {
    const scroller = createScroller();
    scroller.scrollBy(200);
    scroller.run(1);
    scroller.reset();
    expect(scroller.run()).toEqual([]);
    expect(scroller.element.scrollTop).toBe(48);
  });
});

test.each([
  [{ pos: 3 }, {}, true, 'pass'],
  [{ pos: 3 }, { scrollKeyIndex: 3 }, true, 'scroll'],
  [{ pos: 3 }, { scrollKeyIndex: 3 }, false, 'ignore'],
  [{ pos: 5 }, { scrollKeyIndex: 3 }, true, 'pass'],
  [{ pos: 3, rotate: false }, { scrollKeyIndex: 3 }, true, 'pass'],
  [{ pos: 3 }, { scrollKeyIndex: 3, sliderKeyIndex: 5 }, false, 'ignore'],
  [{ pos: 5 }, { scrollKeyIndex: 3, sliderKeyIndex: 5 }, false, 'adjust'],
  [{ pos: 1 }, { scrollKeyIndex: 3, sliderKeyIndex: 5 }, true, 'ignore'],
  [{ pos: 3 }, { scrollKeyIndex: 3, sliderKeyIndex: 3 }, false, 'adjust'],
])('a turn %o with the keys %o (needs to scroll: %s) goes to "%s"', (turn, keys, needed, route) => {
  expect(getColorPickerWorkspaceMorvaneRoute({ rotate: true, ...turn }, keys, () => needed)).toBe(
    route,
  );
});

test.each([
  ['grows below the view', { placeholderTop: 380, placeholderBottom: 420 }, 0, 60],
  ['lies above it', { placeholderTop: 70, placeholderBottom: 150 }, 10, 0],
  ['is in view', { placeholderTop: 200, placeholderBottom: 280 }, 10, 10],
])('a gap that %s', (_where, placeholder, currentScrollTop, expected) => {
  // The gap is measured at its full 80 px, not at its present 40: 380 + 80 ends 60 px below the
  // view's 400.
  const view = { viewportTop: 100, viewportBottom: 400, targetPlaceholderHeight: 80 };
  expect(
    getColorPickerScrollTopToRevealPlaceholder({ ...view, ...placeholder, currentScrollTop }),
  ).toBe(expected);
});
