/*
 * Drives the history strip with a real test pointer and checks which callbacks reach its host. The
 * colours live in a signal, so a test can change them while the strip is shown, as a host would.
 * Only the clock is faked, and a test moves it by hand to pass the delay during which the delete
 * item does nothing.
 */
import '../../../../bridge/testTransport';
import '../../../kit/kit.css';
import { signal } from '@preact/signals-react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { render } from '../../../testing/render';
import { createTestPointer } from '../../../testPointer';
import { History } from './History';

const onSelect = vi.fn();
const onRemove = vi.fn();
const mouse = createTestPointer();

beforeEach(() => {
  // Timers stay real, since the polling below would hang without them. A menu opened at this time
  // has openedAt 1000.
  vi.useFakeTimers({ toFake: ['Date'], now: 1000 });
});
afterEach(() => {
  vi.useRealTimers();
  vi.clearAllMocks();
});

const colors = signal<string[]>([]);

function Strip({ layoutMode }: { layoutMode: 'work' | 'edit' }) {
  return (
    <History
      size="small"
      colors={colors.value}
      selectedIndex={-1}
      {...{ layoutMode, onSelect, onRemove }}
    />
  );
}

function renderDots(layoutMode: 'work' | 'edit' = 'work'): HTMLElement[] {
  colors.value = ['#ff0000', '#00ff00', '#0000ff'];
  return [...render(<Strip layoutMode={layoutMode} />).children] as HTMLElement[];
}

const deleteItem = () => document.querySelector('[data-color-picker-history-dot-menu-delete]');

async function rightClick(dot: HTMLElement): Promise<void> {
  await mouse.moveOnto(dot);
  await mouse.press('right');
  await mouse.release('right');
}

test('ten places; a click applies a colour, but not an empty place', async () => {
  const dots = renderDots();
  expect(dots.length).toBe(10);
  // Three colours fill places 0 to 2, so place 3 is empty and only the second click counts.
  await mouse.click(dots[3] as HTMLElement);
  await mouse.click(dots[2] as HTMLElement);
  expect(onSelect.mock.calls).toEqual([[2]]);
});

test('in the edit layout nothing can be done', async () => {
  const [dot] = renderDots('edit') as [HTMLElement];
  await mouse.click(dot);
  await rightClick(dot);
  expect([onSelect.mock.calls.length, deleteItem()]).toEqual([0, null]);
});

test('a colour is deleted by its menu, once that has been there for a moment', async () => {
  const [, dot] = renderDots() as [HTMLElement, HTMLElement];
  await rightClick(dot);
  await expect.poll(deleteItem).not.toBeNull();
  await mouse.click(deleteItem() as Element);
  expect(onRemove).not.toHaveBeenCalled();
  // The first click came 0 ms after opening and was ignored; 1200 - 1000 = 200 is no longer below
  // the limit of 200.
  vi.setSystemTime(1200);
  // Meanwhile another colour was used.
  colors.value = ['#ffffff', ...colors.value];
  // The menu remembers the hex, not the place: the new colour pushed green from place 1 to 2, so 2
  // is reported.
  await mouse.click(deleteItem() as Element);
  expect(onRemove.mock.calls).toEqual([[2]]);
  await expect.poll(deleteItem).toBeNull();
});

test('a second press of either button only closes the menu', async () => {
  const [first, second] = renderDots() as [HTMLElement, HTMLElement];
  for (const closeMenu of [() => rightClick(first), () => mouse.click(second)]) {
    await rightClick(first);
    await expect.poll(deleteItem).not.toBeNull();
    await closeMenu();
    await expect.poll(deleteItem).toBeNull();
  }
  expect(onSelect).not.toHaveBeenCalled();
  await mouse.click(second);
  expect(onSelect.mock.calls).toEqual([[1]]);
});

test('a colour that was dragged out is not applied as well', async () => {
  const [dot] = renderDots() as [HTMLElement];
  await mouse.moveOnto(dot);
  await mouse.press();
  // Going back ends the drag over the same dot, where a release could otherwise count as a click.
  await mouse.moveBy(0, 7);
  await mouse.moveBy(0, -7);
  await mouse.release();
  expect(onSelect).not.toHaveBeenCalled();
});
