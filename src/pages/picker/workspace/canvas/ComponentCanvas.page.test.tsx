/*
 * Drives a rendered canvas and its library with a test pointer and checks two things: the order of
 * the components and the words that the callbacks leave in `reports`. The signals below stand
 * outside `Page`, so a test can change them while the page is shown. An operation of the canvas
 * goes through `carryOut` into `components` and returns to the canvas as new props. As the tests
 * share this state, it is set up before each one, and a drag still running is cancelled after it.
 */
import '../../../../bridge/testTransport';
import '../../../kit/kit.css';
import { signal } from '@preact/signals-react';
import { useRef } from 'react';
import { afterEach, beforeEach, describe, expect, test } from 'vitest';
import { NumberKeyboardProvider } from '../../../kit/numberKeyboard/NumberKeyboardProvider';
import { render } from '../../../testing/render';
import { createTestPointer } from '../../../testPointer';
import { PickerTooltipProvider } from '../../components/tooltip/PickerTooltipProvider';
import { cancelActiveDrag } from '../../drag/startPointerDrag';
import { usePointerDraggable } from '../../drag/usePointerDraggable';
import { setSwatchCards, swatchCards } from '../../state/cards/swatchCardStore';
import { applyComponentLayoutOperation } from '../../state/layout/layoutOperation';
import type { ColorPickerComponentType } from '../../state/tabs/componentCatalog';
import type { ColorPickerComponentInstance } from '../../state/tabs/homeTab';
import { componentHoverInstanceId } from '../../state/window/windowState';
import { createColorPickerMorvaneTargetRouter } from '../../sync/routing/createColorPickerMorvaneTargetRouter';
import { createColorPickerComponentDragData } from '../componentDrag/componentDragData';
import type { ColorPickerComponentDragSession } from '../dragSessionState';
import { ComponentLibraryPanel } from '../library/ComponentLibraryPanel';
import { type ColorPickerWorkspaceOperation, ComponentCanvas } from './ComponentCanvas';

const components = signal<readonly ColorPickerComponentInstance[]>([]);
const isEditing = signal(true);
const dragSession = signal<ColorPickerComponentDragSession | null>(null);
const reports: string[] = [];
/**
 * Takes out all reports and leaves the same array empty, so that each call returns only what has
 * happened since the one before.
 */
const read = () => reports.splice(0);
const interactionPort = createColorPickerMorvaneTargetRouter();

/**
 * The type doubles as the instance id, which is also the key of the row: name a type once at most.
 */
function show(...types: ColorPickerComponentType[]): void {
  components.value = types.map((componentType, order) => ({
    instanceId: componentType,
    componentType,
    order,
  }));
}

/**
 * The kind is noted on arrival, after the 'committed' that the canvas reports just before it hands
 * over the operation.
 */
function carryOut(operation: ColorPickerWorkspaceOperation): void {
  reports.push(operation.kind);
  // What is added has no instance id yet. The fixed 'new' is enough as long as a list takes in one
  // component this way.
  const complete =
    operation.kind === 'add' ? { ...operation, temporaryInstanceId: 'new' } : operation;
  components.value = applyComponentLayoutOperation(components.value, complete, swatchCards.peek());
}

/** A row of the swatch library. */
function CardRow({ cardId }: { cardId: number }) {
  // The gap takes its height from `dragHeight`, 50 here, and not from the much lower row that is
  // picked up.
  const { setNodeRef, listeners } = usePointerDraggable({
    data: createColorPickerComponentDragData({
      sourceKind: 'palette',
      componentType: 'swatch-card',
      dragHeight: 50,
      cardIndex: cardId,
      cardId,
    }),
  });
  return (
    <p ref={setNodeRef} {...listeners} id={`card-${cardId}`} className="h-6">
      Card
    </p>
  );
}

/**
 * The scroller is only 320 pixels high, so that a longer list has to scroll, and the library
 * stands beside it as a place outside the canvas.
 */
