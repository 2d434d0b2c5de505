import '../kit.css';
import { useRef } from 'react';
import { createRoot, type Root } from 'react-dom/client';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { elementDrag } from '../../testing/elementDrag';
import { DndSnapSwapBoard } from './DndSnapSwapBoard';
import { DndSnapSwapItem } from './DndSnapSwapItem';
import { useDndDraggable } from './useDndDraggable';

const swap = vi.fn();
let root: Root;

async function mount(enabled: boolean): Promise<void> {
  root.render(
    <DndSnapSwapBoard
      scope="test"
      enabled={enabled}
      longPressDelay={50}
      onSwap={swap}
      className="fixed top-0 left-0 flex bg-white"
    >
      {['a', 'b', 'c'].map(id => (
        <DndSnapSwapItem key={id} id={id}>
          {({ isLongPressed }) => (
            <div id={id} className="size-25" data-pressed={isLongPressed}>
              <button type="button" className="h-full w-3" />
            </div>
          )}
        </DndSnapSwapItem>
      ))}
    </DndSnapSwapBoard>,
  );
  await expect.poll(() => document.getElementById('c')).not.toBe(null);
}

beforeEach(() => {
  root = createRoot(document.body.appendChild(document.createElement('div')));
});
afterEach(() => {
  root.unmount();
  document.body.replaceChildren();
  vi.clearAllMocks();
});

/** Takes hold of an item in its middle, unless told otherwise. */
async function drag(id: string, toX: number, fromX = slots[id] ?? 0): Promise<void> {
  const item = document.getElementById(id)?.closest('[draggable]') ?? document.body;
  await elementDrag.start(item, at(fromX), at(toX));
}
const at = (x: number) => ({ x, y: 50 });
const slots: Record<string, number> = { a: 50, b: 150, c: 250 };
const drop = (x: number) => elementDrag.drop(at(x));
const cancel = (x: number) => elementDrag.cancel(at(x));
const contentOf = (id: string) => document.getElementById(id)?.getBoundingClientRect().x ?? 0;

it('swaps an item with the one that it covers, after both have found their places', async () => {
  await mount(true);
  await drag('a', 145);
  await expect.poll(() => contentOf('b')).toBeCloseTo(0, 0);
  expect(contentOf('a')).toBeCloseTo(95, 0);
  await drop(145);
  await expect.poll(() => swap).toHaveBeenCalledWith('a', 'b');
  expect(swap).toHaveBeenCalledOnce();
});

it('swaps also when the pointer, at the edge of its item, is beside the board', async () => {
  await mount(true);
  await drag('b', 306, 198);
  await drop(306);
  await expect.poll(() => swap).toHaveBeenCalledWith('b', 'c');
});

it('swaps with the item that is covered at the release, and not in the frame before', async () => {
  await mount(true);
  await drag('a', 60);
  await drop(145);
  await expect.poll(() => swap).toHaveBeenCalledWith('a', 'b');
  await drag('a', 145);
  await drop(60);
  await expect.poll(() => contentOf('a')).toBeCloseTo(0, 0);
  expect(swap).toHaveBeenCalledOnce();
});

it.each([
  ['covers nothing well enough', 135, drop],
  ['is cancelled', 145, cancel],
])('changes nothing when a drag %s', async (_, x, end) => {
  await mount(true);
  await drag('a', x);
  await end(x);
  await expect.poll(() => contentOf('a')).toBeCloseTo(0, 0);
  await new Promise(resolve => setTimeout(resolve, 250));
  expect(swap).not.toHaveBeenCalled();
});

it('swaps at once when the next drag does not wait for the flight', async () => {
  await mount(true);
  await drag('a', 145);
  await drop(145);
  await drag('c', 60);
  expect(swap).toHaveBeenCalledWith('a', 'b');
  await drop(60);
  await expect.poll(() => swap).toHaveBeenCalledWith('c', 'a');
  expect(swap).toHaveBeenCalledTimes(2);
});

it('has swapped before a click does anything, so that nobody saves the order of before', async () => {
  await mount(true);
  await drag('a', 145);
  await drop(145);
  document.body.click();
  expect(swap).toHaveBeenCalledWith('a', 'b');
  document.body.click();
  expect(swap).toHaveBeenCalledOnce();
});

it('leaves items where they are while it is off, and when a control in them is pressed', async () => {
  await mount(true);
  await drag('a', 145, 5);
  expect(contentOf('a')).toBeCloseTo(0, 0);
  await mount(false);
  await expect.poll(() => document.querySelector('[draggable]')).toBe(null);
});

it('shows that an item is held, until the pointer leaves it', async () => {
  await mount(true);
  const item = document.getElementById('a') as HTMLElement;
  const tellPointer = (type: string) =>
    item.dispatchEvent(new PointerEvent(type, { bubbles: true, button: 0 }));
  tellPointer('pointerdown');
  await expect.poll(() => item.dataset.pressed).toBe('true');
  tellPointer('pointerup');
  await expect.poll(() => item.dataset.pressed).toBe('false');
});

function Row({ hasHandle }: { hasHandle: boolean }) {
  const elementRef = useRef<HTMLDivElement>(null);
  const dragHandleRef = useRef<HTMLElement>(null);
  useDndDraggable({ elementRef, dragHandleRef });
  return (
    <div ref={elementRef} id="row">
      {hasHandle && <b ref={dragHandleRef} />}
    </div>
  );
}

it('can drag an element only while its handle is there', async () => {
  const row = () => document.getElementById('row');
  for (const hasHandle of [false, true, false]) {
    root.render(<Row hasHandle={hasHandle} />);
    await expect.poll(() => row()?.querySelector('b') != null).toBe(hasHandle);
    await expect.poll(() => row()?.draggable).toBe(hasHandle);
  }
});
