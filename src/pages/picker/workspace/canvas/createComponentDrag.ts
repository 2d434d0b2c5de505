import { batch, signal } from '@preact/signals-react';
import { dequal } from 'dequal';
import { flushSync } from 'react-dom';
import type { Point, Size } from '../../../../common/geometry';
import type { ColorPickTheme } from '../../../../common/picker/theme';
import type { DragUpdate, PointerInput } from '../../drag/dragSession';
import { swatchCards } from '../../state/cards/swatchCardStore';
import { resolveTakenSwatchCardIds } from '../../state/layout/layoutOperation';
import type { ColorPickerComponentInstance } from '../../state/tabs/homeTab';
import {
  type ColorPickerComponentDragData,
  isColorPickerComponentDragData,
} from '../componentDrag/componentDragData';
import {
  type ColorPickerDragMotion,
  getColorPickerDragBoundaryY,
  startColorPickerDragMotion,
  updateColorPickerDragMotion,
} from '../componentDrag/dragMotion';
import {
  type ColorPickerComponentCenter,
  type ColorPickerDropProjection,
  type ColorPickerLayoutDropOperation,
  getColorPickerDropProjection,
  hasRoomForComponent,
} from '../componentDrag/dropProjection';
import {
  getColorPickerConstrainedDragOverlayPosition,
  shouldAcceptColorPickerComponentDrop,
} from '../componentDrag/overlayPosition';
import type { ColorPickerComponentDragSession } from '../dragSessionState';
import { COMPONENT_DRAG_MS } from './componentDragTimings';
import { createAutoScroll } from './createAutoScroll';
import { createDragOverlay } from './createDragOverlay';

/** The canvas as it is now. */
export interface ComponentDragCanvas {
  components: readonly ColorPickerComponentInstance[];
  theme: ColorPickTheme;
  reduceMotion: boolean;
  list: HTMLElement;
  /** In which the list scrolls. */
  scroller: HTMLElement;
  onLayoutOperation(operation: ColorPickerLayoutDropOperation): void;
  /** Null at the end; `isCommitted` when an operation follows. */
  onDragSessionChange(session: ColorPickerComponentDragSession | null, isCommitted: boolean): void;
  onSwatchCardAlreadyBound(): void;
  onSwatchCardLimitReached(): void;
}

/** A place among the components without the dragged one. */
interface DropGap {
  index: number;
  height: number;
}

interface ComponentDrag {
  data: ColorPickerComponentDragData;
  overlay: ReturnType<typeof createDragOverlay>;
  size: Size;
  /** From the overlay's corner to the pointer. */
  grip: Point;
  /** Left edge of the dragged element at its place. */
  originX: number;
  pointer: PointerInput;
  /** Of the overlay, which stays in the panel; the motion goes on beyond it. */
  position: Point;
  motion: ColorPickerDragMotion;
  /** As the list was before the drag changed it. */
  centers: readonly ColorPickerComponentCenter[];
}

const NARROWEST_OVERLAY = 80;

/**
 * A component that is dragged into the canvas or within it: its picture follows the pointer, a gap
 * opens where it would land, and a drop flies into the gap before the tab changes.
 */
