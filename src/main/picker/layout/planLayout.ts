import { isSameRectangle, isSameSize, type Rectangle } from '../../../common/geometry';
import type {
  ColorPickApplyLayoutOptions,
  ColorPickLayoutMetrics,
} from '../../../common/picker/windowRecords';
import { desktop } from '../../../desktop/current';
import { isResidentActive, syncMovable } from '../../registry/lookups';
import type { ColorPickWindowEntry } from '../../registry/pickers';
import { logger } from '../../shell/logger';
import { canMoveWindow, clearPendingLayout, keepPendingLayout } from '../moves/ownMoves';
import { finishColorPickNativeWindowDrag } from '../moves/userDrag';
import { snapColorPickWindowBoundsForDisplay } from '../window/bounds';
import { clampInside } from '../window/keepInView';
import { getOwnSize } from '../window/ownPlace';
import { getPinnedPosition } from '../window/pinnedPlace';
import { resolveVisibleWorkContent } from '../window/visibleContent';
import { keepLayout } from '../window/windowLayout';
import { captureWorkAnchors, captureWorkEdges, captureWorkTop } from '../window/workAnchors';
import { resolveFixedEdge, resolveLayoutOrigin, resolveShrinkAnchor } from './anchors';
import {
  applyWindowLayoutTransition,
  commitDraggedPinnedOrigin,
  deferLayout,
  dropDeferredLayout,
  withPinnedWindowOrigin,
} from './applyLayout';
import { notifyPinnedPanelTopSnapForLayout } from './collapse';
import { getCenteredPositionInWorkArea, resolveLayoutTransition } from './layoutBounds';

// A window never shows a frame at a size that its page has not drawn: the page asks for the bounds of a
// new layout, draws for them, and then has them applied.

interface PlannedLayout {
  workArea: Rectangle;
  target: Rectangle;
  commitsTopAnchor: boolean;
}

/**
 * Answers the bounds that the layout needs. With `applyBounds` they are applied at once; otherwise they
 * wait for the page.
 */
export function requestLayout(
  entry: ColorPickWindowEntry,
  metrics: ColorPickLayoutMetrics,
  { applyBounds = false }: { applyBounds?: boolean } = {},
): Rectangle | null {
  const { window, windowId } = entry;
  if (entry.isResizeCarrier) return null;
  commitDraggedPinnedOrigin(entry);
  if (applyBounds && entry.drag.isActive) {
    logger.info(`[color-pick] layout ends the window drag: windowId=${windowId}`);
    finishColorPickNativeWindowDrag(entry);
  }
  const { workArea, target, commitsTopAnchor } = planLayout(entry, metrics);
  dropDeferredLayout(entry);
  if (!applyBounds) {
    // The page already draws for them, and a part of that would show in the old window.
    if (!isSameSize(target, window.getBounds()) && canMoveWindow(entry)) window.holdPicture();
    keepPendingLayout(entry, { bounds: target, commitsTopAnchor });
    return target;
  }

  logger.info(
    `[color-pick] atomic layout begin: windowId=${windowId}, mode=${metrics.layoutMode}, ` +
      `current=${describe(window.getBounds())}, target=${describe(target)}`,
  );
  clearPendingLayout(entry);
  applyWindowLayoutTransition(entry, workArea, target, {
    animate: false,
    immediate: true,
    onSettled: settled => commitsTopAnchor && commitTopAnchor(entry, settled),
  });
  const actual = window.getBounds();
  logger.info(`[color-pick] atomic layout end: windowId=${windowId}, actual=${describe(actual)}`);
  return actual;
}

function describe({ x, y, width, height }: Rectangle): string {
  return `${x},${y},${width}x${height}`;
}

function planLayout(entry: ColorPickWindowEntry, metrics: ColorPickLayoutMetrics): PlannedLayout {
  const shrinkAnchor = resolveShrinkAnchor(entry, metrics);
  const pinnedPlace = getPinnedPosition(entry);
  const isPinned = pinnedPlace !== null;
  const origin = resolveLayoutOrigin(entry, pinnedPlace, shrinkAnchor);
  const { workArea } = desktop.displays.matching(origin);
  if (shrinkAnchor !== 'center' && !entry.workAnchors.edges) captureWorkEdges(entry, origin);

  const transition = resolveLayoutTransition({
    currentBounds: origin,
    workArea,
    metrics,
    editExpansion: entry.layout.editExpansion,
    shrinkAnchor,
    centerScreenY: shrinkAnchor === 'center' ? entry.workAnchors.centerY : undefined,
    edgeScreenY: resolveFixedEdge(entry, metrics, { shrinkAnchor, origin, isPinned }),
  });
  let target = snapColorPickWindowBoundsForDisplay(transition.bounds);
  if (entry.windowMode === 'resident' && !entry.pin.isHeld && !isPinned) {
    target = centeredOnPrimaryDisplay(target);
    if (shrinkAnchor !== 'center') captureWorkEdges(entry, target);
  }

  // Whatever was remembered while the window was larger for editing is of no use any more.
  if (entry.layout.editExpansion && !transition.editExpansion) captureWorkAnchors(entry, target);

  keepLayout(entry, {
    size: { width: target.width, height: target.height },
    workAreaSize: { width: workArea.width, height: workArea.height },
    visibleContent: resolveVisibleWorkContent(metrics, shrinkAnchor),
    editExpansion: transition.editExpansion,
    workSize: transition.editExpansion && getOwnSize(entry),
    pickerCenterOffset: metrics.pickerCenterOffset,
  });
  syncMovable(entry);
  notifyPinnedPanelTopSnapForLayout(entry, target);
  const commitsTopAnchor =
    isResidentActive(entry) && metrics.layoutMode === 'work' && shrinkAnchor === 'top';
  return { workArea, target, commitsTopAnchor };
}

/** Where a resident window stands until it is pinned for the first time. */
function centeredOnPrimaryDisplay(bounds: Rectangle): Rectangle {
  const { workArea } = desktop.displays.primary();
  const centered = { ...bounds, ...getCenteredPositionInWorkArea(bounds, workArea) };
  return snapColorPickWindowBoundsForDisplay({
    ...centered,
    ...clampInside(centered, workArea),
  });
}

function commitTopAnchor(entry: ColorPickWindowEntry, settled: Rectangle): void {
  if (isResidentActive(entry)) captureWorkTop(entry, settled);
}

/** The page has drawn for these bounds. Any others were planned before and are out of date. */
export function applyPlannedLayout(
  entry: ColorPickWindowEntry,
  bounds: Rectangle,
  { animate, immediate, defer }: ColorPickApplyLayoutOptions = {},
): void {
  const { pendingLayout } = entry;
  if (entry.isResizeCarrier) return;
  if (!pendingLayout || !isSameRectangle(bounds, pendingLayout.bounds)) return;
  clearPendingLayout(entry);
  if (defer) {
    deferLayout(entry, withPinnedWindowOrigin(entry, pendingLayout.bounds));
    return;
  }
  const { workArea } = desktop.displays.matching(pendingLayout.bounds);
  applyWindowLayoutTransition(entry, workArea, pendingLayout.bounds, {
    animate,
    immediate,
    onSettled: settled => pendingLayout.commitsTopAnchor && commitTopAnchor(entry, settled),
  });
}
