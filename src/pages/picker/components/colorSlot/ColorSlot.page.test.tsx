/*
 * Works the slots with a simulated pointer to tell clicks from drags, in the layout where they are
 * live and in the one where they are not. `renderSlots` mounts them next to a drag monitor and
 * hands back spies for both outcomes, which the tests compare with the expected calls.
 */
import '../../../../bridge/testTransport';
import '../../../kit/kit.css';
import { expect, test, vi } from 'vitest';
import { render } from '../../../testing/render';
import { createTestPointer } from '../../../testPointer';
import { usePointerDragMonitor } from '../../drag/usePointerDragMonitor';
import { ColorSlot } from './ColorSlot';

const mouse = createTestPointer();

/**
 * Adds no element of its own, so the slots remain the only thing rendered.
 */
function DragWatcher({ onDragStart }: { onDragStart: (data: unknown) => void }) {
  usePointerDragMonitor({ onDragStart: ({ source }) => onDragStart(source.data) });
  return null;
}

function renderSlots(layoutMode: 'work' | 'edit') {
  const onSelect = vi.fn();
  const onDragStart = vi.fn();
  const slots = render(
    <>
      <ColorSlot
        size="small"
        theme="dark"
        foregroundColor=""
        backgroundColor="#00ff00"
        selectedKind="foreground"
        {...{ layoutMode, onSelect }}
      />
      <DragWatcher onDragStart={onDragStart} />
    </>,
  );
  // In the order of rendering: foreground, background, transparent.
  const frames = [...slots.children] as [HTMLElement, HTMLElement, HTMLElement];
  return { slots: frames, onSelect, onDragStart };
}

/**
 * The move has to come between press and release, or this would be a click.
 */
async function dragOut(slot: HTMLElement): Promise<void> {
  await mouse.moveOnto(slot);
  await mouse.press();
  await mouse.moveBy(0, 8);
  await mouse.release();
}

test('a click selects a slot, a drag takes its colour along', async () => {
  const { slots, onSelect, onDragStart } = renderSlots('work');
  const [foreground, background, transparent] = slots;
  await mouse.click(transparent);
  await mouse.click(background);
  expect(onSelect.mock.calls).toEqual([['transparent'], ['background']]);

  // Two drags but one expected call: the transparent slot has no colour to take along. The
  // foreground was passed empty, so its default colour travels.
  await dragOut(transparent);
  await dragOut(foreground);
  expect(onDragStart.mock.calls).toMatchObject([[{ sourceKind: 'color-slot', hex: '#2e55dd' }]]);
});

test('in the edit layout the slots only show their colours', async () => {
  const { slots, onSelect, onDragStart } = renderSlots('edit');
  await mouse.click(slots[1]);
  await dragOut(slots[1]);
  expect([onSelect.mock.calls, onDragStart.mock.calls]).toEqual([[], []]);
});
