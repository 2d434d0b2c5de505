import type { Point, Rectangle, Size } from '../../../common/geometry';
import type { ColorPickOpenDirection } from '../../../common/picker/openDirection';
import type {
  ColorPickLayoutMetrics,
  ColorPickTabPlacement,
  ColorPickVerticalAnchor,
} from '../../../common/picker/windowRecords';
import { isVerticalAnchor } from '../window/visibleContent';
import { opensBesideCursor } from '../window/workAnchors';

// A layout changes the height of a window. These rules say which edge stays put meanwhile, and from
// where the layout starts.

type LayoutMode = ColorPickLayoutMetrics['layoutMode'];

/** The edge that looks towards the cursor stays; beside the cursor it is the centre. */
export function resolveVerticalAnchor(window: {
  layoutMode: LayoutMode;
  isResident: boolean;
  direction: ColorPickOpenDirection;
  tabVerticalAlign: ColorPickTabPlacement['verticalAlign'];
}): ColorPickVerticalAnchor {
  if (window.layoutMode !== 'work' || window.isResident) return 'top';
  if (opensBesideCursor(window.direction)) return 'center';
  return window.tabVerticalAlign === 'bottom' ? 'bottom' : 'top';
}

export function resolveShrinkAnchor(
  metrics: ColorPickLayoutMetrics,
  fallback: ColorPickVerticalAnchor,
): ColorPickVerticalAnchor {
  const { visibleContentAnchor } = metrics;
  return isVerticalAnchor(visibleContentAnchor) ? visibleContentAnchor : fallback;
}

/** A pinned window is laid out from its pinned place, wherever it stands right now. */
export function resolvePinnedLayoutOrigin(layout: {
  currentBounds: Rectangle;
  pinnedOrigin: Point | null | undefined;
  shrinkAnchor: ColorPickVerticalAnchor;
  edgeAnchorTop: number | undefined;
  dragUncommitted: boolean;
}): Rectangle {
  const { currentBounds, pinnedOrigin, edgeAnchorTop } = layout;
  if (!pinnedOrigin || layout.dragUncommitted) return currentBounds;
  const top = layout.shrinkAnchor === 'top' ? edgeAnchorTop : undefined;
  return { ...currentBounds, x: pinnedOrigin.x, y: top ?? pinnedOrigin.y };
}

export function resolveTopShrinkEdgeScreenY(edge: {
  storedTop: number | undefined;
  liveY: number;
  useLiveY: boolean;
}): number | undefined {
  return edge.useLiveY ? edge.liveY : edge.storedTop;
}

/** A layout that waited for the end of a drag may stand lower than the pinned place, not higher. */
export function resolveDeferredPinnedOriginY(deferredY: number, pinnedY: number): number {
  return deferredY > pinnedY + 1 ? deferredY : pinnedY;
}

export function shouldCommitPinnedTopAnchor(layout: {
  layoutMode: LayoutMode;
  shrinkAnchor: ColorPickVerticalAnchor;
  isPinned: boolean;
}): boolean {
  return layout.isPinned && layout.layoutMode === 'work' && layout.shrinkAnchor === 'top';
}

export function isBottomAnchoredResize(from: Rectangle, to: Rectangle): boolean {
  return from.height !== to.height && from.y + from.height === to.y + to.height;
}

export function hasWorkAreaChanged(recorded: Size | undefined, workArea: Size): boolean {
  return recorded?.width !== workArea.width || recorded.height !== workArea.height;
}