function Page({ reduceMotion = false }: { reduceMotion?: boolean }) {
  const scroller = useRef<HTMLDivElement>(null);
  return (
    <NumberKeyboardProvider>
      <PickerTooltipProvider>
        <div className="flex gap-10">
          <div ref={scroller} id="scroller" className="h-[320px] w-[248px] overflow-y-auto">
            <ComponentCanvas
              {...{ reduceMotion, interactionPort }}
              components={components.value}
              tabId="tab"
              theme="dark"
              size="small"
              windowMode="temporary"
              layoutMode="edit"
              isActiveTab={true}
              editVisualEnabled={true}
              editActionsEnabled={isEditing.value}
              interactionsDisabled={false}
              scrollElementRef={scroller}
              onComponentModeChange={() => {}}
              onComponentWheelStyleChange={() => {}}
              onLayoutOperation={carryOut}
              dragSession={dragSession.value}
              onDragSessionChange={(session, isCommitted) => {
                // Handed back as a prop, the session makes the cards suppress their hover while
                // something is dragged.
                dragSession.value = session;
                // While there is a session its phase is noted; at the end it is null, and
                // `isCommitted` tells a drop that changes the list from one that doesn't.
                reports.push(session?.phase ?? (isCommitted ? 'committed' : 'dropped'));
              }}
              onDragPreviewLayoutChange={preview =>
                preview && reports.push(`room for ${preview.placeholderHeight}`)
              }
              onDragPreviewExitComplete={() => reports.push('gap closed')}
              onSwatchCardAlreadyBound={() => reports.push('card is there')}
              onSwatchCardLimitReached={() => reports.push('cards are full')}
            />
          </div>
          <div className="w-[200px]">
            {[1, 2, 3, 4, 5, 6].map(cardId => (
              <CardRow key={cardId} cardId={cardId} />
            ))}
            <ComponentLibraryPanel size="small" activeComponentCounts={new Map()} />
          </div>
        </div>
      </PickerTooltipProvider>
    </NumberKeyboardProvider>
  );
}

/**
 * The cast hides that nothing may be found: the result is then null, which the tests for a missing
 * overlay or gap depend on.
 */
const find = (selector: string) => document.querySelector(selector) as HTMLElement;
const card = (type: string) => find(`[data-color-picker-component="${type}"]`);
const libraryItem = (type: string) => find(`[data-color-picker-palette-drag-source="${type}"]`);
const gap = () => find('[data-color-picker-drop-placeholder]');
const overlay = () => find('[data-color-picker-component-drag-overlay]');
const order = () => components.value.map(({ componentType }) => componentType);

// The test of Escape leaves the edit switched off, so it has to be switched on again here.
beforeEach(() => {
  isEditing.value = true;
  // One card more than the five that a tab takes, so that a sixth can be refused.
  setSwatchCards([1, 2, 3, 4, 5, 6].map(id => ({ id, title: `Card ${id}`, colors: [] })));
  show('history', 'rgb-slider', 'color-slot');
});
afterEach(() => {
  // Cancelling may itself add reports, therefore they are emptied only afterwards.
  cancelActiveDrag();
  read();
});

describe.each(['mouse', 'pen'] as const)('with a %s', pointerType => {
  const hand = createTestPointer(pointerType);

  test('a component is moved into the gap that opens under it', async () => {
    render(<Page />);
    await hand.moveOnto(card('history'));
    await hand.press();
    await hand.moveBy(0, 6);
    // Its lower edge has passed the middle of the sliders, not that of the slots.
    await hand.moveBy(30, 60);
    // The index counts the places without the dragged component: among the sliders and the slots,
    // 0 is before both, 1 between them and 2 behind them.
    await expect.poll(() => gap().dataset.colorPickerDropPlaceholderIndex).toBe('1');
    expect(gap().offsetHeight).toBe(30);
    // The pointer went 30 pixels to the right, but a component of the workspace keeps the left
    // edge it started from.
    expect(overlay().getBoundingClientRect().left).toBe(
      card('rgb-slider').getBoundingClientRect().left,
    );
    await hand.release();
    await expect.poll(() => order()).toEqual(['rgb-slider', 'history', 'color-slot']);
    // 'settling' comes when the flight into the gap begins, 'committed' and 'move' together when
    // it ends, and 'gap closed' when the placeholder is unmounted. No room is asked for, as the
    // component brings its own.
    await expect
      .poll(() => reports)
      .toEqual(['dragging', 'settling', 'committed', 'move', 'gap closed']);
    expect([overlay(), gap()]).toEqual([null, null]);
  });

  test('a new component needs room in the workspace and lands where the pointer is', async () => {
    render(<Page />);
    await hand.moveOnto(libraryItem('cmyk-slider'));
    await hand.press();
    await hand.moveBy(0, 8);
    // The drag is on, but the pointer is still over the library, where the canvas opens no gap.
    expect(gap()).toBeNull();
    // Five pixels below the upper edge, which puts the new component before the first one.
    await hand.moveOnto(find('#scroller'), { x: 60, y: 5 });
    await expect.poll(() => gap()?.offsetHeight).toBe(104);
    await hand.release();
    await expect.poll(() => order()[0]).toBe('cmyk-slider');
    await expect
      .poll(() => reports)
      .toEqual(['dragging', 'room for 104', 'settling', 'committed', 'add', 'gap closed']);
  });
});

const mouse = createTestPointer();

/**
 * Ends with the release and doesn't wait for a landing: a drop that flies into its gap has to be
 * polled for afterwards.
 */
