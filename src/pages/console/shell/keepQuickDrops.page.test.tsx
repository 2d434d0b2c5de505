/*
 * Plays drags that the browser ends without a drop, and checks whether keepQuickDrops makes up for
 * it. What the main process knows of the last press is stubbed, so each case chooses where the
 * hand let go, where the page last heard of the drag, and where the pointer is at the end.
 */
import '../../kit/kit.css';
import {
  draggable,
  dropTargetForElements,
} from '@atlaskit/pragmatic-drag-and-drop/element/adapter';
import { expect, it, onTestFinished, vi } from 'vitest';
import type { Point } from '../../../common/geometry';
import type { LastPress } from '../../../common/lastPress';
import { elementDrag } from '../../testing/elementDrag';
import { render } from '../../testing/render';
import { keepQuickDrops } from './keepQuickDrops';

/**
 * Item and target are squares of 100 px side by side, so x = 150 is the middle of the target and
 * 250 lies beyond it.
 */
const onItem = { x: 50, y: 50 };
const onTarget = { x: 150, y: 50 };
const besideIt = { x: 250, y: 50 };

it.each<[string, Partial<LastPress>, Point, Point, number]>([
  ['was released over a target: it is dropped there', { end: onTarget }, onTarget, onTarget, 1],
  ['was released before the pointer went on: so, too', { end: onTarget }, onTarget, besideIt, 1],
  ['was released beside all targets', { end: besideIt }, besideIt, onTarget, 0],
  ['was released over another window', { end: onTarget }, besideIt, onTarget, 0],
  ['was cancelled', { end: 'cancelled' }, onTarget, onTarget, 0],
  ['is younger than what is known', { start: besideIt, end: onTarget }, onTarget, onTarget, 0],
])('a drag of which the browser tells no drop %s', async (_, press, lastHeard, now, drops) => {
  // The last press is known in screen coordinates, which keepQuickDrops turns back into those of
  // the page.
  const toScreen = ({ x, y }: Point) => ({ x: x + screenX, y: y + screenY });
  const { start = onItem, end = onItem } = press;
  const known = { start: toScreen(start), end: end === 'cancelled' ? end : toScreen(end) };
  vi.stubGlobal('api', { ipcSignal: { get: async () => known } });
  onTestFinished(() => void vi.unstubAllGlobals());
  onTestFinished(keepQuickDrops());
  const view = render(
    <div className="fixed top-0 left-0 flex">
      <b className="size-25" />
      <i className="size-25" />
    </div>,
  );
  await expect.poll(() => view.querySelector('i')).not.toBe(null);
  const [item, target] = ['b', 'i'].map(name => view.querySelector(name) as HTMLElement);
  const onDrop = vi.fn();
  const onEnd = vi.fn();
  onTestFinished(draggable({ element: item as HTMLElement, onDrop: onEnd }));
  onTestFinished(dropTargetForElements({ element: target as HTMLElement, onDrop }));

  await elementDrag.start(item as HTMLElement, onItem, lastHeard);
  await elementDrag.cancel(now);
  // The item hears of the end exactly once, with or without a drop. Waiting for it also keeps a
  // count of 0 from being checked too early.
  await expect.poll(() => onEnd).toHaveBeenCalledOnce();
  expect(onDrop).toHaveBeenCalledTimes(drops);
});
