/*
 * Tests the scroll indicator in a real page, with an area 200px high whose content is made taller
 * by each test. Real pointer input goes through the test pointer, and results that depend on
 * scroll events or observers are polled, because they arrive later.
 */
import '../../../kit/kit.css';
import { useRef } from 'react';
import { flushSync } from 'react-dom';
import { createRoot, type Root } from 'react-dom/client';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { createTestPointer } from '../../../testPointer';
import { WorkspaceScrollIndicator } from './WorkspaceScrollIndicator';

const mouse = createTestPointer();
const manualScrollStart = vi.fn();
let root: Root;

function Area() {
  const scroll = useRef<HTMLDivElement>(null);
  return (
    <div className="relative h-[200px] w-[100px]">
      <div ref={scroll} id="area" className="h-full overflow-hidden">
        <div id="content" className="h-[200px]" />
      </div>
      <WorkspaceScrollIndicator
        scrollRef={scroll}
        theme="dark"
        onManualScrollStart={manualScrollStart}
      />
    </div>
  );
}

const find = (selector: string) => document.querySelector(selector) as HTMLElement;
const track = () => find('[data-color-picker-scrollbar]');
const thumb = () => track().firstElementChild as HTMLElement;

async function growContent(height: number): Promise<void> {
  // The wait ends as soon as the track is visible. On a second growth it already is, so the test
  // has to poll the new thumb size itself.
  find('#content').style.height = `${height}px`;
  await expect.poll(() => track().hidden).toBe(false);
}

// flushSync puts the area on the page before the test looks for it.
beforeEach(() => {
  root = createRoot(document.body.appendChild(document.createElement('div')));
  flushSync(() => root.render(<Area />));
});
afterEach(() => {
  root.unmount();
  // The mock is shared by all tests, so calls left over would spoil the check for exactly one.
  manualScrollStart.mockClear();
});

// With 400px of content the thumb is 200 / 400 * 200 = 100px high. With 40,000px it would be 1px,
// so the minimum of 24px holds, and at the end its top is 200 - 24 = 176.
test('content that grows out of the area gets a thumb that is never too short to grasp', async () => {
  expect(track().hidden).toBe(true);
  await growContent(400);
  expect(thumb().offsetHeight).toBe(100);
  await growContent(40_000);
  await expect.poll(() => thumb().offsetHeight).toBe(24);
  find('#area').scrollTop = 39_800;
  await expect.poll(() => thumb().offsetTop).toBe(176);
});

test('the thumb shows while the area scrolls, and goes when the pointer is not on it', async () => {
  await growContent(400);
  await mouse.moveTo(300, 300);
  expect(thumb().style.opacity).not.toBe('1');
  find('#area').scrollTop = 10;
  await expect.poll(() => thumb().style.opacity).toBe('1');
  await expect.poll(() => thumb().style.opacity).toBe('0');
});

// The thumb is 50px high, which leaves 150px of free track for 600px of scrolling. Thus 75px of
// dragging scroll by 300px, and 75px more reach the end.
test('dragged along the free track it goes through all of the content', async () => {
  await growContent(800);
  await mouse.moveOnto(thumb());
  await mouse.press();
  await mouse.moveBy(0, 75);
  expect(find('#area').scrollTop).toBe(300);
  // The pointer may leave the track.
  await mouse.moveBy(60, 75);
  expect(find('#area').scrollTop).toBe(600);
  await mouse.release();
  await mouse.moveBy(0, -50);
  expect(find('#area').scrollTop).toBe(600);
  expect(manualScrollStart).toHaveBeenCalledOnce();
});

test('a press beside the thumb goes on by one view', async () => {
  await growContent(800);
  await mouse.moveOnto(track(), { x: 4, y: 190 });
  await mouse.press();
  await mouse.release();
  expect(find('#area').scrollTop).toBe(200);
  // The thumb must have moved from 0 to 50 first, or the press at 10 would grasp it instead of
  // landing above it.
  await expect.poll(() => thumb().offsetTop).toBe(50);
  await mouse.moveOnto(track(), { x: 4, y: 10 });
  await mouse.press();
  await mouse.release();
  expect(find('#area').scrollTop).toBe(0);
});