async function drag(from: Element, to: Element, offset?: { x: number; y: number }): Promise<void> {
  await mouse.moveOnto(from);
  await mouse.press();
  await mouse.moveBy(0, 6);
  await mouse.moveOnto(to, offset);
  await mouse.release();
}

test('a component that comes back to its place changes nothing and keeps its state', async () => {
  render(<Page />);
  const slider = card('rgb-slider');
  await mouse.moveOnto(slider);
  await mouse.press();
  // Ten down and eight up leave the component two pixels from where it was, which is still its own
  // place.
  await mouse.moveBy(0, 10);
  await mouse.moveBy(0, -8);
  await mouse.release();
  // Its own place is a valid one, so it lands like any other, but without an operation: 'settling'
  // is followed by 'dropped' and not by 'committed'.
  await expect.poll(() => reports).toEqual(['dragging', 'settling', 'dropped', 'gap closed']);
  // The very same element: during the drag the row was only hidden. Had it been mounted anew, what
  // the component holds would be lost.
  expect(card('rgb-slider')).toBe(slider);
  // An element that was still hidden would measure 0.
  expect(slider.offsetHeight).toBe(78);
});

test('a drag that begins before the edit is ready is taken as soon as that is', async () => {
  isEditing.value = false;
  render(<Page />);
  await mouse.moveOnto(libraryItem('cmyk-slider'));
  await mouse.press();
  await mouse.moveBy(0, 8);
  // With editing off the canvas doesn't monitor the drag, so nobody has made an overlay.
  expect(overlay()).toBeNull();
  // The button stays down. The next move reaches a canvas that knows of no drag, and `move` then
  // starts one by itself.
  isEditing.value = true;
  await mouse.moveOnto(find('#scroller'), { x: 60, y: 5 });
  await mouse.release();
  await expect.poll(() => order()[0]).toBe('cmyk-slider');
});

test('what the tab holds already, or what is dropped beside it, is not taken', async () => {
  render(<Page />);
  // The first drag ends over the canvas, which already has a history; the second ends over the
  // library. Neither flies anywhere, so their reports are complete without polling.
  await drag(libraryItem('history'), find('#scroller'));
  await drag(libraryItem('cmyk-slider'), libraryItem('hsl-slider'));
  expect(read()).toEqual(['dragging', 'dropped', 'dragging', 'dropped']);
});

test('swatch cards come in with their card, each once and up to five', async () => {
  show();
  // With reduced motion a drop is carried out at once instead of after the flight, so the list can
  // be read right after the release.
  render(<Page reduceMotion={true} />);
  expect(find('[data-color-picker-empty-workspace]')).not.toBeNull();
  await drag(find('#card-4'), find('#scroller'));
  expect(components.value[0]?.config).toEqual({ swatchCardId: 4 });
  // Throws away the reports of the drop that succeeded, so that the next comparison sees the
  // refused one alone.
  read();
  await drag(find('#card-4'), find('#scroller'));
  // The notice comes before the drag is closed, hence 'dropped' is last. A card that is already
  // shown is noticed before the limit is looked at.
  expect(read()).toEqual(['dragging', 'card is there', 'dropped']);

  // Five different cards: number 6 is not among them, so only the limit can keep it out.
  components.value = [1, 2, 3, 4, 5].map((swatchCardId, place) => ({
    instanceId: `${swatchCardId}`,
    componentType: 'swatch-card',
    order: place,
    config: { swatchCardId },
  }));
  await drag(find('#card-6'), find('#scroller'));
  expect(read()).toEqual(['dragging', 'cards are full', 'dropped']);
});

test('Escape, or the end of the edit, puts everything back', async () => {
  render(<Page />);
  // Escape has to come first: the second way leaves the edit switched off, and no further drag
  // could begin.
  for (const stop of [
    () => window.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape' })),
    () => {
      isEditing.value = false;
    },
  ]) {
    await mouse.moveOnto(card('history'));
    await mouse.press();
    await mouse.moveBy(0, 60);
    // The button is still down here. Its release further below must add nothing to the reports, as
    // the drag is already over.
    stop();
    await expect.poll(() => overlay()).toBeNull();
    await expect.poll(() => gap()).toBeNull();
    await mouse.release();
    expect(read()).toEqual(['dragging', 'dropped', 'gap closed']);
    expect(order()).toEqual(['history', 'rgb-slider', 'color-slot']);
  }
});

/** Faster than any hand: the last drop has not landed yet, and the rows are still on their way. */
function dragAtOnce(type: string, way: number): void {
  // Measured before each drag, so the press lands on the card where it is at that moment, even in
  // the middle of its glide.
  const { x, y, width, height } = card(type).getBoundingClientRect();
  const point = { clientX: x + width / 2, clientY: y + height / 2 };
  // The later `clientY` replaces the one from `point`; the x stays in the middle of the card
  // throughout.
  const send = (event: string, clientY: number) =>
    card(type).dispatchEvent(
      new PointerEvent(event, { ...point, clientY, bubbles: true, isPrimary: true }),
    );
  send('pointerdown', point.clientY);
  // Half the way first and then all of it: a way of 130 gives moves to 65 and 130 below the press.
  send('pointermove', point.clientY + way / 2);
  send('pointermove', point.clientY + way);
  send('pointerup', point.clientY + way);
}

