/*
 * Joins a row of the panel to the drag and drop kit. A node with a config can be dragged, with its
 * ids and key type as payload and its text as preview. The row gets back flags for its looks and a
 * wrapper for its click handler.
 */
import type { RefObject } from 'react';
import type { BuiltInTreeNode } from '../../../../common/preset/builtIn';
import { useDndDraggable } from '../../../kit/snapSwap/useDndDraggable';
import { getBuiltInFunctionDragData } from '../../assign/dragPayloads';
import { setDndTextDragPreview } from '../../assign/setDndTextDragPreview';
import {
  getBuiltInFunctionConfigByTreeNode,
  getBuiltInFunctionConfigKeyType,
  getBuiltInTreeNodeId,
} from '../tree/treeNodes';
import { builtInFunctions, selectedFunctionNodeId } from './panelTree';

/** Lets a function be dragged onto a key; categories stay where they are. */
export function useBuiltInFunctionDraggable(
  elementRef: RefObject<HTMLElement | null>,
  node: BuiltInTreeNode,
  text: string,
) {
  const config = getBuiltInFunctionConfigByTreeNode(builtInFunctions.value, node);
  const { shouldSuppressClickAfterDrag } = useDndDraggable({
    elementRef,
    enabled: config !== undefined,
    suppressClickAfterDrop: true,
    // The hook has to be called for categories too, so without a config there is an empty payload.
    getInitialData: () =>
      config
        ? getBuiltInFunctionDragData(
            config.id,
            getBuiltInTreeNodeId(node),
            getBuiltInFunctionConfigKeyType(config),
          )
        : {},
    onGenerateDragPreview: ({ nativeSetDragImage }) =>
      setDndTextDragPreview(nativeSetDragImage, text),
  });
  // `canDrag` is narrower than `enabled` above: it also turns false while the selected key holds a
  // function.
  return {
    isFunction: config !== undefined,
    /** A key that holds a function is rather changed by clicks. */
    canDrag: config !== undefined && selectedFunctionNodeId.value === null,
    // Asks at the click, not when the handler is wrapped, so a drag that ended just before still
    // counts.
    guardClick: (action: () => void) => () => {
      if (!shouldSuppressClickAfterDrag()) action();
    },
  };
}
