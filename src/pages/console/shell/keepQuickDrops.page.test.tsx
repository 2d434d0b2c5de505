import '../../kit/kit.css';
import {
  draggable,
  dropTargetForElements,
} from '@atlaskit/pragmatic-drag-and-drop/element/adapter';
import { expect, it, onTestFinished, vi } from 'vitest';
import type { DragEnd } from '../../../common/dragEnd';
import type { Point } from '../../../common/geometry';
import { elementDrag } from '../../testing/elementDrag';
import { render } from '../../testing/render';
import { keepQuickDrops } from './keepQuickDrops';

const onTarget = { x: 150, y: 50 };
const besideIt = { x: 250, y: 50 };

it.each<[string, DragEnd, Point, Point, number]>([
  ['was released over a target: it is dropped there', 'released', onTarget, onTarget, 1],
  ['was released beside all targets', 'released', besideIt, besideIt, 0],
  ['was released over another window', 'released', besideIt, onTarget, 0],
  ['was cancelled', 'cancelled', onTarget, onTarget, 0],
])('a drag of which the browser tells no drop %s', async (_, end, lastHeard, point, drops) => {
  vi.stubGlobal('api', { ipcSignal: { get: async () => end } });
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

  await elementDrag.start(item as HTMLElement, { x: 50, y: 50 }, lastHeard);
  await elementDrag.cancel(point);
  await expect.poll(() => onEnd).toHaveBeenCalledOnce();
  expect(onDrop).toHaveBeenCalledTimes(drops);
});
