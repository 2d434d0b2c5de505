/*
 * Drives the drag hooks on a real page with test pointers and compares the order in which their
 * callbacks run. The small components below write to one shared `log`, and `read` empties it, so
 * an assertion sees what happened since the last read. `Page` is rendered before each test; a test
 * that needs another tree unmounts `root` first and renders its own.
 */
import { type ReactNode, useRef } from 'react';
import { flushSync } from 'react-dom';
import { createRoot, type Root } from 'react-dom/client';
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { createTestPointer } from '../../testPointer';
import { isPointerDragActive } from '../pointer/pointerDragFlag';
import { cancelActiveDrag } from './startPointerDrag';
import { useColorChipDrag } from './useColorChipDrag';
import { usePointerDraggable } from './usePointerDraggable';
import { usePointerDragMonitor } from './usePointerDragMonitor';
import { usePointerDroppable } from './usePointerDroppable';
import { useSuppressClickAfterDrag } from './useSuppressClickAfterDrag';

const log: string[] = [];
const read = () => log.splice(0);
let root: Root;

function Thing({ name, history, tapped }: { name: string; history?: boolean; tapped?: boolean }) {
  const { setNodeRef, listeners, isDragging } = usePointerDraggable({ data: name });
  const isClickSuppressed = useSuppressClickAfterDrag(isDragging);
  return (
    <button
      type="button"
      id={name}
      ref={setNodeRef}
      {...listeners}
      data-color-picker-history-dot={history || undefined}
      data-color-picker-swatch-card-dot={tapped || undefined}
      onClick={() => isClickSuppressed() || log.push(`${name} clicked`)}
    >
      {isDragging ? 'dragged' : name}
    </button>
  );
}

function Place({
  name,
  refuses,
  children,
}: {
  name: string;
  refuses?: string;
  children?: ReactNode;
}) {
  const { setNodeRef } = usePointerDroppable({
    // `Thing` passes its name as the drag data, so a place refuses a thing by name.
    canDrop: ({ source }) => source.data !== refuses,
    onDragEnter: () => log.push(`enter ${name}`),
    onDragMove: () => log.push(`over ${name}`),
    onDragLeave: () => log.push(`leave ${name}`),
    onDrop: ({ source }) => log.push(`${source.data} onto ${name}`),
  });
  return (
    <div id={name} ref={setNodeRef} style={{ padding: 20, width: 200 }}>
      {children}
    </div>
  );
}

function Monitor({ throws }: { throws?: boolean }) {
  // Moves are not logged here, so "over" entries come from places alone.
  usePointerDragMonitor({
    onDragStart: () => {
      // Throws before the push, so a broken monitor leaves no "start" but still logs its "end".
      if (throws) throw new Error('broken');
      log.push('start');
    },
    onDragEnd: () => log.push('end'),
    onDragCancel: () => log.push('cancel'),
  });
  return null;
}

/** Leaves its card while it is dragged. */
function Dot() {
  const shape = useRef<HTMLButtonElement>(null);
  const { setNodeRef, listeners, isDragging } = useColorChipDrag({
    chip: { sourceKind: 'swatch-card', hex: '#ff8800', cardIndex: 0, colorIndex: 2 },
    chipSize: 20,
    morphFrom: shape,
  });
  // The pressed element goes away in mid-drag. The drag goes on because its listeners are on the
  // window and its own callbacks are registered apart from the component.
  if (isDragging) return null;
  return (
    <button
      type="button"
      id="color"
      {...listeners}
      ref={element => {
        // Two owners need the element: `shape` gives the chip its first shape, `setNodeRef` makes
        // the button draggable.
        shape.current = element;
        setNodeRef(element);
      }}
    >
      colour
    </button>
  );
}

const find = (id: string) => document.getElementById(id) as HTMLElement;

