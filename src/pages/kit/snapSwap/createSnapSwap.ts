import type { monitorForElements } from '@atlaskit/pragmatic-drag-and-drop/element/adapter';
import { batch, signal } from '@preact/signals-react';
import { animate, motionValue } from 'motion/react';
import type { PointerEvent } from 'react';
import { flushSync } from 'react-dom';
import type { Point } from '../../../common/geometry';
import { createDndPayload, isDndPayload } from '../dragPayload';
import { isInteractiveTarget } from './isInteractiveTarget';
import { getNearestSnapTarget, moveRect, type OverlapBasis, type Rect, toRect } from './snapTarget';

const DND_SNAP_SWAP_TYPE = 'snap-swap';

const EASING = [0.22, 1, 0.36, 1] as const;
const DROP_SETTLE_TRANSITION = { duration: 0.2, ease: EASING };
export const SNAP_TARGET_SHIFT_TRANSITION = { duration: 0.3, ease: EASING };

export interface SnapSwapOptions {
  /** Only drags between items of one scope concern each other. */
  scope: string;
  enabled: boolean;
  /** How much of an item has to be covered. */
  threshold: number;
  /** In milliseconds, until a pressed item looks pressed. */
  longPressDelay: number;
  /** Of the board's content on the screen. */
  coordinateScale: number;
  overlapBasis: OverlapBasis;
  onSwap?: (draggedId: string, targetId: string) => void;
}

type MonitorOptions = Parameters<typeof monitorForElements>[0];
type DragEvent = Parameters<NonNullable<MonitorOptions['onDrag']>>[0];

interface Drag {
  id: string;
  startPoint: Point;
  originRect: Rect;
  /** All items as they lay when the drag began, in the order of their registration. */
  itemRects: Map<string, Rect>;
}

export type SnapSwap = ReturnType<typeof createSnapSwap>;

/** The drags of one board. It moves nothing in the owner's data; `onSwap` tells what to exchange. */
export function createSnapSwap(initial: SnapSwapOptions) {
  let options = initial;
  const items = new Map<string, HTMLElement>();
  const activeId = signal<string | undefined>(undefined);
  const longPressedId = signal<string | undefined>(undefined);
  const snapTargetId = signal<string | undefined>(undefined);
  const dragOffset = { x: motionValue(0), y: motionValue(0) };
  let drag: Drag | undefined;
  /** Finishes the swap whose dragged item is still on its way. */
  let settle: (() => void) | undefined;
  let longPressTimer: ReturnType<typeof setTimeout> | undefined;

  function forgetLongPress(): void {
    clearTimeout(longPressTimer);
    longPressedId.value = undefined;
  }
  function reset(): void {
    drag = undefined;
    dragOffset.x.jump(0);
    dragOffset.y.jump(0);
    batch(() => {
      activeId.value = undefined;
      snapTargetId.value = undefined;
      forgetLongPress();
    });
  }

  /** From the dragged item's slot to that of another, in the board's own units. */
  function offsetTo(target: Rect, { originRect }: Drag): Point {
    return {
      x: (target.left - originRect.left) / options.coordinateScale,
      y: (target.top - originRect.top) / options.coordinateScale,
    };
  }

  function followPointer({ location }: DragEvent): void {
    if (!drag) return;
    const { clientX, clientY } = location.current.input;
    const delta = { x: clientX - drag.startPoint.x, y: clientY - drag.startPoint.y };
    dragOffset.x.set(delta.x / options.coordinateScale);
    dragOffset.y.set(delta.y / options.coordinateScale);
    snapTargetId.value = getNearestSnapTarget(
      drag.id,
      moveRect(drag.originRect, delta),
      drag.itemRects,
      options.threshold,
      options.overlapBasis,
    );
  }

  return {
    activeId,
    longPressedId,
    snapTargetId,
    /** Of the dragged item. */
    dragOffset,
    configure(next: SnapSwapOptions) {
      options = next;
    },

    /** How far the item that is to be swapped makes way: all the way to the free slot. */
    getTargetShift(): Point {
      const target = drag?.itemRects.get(snapTargetId.peek() ?? '');
      if (!drag || !target) return { x: 0, y: 0 };
      const { x, y } = offsetTo(target, drag);
      return { x: -x, y: -y };
    },

    registerItem(id: string, element: HTMLElement) {
      items.set(id, element);
      return () => {
        if (items.get(id) === element) items.delete(id);
      };
    },
    createPayload: (itemId: string) =>
      createDndPayload(
        DND_SNAP_SWAP_TYPE,
        { id: itemId, type: DND_SNAP_SWAP_TYPE, ownerId: options.scope },
        { scope: options.scope, itemId },
      ),
    accepts: (data: unknown) => isDndSnapSwapPayload(data) && data.scope === options.scope,

    startLongPressHint(id: string, { button, target }: PointerEvent) {
      if (!options.enabled || button !== 0 || isInteractiveTarget(target)) return;
      forgetLongPress();
      longPressTimer = setTimeout(() => {
        longPressedId.value = id;
      }, options.longPressDelay);
    },
    clearLongPressHint(id: string) {
      if (activeId.peek() !== id) forgetLongPress();
    },

    startDrag({ source, location }: DragEvent) {
      settle?.();
      clearTimeout(longPressTimer);
      const id = String(source.data.itemId);
      const { clientX, clientY } = location.initial.input;
      const element = items.get(id) ?? source.element;
      drag = {
        id,
        startPoint: { x: clientX, y: clientY },
        originRect: toRect(element.getBoundingClientRect()),
        itemRects: new Map(
          [...items].map(([itemId, item]) => [itemId, toRect(item.getBoundingClientRect())]),
        ),
      };
      activeId.value = id;
    },
    moveDrag: followPointer,
    async endDrag(event: DragEvent) {
      // A cancelled drag ends over nothing, whatever it covered last.
      const isCancelled = event.location.current.dropTargets.length === 0;
      // Moves are told once a frame, and the last one not at all.
      if (!isCancelled) followPointer(event);
      const draggedId = drag?.id;
      const targetId = snapTargetId.peek();
      const target = drag?.itemRects.get(targetId ?? '');
      if (!drag || !draggedId || !targetId || !target || isCancelled) return reset();

      const end = offsetTo(target, drag);
      const flights = [
        animate(dragOffset.x, end.x, DROP_SETTLE_TRANSITION),
        animate(dragOffset.y, end.y, DROP_SETTLE_TRANSITION),
      ];
      const finish = () => {
        settle = undefined;
        removeEventListener('click', finish, true);
        for (const flight of flights) flight.stop();
        // In one picture: the items leave their offsets as they get their new slots.
        flushSync(() => {
          reset();
          options.onSwap?.(draggedId, targetId);
        });
      };
      settle = finish;
      // Nor does whoever saves at once: the items have changed places with the drop.
      addEventListener('click', finish, true);
      await Promise.all(flights);
      // The next drag has not waited for this one.
      if (settle === finish) finish();
    },
  };
}

function isDndSnapSwapPayload(data: unknown): data is { scope: string; itemId: string } {
  return (
    isDndPayload(data, DND_SNAP_SWAP_TYPE) &&
    typeof data.scope === 'string' &&
    typeof data.itemId === 'string'
  );
}
