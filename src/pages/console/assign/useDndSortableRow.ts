import { disableNativeDragPreview } from '@atlaskit/pragmatic-drag-and-drop/element/disable-native-drag-preview';
import { type RefObject, useState } from 'react';
import { createDndPayload, isDndPayload } from '../../kit/dragPayload';
import { useDndDraggable } from '../../kit/snapSwap/useDndDraggable';
import { useDndDropTarget } from './useDndDropTarget';

const DND_SORTABLE_ROW_TYPE = 'dnd.sortable-row';

export type VerticalEdge = 'top' | 'bottom';

interface DndSortableRowPayload {
  groupId: string;
  rowId: string;
}

/** What a row tells of itself while another is dragged over it. */
type DndSortableRowDropData = DndSortableRowPayload & { closestEdge: VerticalEdge };

export function isDndSortableRowPayload(data: unknown): data is DndSortableRowPayload {
  return (
    isDndPayload(data, DND_SORTABLE_ROW_TYPE) &&
    typeof data.groupId === 'string' &&
    typeof data.rowId === 'string'
  );
}

export function isDndSortableRowDropData(data: unknown): data is DndSortableRowDropData {
  if (!isDndSortableRowPayload(data)) return false;
  const { closestEdge } = data as Partial<DndSortableRowDropData>;
  return closestEdge === 'top' || closestEdge === 'bottom';
}

export function getClosestVerticalEdge(y: number, element: Element): VerticalEdge {
  const { top, height } = element.getBoundingClientRect();
  return y < top + height / 2 ? 'top' : 'bottom';
}

interface DndSortableRowOptions extends DndSortableRowPayload {
  elementRef: RefObject<HTMLElement | null>;
  dragHandleRef?: RefObject<HTMLElement | null>;
  enabled: boolean;
  getMeta?: () => unknown;
  onReorder: (draggedRowId: string, targetRowId: string, edge: VerticalEdge) => void;
}

/** A row that changes its place among the rows of its group by dragging. */
export function useDndSortableRow({
  elementRef,
  dragHandleRef,
  enabled,
  groupId,
  rowId,
  getMeta,
  onReorder,
}: DndSortableRowOptions) {
  const [isDragging, setIsDragging] = useState(false);
  const [closestEdge, setClosestEdge] = useState<VerticalEdge | null>(null);
  const source = () => ({
    id: rowId,
    type: DND_SORTABLE_ROW_TYPE,
    ownerId: groupId,
    meta: getMeta?.(),
  });
  const createPayload = (extra = {}) =>
    createDndPayload(DND_SORTABLE_ROW_TYPE, source(), { groupId, rowId, ...extra });
  const isOtherRow = (data: unknown): data is DndSortableRowPayload =>
    isDndSortableRowPayload(data) && data.groupId === groupId && data.rowId !== rowId;

  useDndDraggable({
    elementRef,
    dragHandleRef,
    enabled,
    getInitialData: () => createPayload(),
    // The row itself shows that it is dragged.
    onGenerateDragPreview: disableNativeDragPreview,
    onDragStart: () => setIsDragging(true),
    onDrop: () => setIsDragging(false),
  });
  const followEdge = (data: unknown) =>
    setClosestEdge(isDndSortableRowDropData(data) ? data.closestEdge : null);
  useDndDropTarget({
    elementRef,
    enabled,
    canDrop: ({ source }) => isOtherRow(source.data),
    getData: ({ input, element }) =>
      createPayload({ closestEdge: getClosestVerticalEdge(input.clientY, element) }),
    onDragEnter: ({ self }) => followEdge(self.data),
    onDrag: ({ self }) => followEdge(self.data),
    onDragLeave: () => setClosestEdge(null),
    onDrop({ self, source }) {
      setClosestEdge(null);
      if (isOtherRow(source.data) && isDndSortableRowDropData(self.data)) {
        onReorder(source.data.rowId, rowId, self.data.closestEdge);
      }
    },
  });

  return { isDragging, closestEdge: enabled ? closestEdge : null };
}
