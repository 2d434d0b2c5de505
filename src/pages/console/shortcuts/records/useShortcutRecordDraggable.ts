/*
 * Connects a record's element to drag and drop, with the shortcut and name as the data and a text
 * label as the preview. What it returns lets the owner tell a click that ends a drag from a real
 * one.
 */
import type { RefObject } from 'react';
import { useDndDraggable } from '../../../kit/snapSwap/useDndDraggable';
import { getShortcutRecordDragData } from '../../assign/dragPayloads';
import { setDndTextDragPreview } from '../../assign/setDndTextDragPreview';

/** Lets a record be dropped onto a key; the label follows the pointer. */
export function useShortcutRecordDraggable(
  elementRef: RefObject<HTMLElement | null>,
  shortcut: string,
  name: string,
  label: string,
  enabled = true,
) {
  return useDndDraggable({
    elementRef,
    enabled,
    suppressClickAfterDrop: true,
    getInitialData: () => getShortcutRecordDragData(shortcut, name),
    onGenerateDragPreview: ({ nativeSetDragImage }) =>
      setDndTextDragPreview(nativeSetDragImage, label),
  });
}
