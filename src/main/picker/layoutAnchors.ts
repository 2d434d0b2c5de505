import type { Point, Rectangle, Size } from '../../common/geometry';
import type { ColorPickOpenDirection } from '../../common/picker/openDirection';
import type {
  ColorPickLayoutMetrics,
  ColorPickTabPlacement,
  ColorPickVerticalAnchor,
} from '../../common/picker/windowRecords';
import type { ColorPickWindowEntry } from './registry';
import { isColorPickVerticalAnchor } from './visibleContent';

// A layout changes the height of a window. These rules say which edge stays put meanwhile, and from
// where the layout starts.

type LayoutMode = ColorPickLayoutMetrics['layoutMode'];

function opensBesideCursor(direction: ColorPickOpenDirection): boolean {
  return direction === 'LEFT' || direction === 'RIGHT' || direction === 'CENTER';
}

/** The edge that looks towards the cursor stays; beside the cursor it is the centre. */
export function resolveColorPickWindowVerticalAnchor(window: {
  layoutMode: LayoutMode;
  isResident: boolean;
  direction: ColorPickOpenDirection;
  tabVerticalAlign: ColorPickTabPlacement['verticalAlign'];
}): ColorPickVerticalAnchor {
  if (window.layoutMode !== 'work' || window.isResident) return 'top';
  if (opensBesideCursor(window.direction)) return 'center';
  return window.tabVerticalAlign === 'bottom' ? 'bottom' : 'top';
}

export function resolveColorPickWindowLayoutShrinkAnchor(
  metrics: ColorPickLayoutMetrics,
  fallback: ColorPickVerticalAnchor,
): ColorPickVerticalAnchor {
  const { visibleContentAnchor } = metrics;
  return isColorPickVerticalAnchor(visibleContentAnchor) ? visibleContentAnchor : fallback;
}

/** What a placed window keeps between layouts: its vertical centre, or its two edges. */
export function resolveColorPickWindowWorkAnchors(
  direction: ColorPickOpenDirection,
  bounds: Rectangle,
): Pick<ColorPickWindowEntry, 'workVerticalCenterAnchorY' | 'workVerticalEdgeAnchor'> {
  return opensBesideCursor(direction)
    ? { workVerticalCenterAnchorY: bounds.y + bounds.height / 2 }
    : { workVerticalEdgeAnchor: { top: bounds.y, bottom: bounds.y + bounds.height } };
}

/** A pinned window is laid out from its pinned place, wherever it stands right now. */
export function resolveColorPickPinnedLayoutOrigin(layout: {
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

export function resolveColorPickTopShrinkEdgeScreenY(edge: {
  storedTop: number | undefined;
  liveY: number;
  useLiveY: boolean;
}): number | undefined {
  return edge.useLiveY ? edge.liveY : edge.storedTop;
}

/** A layout that waited for the end of a drag may stand lower than the pinned place, not higher. */
export function resolveColorPickDeferredPinnedOriginY(deferredY: number, pinnedY: number): number {
  return deferredY > pinnedY + 1 ? deferredY : pinnedY;
}

export function shouldCommitColorPickWindowPinnedTopAnchor(layout: {
  layoutMode: LayoutMode;
  shrinkAnchor: ColorPickVerticalAnchor;
  isPinned: boolean;
}): boolean {
  return layout.isPinned && layout.layoutMode === 'work' && layout.shrinkAnchor === 'top';
}

export function isColorPickWindowBottomAnchoredResize(from: Rectangle, to: Rectangle): boolean {
  return from.height !== to.height && from.y + from.height === to.y + to.height;
}

export function hasColorPickWindowLayoutWorkAreaChanged(
  recorded: Size | undefined,
  workArea: Size,
): boolean {
  return recorded?.width !== workArea.width || recorded.height !== workArea.height;
}