function render(view: ReactNode): void {
  root = createRoot(document.body.appendChild(document.createElement('div')));
  // Rendered synchronously, so that a test finds the elements by id right away.
  flushSync(() => root.render(view));
}

beforeEach(() => render(<Page />));
afterEach(() => {
  // Goes first: a drag left over from a failed test would keep its window listeners and the active
  // flag for the next one. What the cancel logs is thrown away by the `read` at the end.
  cancelActiveDrag();
  root.unmount();
  document.body.replaceChildren();
  read();
});

function Page() {
  return (
    <>
      <Thing name="thing" />
      <Thing name="dot" history />
      <Thing name="chip" tapped />
      <Place name="outer" refuses="dot">
        <Place name="inner" />
      </Place>
      <Monitor />
    </>
  );
}

describe('with the mouse', () => {
  const mouse = createTestPointer();

  test('a press that hardly moves is a click', async () => {
    await mouse.moveOnto(find('thing'));
    await mouse.press();
    // A drag needs more than 5 px, so 4 px leave the press a click.
    await mouse.moveBy(4, 0);
    expect(isPointerDragActive()).toBe(false);
    await mouse.release();
    expect(read()).toEqual(['thing clicked']);
  });

  test('nested targets are left before others are entered, and dropped on from the outside in', async () => {
    await mouse.moveOnto(find('thing'));
    await mouse.press();
    await mouse.moveBy(6, 0);
    expect(isPointerDragActive()).toBe(true);
    // Polled, because React may draw the new state a little after the drag has started.
    await expect.poll(() => find('thing').textContent).toBe('dragged');
    await mouse.moveOnto(find('inner'));
    await mouse.moveOnto(find('outer'), { x: 5, y: 5 });
    await mouse.moveOnto(find('inner'));
    await mouse.release();
    expect(isPointerDragActive()).toBe(false);
    // Going from inner to outer leaves inner first, and outer, entered before, gets a move instead
    // of a second enter. The drop sends neither a move nor a leave.
    expect(read()).toEqual([
      'start',
      ...['enter outer', 'enter inner'],
      ...['leave inner', 'over outer'],
      ...['over outer', 'enter inner'],
      ...['thing onto outer', 'thing onto inner'],
      'end',
    ]);
  });

  test('the release of a drag does not click, the next click does', async () => {
    await mouse.moveOnto(find('thing'));
    await mouse.press();
    await mouse.moveBy(0, 6);
    // Back on the button, so that the release could click it. The drag stays active although the
    // pointer is where it was pressed.
    await mouse.moveBy(0, -6);
    await mouse.release();
    await mouse.click(find('thing'));
    await mouse.click(find('thing'));
    // Three releases on the button give two clicks, as the first one ended a drag.
    expect(read().filter(entry => entry === 'thing clicked')).toHaveLength(2);
  });

  test('a dot is also dragged by holding it, and only once', async () => {
    await mouse.moveOnto(find('dot'));
    await mouse.press();
    await mouse.moveBy(6, 0);
    // Longer than the 200 ms hold. The movement has already started the drag and cleared the
    // timer, else a second "start" would appear.
    await new Promise(resolve => setTimeout(resolve, 250));
    expect(read()).toEqual(['start']);
    await mouse.release();
    await mouse.moveOnto(find('dot'));
    await mouse.press();
    // No movement this time: the hold alone starts the drag.
    await expect.poll(() => isPointerDragActive()).toBe(true);
    await mouse.moveOnto(find('inner'));
    await mouse.release();
    // "outer" refuses it, but does not keep it from what lies inside.
    expect(read()).toEqual(['end', 'start', 'enter inner', 'dot onto inner', 'end']);
  });

  test('Escape and a window that goes away cancel; a resize and another pointer do not', async () => {
    for (const cancel of [
      () => window.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape' })),
      cancelActiveDrag,
    ]) {
      await mouse.moveOnto(find('thing'));
      await mouse.press();
      await mouse.moveOnto(find('outer'), { x: 5, y: 5 });
      window.dispatchEvent(new Event('resize'));
      // A cancel counts just for the pointer that was pressed, and 77 is not its id.
      window.dispatchEvent(new PointerEvent('pointercancel', { pointerId: 77 }));
      expect(read()).toEqual(['start', 'enter outer']);
      cancel();
      // The second call finds no drag: the first has removed the window listeners and cleared the
      // cancel function. Hence one "cancel", which monitors get before the target is left.
      cancel();
      expect(read()).toEqual(['cancel', 'leave outer']);
      expect(isPointerDragActive()).toBe(false);
      await mouse.release();
      expect(read()).toEqual([]);
    }
  });

  test('the secondary button drags nothing', async () => {
    await mouse.moveOnto(find('thing'));
    await mouse.press('right');
    await mouse.moveBy(20, 0);
    await mouse.release('right');
    expect(read()).toEqual([]);
  });
});