export function createComponentDrag(getCanvas: () => ComponentDragCanvas) {
  /** What is dragged, until it has landed. */
  const dragged = signal<ColorPickerComponentDragData | null>(null);
  const gap = signal<DropGap | null>(null);
  let drag: ComponentDrag | null = null;
  let landing: {
    operation: ColorPickerLayoutDropOperation | null;
    timer: ReturnType<typeof setTimeout>;
  } | null = null;
  const autoScroll = createAutoScroll(() => getCanvas().scroller, updateGap);

  function start({ source, location }: DragUpdate): void {
    const { data, element } = source;
    if (!isColorPickerComponentDragData(data)) return;
    // The list has to be as it will stay before it is measured.
    if (landing) flushSync(() => finish(true));

    const { theme, reduceMotion, onDragSessionChange } = getCanvas();
    const pointer = location.current.input;
    const pressed = location.initial.input;
    const { left, top, width, height } = element.getBoundingClientRect();
    const isNew = data.sourceKind === 'palette';
    const size = {
      width: Math.max(NARROWEST_OVERLAY, width),
      height: isNew ? height : data.dragHeight,
    };
    const grip = { x: pressed.clientX - left, y: pressed.clientY - top };
    drag = {
      data,
      overlay: createDragOverlay({ source: element, size, theme, isNew, reduceMotion }),
      size,
      grip,
      originX: left,
      pointer,
      position: { x: left, y: top },
      motion: startColorPickerDragMotion(pointer.clientY, grip.y, size.height),
      centers: measureCenters(getCanvas()),
    };
    moveOverlay(drag);
    batch(() => {
      dragged.value = data;
      updateGap();
    });
    onDragSessionChange(describeSession(data, 'dragging'), false);
  }

  function move(update: DragUpdate): void {
    // It began while the canvas could not take it: another tab was shown, or the edit not ready.
    if (!drag) start(update);
    if (!drag || landing) return;
    drag.pointer = update.location.current.input;
    drag.motion = updateColorPickerDragMotion(drag.motion, drag.pointer.clientY);
    moveOverlay(drag);
    updateGap();
    autoScroll.follow(drag.motion);
  }

  function end(update: DragUpdate): void {
    if (!drag || landing) return;
    move(update);
    autoScroll.stop();
    const { data } = drag;
    const projection = project(drag);
    const stays = data.sourceKind === 'workspace' && projection !== null;
    if (projection?.operation || stays) {
      land(drag, projection?.operation ?? null);
      return;
    }
    if (data.componentType === 'swatch-card' && isOverCanvas(drag)) {
      const { components, onSwatchCardAlreadyBound, onSwatchCardLimitReached } = getCanvas();
      if (isCardShown(data)) onSwatchCardAlreadyBound();
      else if (!hasRoomForComponent(data.componentType, components)) onSwatchCardLimitReached();
    }
    finish(false);
  }

  /** Flies the overlay into the gap. */
  function land(landed: ComponentDrag, operation: ColorPickerLayoutDropOperation | null): void {
    const { list, reduceMotion, onDragSessionChange } = getCanvas();
    onDragSessionChange(describeSession(landed.data, 'settling'), false);
    // The last move may have given the gap its place just now.
    flushSync(() => {});
    const place = list.querySelector<HTMLElement>('[data-color-picker-drop-placeholder]');
    landing = { operation, timer: setTimeout(finish, COMPONENT_DRAG_MS, true) };
    if (!place || reduceMotion) {
      finish(true);
      return;
    }
    const { left, top, width } = list.getBoundingClientRect();
    // The gap itself may still be gliding.
    const middle = top + place.offsetTop + place.offsetHeight / 2;
    landed.overlay.flyTo(
      constrain(landed, {
        x: left + (width - landed.size.width) / 2,
        y: middle - landed.size.height / 2,
      }),
    );
  }

  function finish(isCommitted: boolean): void {
    if (!drag) return;
    const operation = (isCommitted && landing?.operation) || null;
    clearTimeout(landing?.timer);
    autoScroll.stop();
    drag.overlay.remove();
    drag = null;
    landing = null;
    const { onDragSessionChange, onLayoutOperation } = getCanvas();
    batch(() => {
      dragged.value = null;
      gap.value = null;
      onDragSessionChange(null, operation !== null);
      if (operation) onLayoutOperation(operation);
    });
  }

  function moveOverlay(moved: ComponentDrag): void {
    const { clientX, clientY } = moved.pointer;
    const { x, y } = moved.grip;
    moved.position = constrain(moved, { x: clientX - x, y: clientY - y });
    moved.overlay.moveTo(moved.position, findPanelRect());
  }

  /** A component of the workspace keeps to its column. */
  function constrain({ data, originX, size }: ComponentDrag, desired: Point): Point {
    const x = data.sourceKind === 'workspace' ? originX : desired.x;
    return getColorPickerConstrainedDragOverlayPosition({ x, y: desired.y }, size, findPanelRect());
  }

  function findPanelRect(): DOMRect | null {
    const panel = getCanvas().list.closest('[data-color-picker-main-panel]');
    return panel?.getBoundingClientRect() ?? null;
  }

  function updateGap(): void {
    const projection = drag && project(drag);
    const index = projection?.placeholderIndex ?? null;
    const next = drag && index !== null ? { index, height: drag.data.dragHeight } : null;
    if (!dequal(next, gap.peek())) gap.value = next;
  }

  /** Null where the canvas doesn't take it. */
  function project(projected: ComponentDrag): ColorPickerDropProjection | null {
    const { data, motion, centers } = projected;
    const { components, scroller } = getCanvas();
    if (isCardShown(data) || !isOverCanvas(projected)) return null;
    const y = toContentY(scroller, getColorPickerDragBoundaryY(motion));
    return getColorPickerDropProjection(data, components, centers, y);
  }

  function isOverCanvas({ data, pointer, position, size }: ComponentDrag): boolean {
    return shouldAcceptColorPickerComponentDrop(
      data.sourceKind,
      { x: pointer.clientX, y: pointer.clientY },
      { top: position.y, bottom: position.y + size.height },
      getCanvas().scroller.getBoundingClientRect(),
    );
  }

  /** A tab shows no swatch card twice. */
  function isCardShown({ cardId }: ColorPickerComponentDragData): boolean {
    const shown = resolveTakenSwatchCardIds(getCanvas().components, swatchCards.peek());
    return cardId !== undefined && shown.has(cardId);
  }

  return { dragged, gap, start, move, end, cancel: () => finish(false) };
}

function describeSession(
  { sourceKind, componentType }: ColorPickerComponentDragData,
  phase: ColorPickerComponentDragSession['phase'],
): ColorPickerComponentDragSession {
  return { sourceKind, componentType, phase };
}

/** By the places of the rows, on their way to which they may still be. */
function measureCenters({ list, scroller }: ComponentDragCanvas): ColorPickerComponentCenter[] {
  const listY = toContentY(scroller, list.getBoundingClientRect().top);
  const rows = list.querySelectorAll<HTMLElement>('[data-color-picker-workspace-component-host]');
  return [...rows].map(row => ({
    instanceId: row.dataset.colorPickerWorkspaceComponentHost ?? '',
    centerY: listY + row.offsetTop + row.offsetHeight / 2,
  }));
}

/** Scrolling, and a panel that grows for the gap, change nothing about it. */
function toContentY(scroller: HTMLElement, clientY: number): number {
  return clientY - scroller.getBoundingClientRect().top + scroller.scrollTop;
}
