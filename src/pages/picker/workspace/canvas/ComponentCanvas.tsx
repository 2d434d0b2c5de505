/*
 * Lays out the components of a tab as rows and connects them with the drag that can rearrange
 * them. One drag object lives as long as the canvas; it reads the current props through a ref, and
 * its signals `dragged` and `gap` tell the render which row to hide and where to put the
 * placeholder. The list is never changed here: operations leave through `onLayoutOperation` and
 * come back as new `components`.
 */
import { type RefObject, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { usePointerDragMonitor } from '../../drag/usePointerDragMonitor';
import type { ColorPickerComponentInstance } from '../../state/tabs/homeTab';
import { isColorPickerComponentDragData } from '../componentDrag/componentDragData';
import type { ColorPickerLayoutDropOperation } from '../componentDrag/dropProjection';
import type { ComponentContentProps } from '../content/ComponentContent';
import type {
  ColorPickerComponentDragSession,
  ColorPickerDragPreviewLayout,
} from '../dragSessionState';
import { ComponentCard, type RemoveComponentOperation } from './ComponentCard';
import { type ComponentDragCanvas, createComponentDrag } from './createComponentDrag';
import { EmptyWorkspace } from './EmptyWorkspace';
import { useGlidingRows } from './useGlidingRows';
import { WorkspaceDropPlaceholder } from './WorkspaceDropPlaceholder';

export type ColorPickerWorkspaceOperation =
  ColorPickerLayoutDropOperation | RemoveComponentOperation;

interface ComponentCanvasProps
  extends Omit<ComponentContentProps, 'component'>,
    Pick<
      ComponentDragCanvas,
      'onDragSessionChange' | 'onSwatchCardAlreadyBound' | 'onSwatchCardLimitReached'
    > {
  components: readonly ColorPickerComponentInstance[];
  isActiveTab: boolean;
  editVisualEnabled: boolean;
  editActionsEnabled: boolean;
  interactionsDisabled: boolean;
  /** Of any canvas or library of the page. */
  dragSession?: ColorPickerComponentDragSession | null;
  reduceMotion: boolean;
  /** The element in which the workspace scrolls. */
  scrollElementRef?: RefObject<HTMLElement | null>;
  onLayoutOperation: (operation: ColorPickerWorkspaceOperation) => void;
  /** The gap for a new component needs room; null when it needs none. */
  onDragPreviewLayoutChange: (preview: ColorPickerDragPreviewLayout | null) => void;
  /** A gap has closed. */
  onDragPreviewExitComplete: () => void;
}

/** The components of a tab, one below the other; in the edit layout they are dragged in and about. */
export function ComponentCanvas({
  components,
  isActiveTab,
  editVisualEnabled,
  editActionsEnabled,
  interactionsDisabled,
  dragSession = null,
  reduceMotion,
  scrollElementRef,
  onLayoutOperation,
  onDragSessionChange,
  onDragPreviewLayoutChange,
  onDragPreviewExitComplete,
  onSwatchCardAlreadyBound,
  onSwatchCardLimitReached,
  ...content
}: ComponentCanvasProps) {
  const listRef = useRef<HTMLUListElement>(null);
  const canvas = useRef<ComponentDragCanvas>(null);
  // Has no dependencies on purpose: after every render the drag must find the props of that
  // render. It is a layout effect so that the ref is up to date when a `flushSync` returns, since
  // a new drag measures the list right after one.
  useLayoutEffect(() => {
    const list = listRef.current as HTMLElement;
    canvas.current = {
      ...{ components, reduceMotion, list },
      ...{ onLayoutOperation, onDragSessionChange },
      ...{ onSwatchCardAlreadyBound, onSwatchCardLimitReached },
      theme: content.theme,
      scroller: scrollElementRef?.current ?? list,
    };
  });
  // The initialiser runs once, so a drag survives the renders it causes. The ref is still empty at
  // this point; it is read only when a drag calls for it.
  const [drag] = useState(() => createComponentDrag(() => canvas.current as ComponentDragCanvas));

  const takesDrops = editActionsEnabled && !interactionsDisabled && isActiveTab;
  // A new component may come from any library, but one from a workspace only from this very tab.
  usePointerDragMonitor({
    canMonitor: ({ source: { data } }) =>
      takesDrops &&
      isColorPickerComponentDragData(data) &&
      (data.sourceKind === 'palette' || data.tabId === content.tabId),
    onDragStart: drag.start,
    onDragMove: drag.move,
    onDragEnd: drag.end,
    onDragCancel: drag.cancel,
  });
  // The cancelling is the cleanup: it runs when drops are no longer taken and when the canvas
  // goes. A drop still in flight is then given up without its operation; with no drag it does
  // nothing.
  useEffect(() => {
    if (takesDrops) return drag.cancel;
  }, [takesDrops, drag]);

  const dragged = drag.dragged.value;
  const gap = drag.gap.value;
  useGlidingRows(listRef, editVisualEnabled && !reduceMotion);

  const hasComponents = components.length > 0;
  // Only a new component needs more room. A moved one leaves as much behind as its gap takes up.
  const newHeight = dragged?.sourceKind === 'palette' ? gap?.height : undefined;
  // biome-ignore lint/correctness/useExhaustiveDependencies: it is a report, not a subscription
  useEffect(() => {
    // Sent again when the height or the presence of components changes, not when the gap merely
    // moves to another index.
    onDragPreviewLayoutChange(
      newHeight === undefined
        ? null
        : { placeholderHeight: newHeight, hasExistingComponents: hasComponents },
    );
  }, [newHeight, hasComponents]);

  const rows = components.map((component, index) => (
    <ComponentCard
      key={component.instanceId}
      {...{ ...content, component, index, reduceMotion }}
      {...{ editVisualEnabled, editActionsEnabled, interactionsDisabled }}
      isDragged={component.instanceId === dragged?.instanceId}
      hoverSuppressed={dragSession !== null}
      onRemove={onLayoutOperation}
    />
  ));
  if (gap) {
    const draggedIndex = components.findIndex(
      ({ instanceId }) => instanceId === dragged?.instanceId,
    );
    // The dragged component still has its row.
    const isBehindIt = draggedIndex >= 0 && gap.index > draggedIndex;
    // The gap's index leaves out the dragged row, which is hidden but still in `rows`. With the
    // first of three dragged, index 1 becomes 2, between the other two; index 0 stays 0. The
    // constant key keeps one placeholder while it moves, so `onExit` is called only when the gap
    // closes.
    rows.splice(
      gap.index + (isBehindIt ? 1 : 0),
      0,
      <WorkspaceDropPlaceholder key="gap" {...gap} onExit={onDragPreviewExitComplete} />,
    );
  }
  // An open gap counts as a row, so the message for an empty tab makes way for it.
  return (
    <ul ref={listRef} className="relative flex flex-col gap-1">
      {rows.length > 0 ? (
        rows
      ) : (
        <EmptyWorkspace size={content.size} theme={content.theme} editing={editVisualEnabled} />
      )}
    </ul>
  );
}