describe('with a pen', () => {
  const pen = createTestPointer('pen');

  test('the press itself starts the drag', async () => {
    await pen.moveOnto(find('thing'));
    await pen.press();
    // Read before any movement: this button matches none of the selectors for things a pen can
    // tap, so the press has no distance to wait for.
    expect(read()).toEqual(['start']);
    await pen.moveOnto(find('inner'));
    await pen.release();
    expect(read()).toEqual([
      'enter outer',
      'enter inner',
      'thing onto outer',
      'thing onto inner',
      'end',
    ]);
  });

  test('chips can still be tapped', async () => {
    // The swatch card dot attribute makes the pen wait for a movement, so a tap remains a click.
    await pen.click(find('chip'));
    expect(read()).toEqual(['chip clicked']);
  });
});

test('a monitor that fails is logged and stops nobody', async () => {
  const error = vi.spyOn(console, 'error').mockImplementation(() => {});
  // Without this there would be two pages, with double ids and one more monitor in the log.
  root.unmount();
  render(
    <>
      <Monitor throws />
      <Page />
    </>,
  );
  const mouse = createTestPointer();
  await mouse.moveOnto(find('thing'));
  await mouse.press();
  await mouse.moveBy(6, 0);
  await mouse.release();
  // One "start" from the page's monitor, but an "end" from both: the error is caught for each
  // callback, so the broken monitor is still told of the end.
  expect(read()).toEqual(['start', 'end', 'end']);
  expect(error).toHaveBeenCalledWith('[drag-session] monitor start threw:', expect.any(Error));
  error.mockRestore();
});

test('a colour goes along as a chip that stays in the workspace, even when its dot is gone', async () => {
  root.unmount();
  render(
    <div data-color-picker-workspace-clip style={{ width: 100, height: 100 }}>
      <Dot />
    </div>,
  );
  const workspace = document.querySelector('[data-color-picker-workspace-clip]') as Element;
  const { right } = workspace.getBoundingClientRect();
  const findGhost = () => document.querySelector('[data-color-picker-chip-ghost]');
  const mouse = createTestPointer();
  await mouse.moveOnto(find('color'));
  await mouse.press();
  await mouse.moveBy(10, 30);
  // The dot has to be gone before the next move, to show that the chip follows without it. Its
  // workspace was looked up at the start of the drag.
  await expect.poll(() => find('color')).toBeNull();
  await mouse.moveTo(right + 50, 40);
  const placeOfGhost = () => {
    const ghost = findGhost()?.getBoundingClientRect();
    return [ghost?.right, ghost?.top, ghost?.width];
  };
  // The pointer is 50 px outside, but the centre of the 20 px chip stops 10 px before the edge, so
  // their right sides meet. Its top is 40 - 10 = 30. Polled, because the width first runs from the
  // button's shape to 20.
  await expect.poll(placeOfGhost).toEqual([right, 30, 20]);
  await mouse.release();
  expect(findGhost()).toBeNull();
});