test('the next drag finds the list as the last drop will leave it', async () => {
  render(<Page />);
  dragAtOnce('history', 130);
  // Nothing is awaited in between, so the first drop is still in flight. Its operation must be
  // carried out before the rows are measured for this drag; otherwise the second move would count
  // from the old order.
  dragAtOnce('color-slot', -100);
  await expect.poll(() => order()).toEqual(['color-slot', 'rgb-slider', 'history']);
});

test('near the lower edge the workspace scrolls, and the gap goes along', async () => {
  // Six components are higher than the scroller, so there is something to scroll.
  show('history', 'rgb-slider', 'color-slot', 'cmyk-slider', 'hsl-slider', 'hsv-slider');
  render(<Page />);
  await mouse.moveOnto(card('history'));
  await mouse.press();
  await mouse.moveBy(0, 100);
  // 20 pixels above the lower edge of an area 320 high. From here on the pointer rests, and only
  // the scrolling moves the gap, which is worked out anew after each step.
  await mouse.moveOnto(find('#scroller'), { x: 60, y: 300 });
  const { scrollHeight, clientHeight } = find('#scroller');
  // One pixel is allowed for, as the position reached may be a fraction below the full distance.
  await expect
    .poll(() => find('#scroller').scrollTop)
    .toBeGreaterThan(scrollHeight - clientHeight - 1);
  await expect
    .poll(async () => {
      // Remote control now and then loses one that comes right after the last step of scrolling.
      await mouse.release();
      return order().at(-1);
    })
    .toBe('history');
});

test('a component is removed by the button at its corner, which starts no drag', async () => {
  render(<Page />);
  await mouse.moveOnto(card('rgb-slider'));
  // The buttons come in the order of the rows, so the second belongs to the sliders.
  const button = document.querySelectorAll('[data-color-picker-remove-component]')[1] as Element;
  const corner = card('rgb-slider').getBoundingClientRect();
  const { x, y, width } = button.getBoundingClientRect();
  // The middle of the button lies exactly on the upper right corner of the card; its width also
  // serves as its height.
  expect([x + width / 2, y + width / 2]).toEqual([corner.right, corner.top]);
  await mouse.moveOnto(button);
  await mouse.press();
  // A move with the button held, which elsewhere on the card could begin a drag. The reports below
  // have 'remove' alone, without 'dragging'.
  await mouse.moveBy(0, 7);
  await mouse.release();
  expect(read()).toEqual(['remove']);
  expect(order()).toEqual(['history', 'color-slot']);
});

test('what is dragged over the corner of another component leaves that alone', async () => {
  render(<Page />);
  await mouse.moveOnto(card('history'));
  await mouse.press();
  await mouse.moveBy(0, 6);
  const others = () => [...document.querySelectorAll('[data-color-picker-remove-component]')];
  // One less than there are components: the dragged one has its actions switched off.
  await expect.poll(() => others().length).toBe(2);
  const corner = others().at(-1) as Element;
  await mouse.moveOnto(corner);
  // Shows that the pointer really reaches the button through the overlay; without this the next
  // line would prove little.
  expect(corner.matches(':hover')).toBe(true);
  // The button belongs to the last component, whose frame must not react as long as a drag session
  // exists.
  expect(card('color-slot').dataset.colorPickerComponentFrameState).toBe('default');
});

test('a component is left also when the menu that closes under the pointer reached beyond it', async () => {
  show('color-wheel', 'history');
  render(<Page />);
  const wheel = card('color-wheel');
  // Its other end is scrolled out of sight.
  await mouse.moveOnto(find('[data-color-picker-mode-layer] button'), { x: 5, y: 12 });
  await mouse.press();
  await mouse.release();
  const tile = () => find('[role="menuitemradio"][aria-label]');
  await expect.poll(tile).not.toBeNull();
  // Makes sure of the case in question: the tile is below the wheel's card, so the pointer leaves
  // the menu at a point outside the component that opened it.
  expect(tile().getBoundingClientRect().top).toBeGreaterThan(wheel.getBoundingClientRect().bottom);
  await mouse.click(tile());
  await expect.poll(tile).toBeNull();
  await mouse.moveOnto(card('history'));
  // The wheel must not stay marked as hovered once its menu is gone and the pointer is over
  // another card.
  expect(componentHoverInstanceId.value).toBeNull();
  expect(wheel.dataset.colorPickerComponentFrameState).toBe('default');
});
