import type { Point, Rectangle } from '../../../common/geometry';
import type {
  ColorPickLayoutMetrics,
  ColorPickVerticalAnchor,
} from '../../../common/picker/windowRecords';
import type { VisibleWorkContent } from '../../registry/pickers';

// A picker window can be taller than the panel that shows in it; the rest is transparent. Above a
// pinned panel that keeps to the top of its window, that rest is the top band.

/** A deeper band may stand above the work area while the user drags, but the panel may not. */
const TOP_BAND_MIN_OFFSET = 16;

export function resolveVisibleWorkContent(
  metrics: ColorPickLayoutMetrics,
  fallbackAnchor: ColorPickVerticalAnchor,
): VisibleWorkContent | undefined {
  const { visibleContentHeight = 0, visibleContentOffsetY = 0, visibleContentAnchor } = metrics;
  if (visibleContentHeight <= 0) return undefined;
  return {
    height: Math.round(visibleContentHeight),
    offsetY: Math.round(visibleContentOffsetY),
    anchor: visibleContentAnchor ?? fallbackAnchor,
  };
}

/** Where the panel shows on the screen; nothing when it fills its window. */
export function resolveVisibleWorkBounds(window: {
  windowBounds: Rectangle;
  visibleContent: VisibleWorkContent | undefined;
}): Rectangle | undefined {
  const { windowBounds, visibleContent } = window;
  if (!visibleContent || visibleContent.height >= windowBounds.height) return undefined;
  const spare = windowBounds.height - visibleContent.height;
  const offset = {
    top: visibleContent.offsetY,
    center: Math.round(spare / 2) + visibleContent.offsetY,
    bottom: spare,
  }[visibleContent.anchor];
  return {
    ...windowBounds,
    y: windowBounds.y + Math.min(spare, Math.max(0, offset)),
    height: visibleContent.height,
  };
}

function topBandDepth(visibleContent: VisibleWorkContent | undefined): number {
  return visibleContent?.anchor === 'top' ? visibleContent.offsetY : 0;
}

/** The window touches the top of the work area, but its band keeps the panel away from it. */
export function shouldSnapPinnedPanelToTop(window: {
  windowBounds: Rectangle;
  workArea: Rectangle;
  visibleContent: VisibleWorkContent | undefined;
}): boolean {
  const { windowBounds, workArea } = window;
  const band = topBandDepth(window.visibleContent);
  return (
    band > 0 && Math.abs(windowBounds.y - workArea.y) <= 1 && windowBounds.y + band > workArea.y + 1
  );
}

export function shouldSkipPinnedPanelTopSnapWhileDragging(
  visibleContent: VisibleWorkContent | undefined,
): boolean {
  return topBandDepth(visibleContent) > TOP_BAND_MIN_OFFSET;
}

/** The planned window has no room for the whole band. */
export function shouldCollapsePinnedPanelTopBand(plan: {
  plannedBounds: Rectangle;
  visibleContent: VisibleWorkContent | undefined;
}): boolean {
  const { plannedBounds, visibleContent } = plan;
  const band = topBandDepth(visibleContent);
  if (band <= 0) return false;
  const panel = resolveVisibleWorkBounds({ windowBounds: plannedBounds, visibleContent });
  return !panel || panel.y - plannedBounds.y < band;
}

export function resolveColorPickTopBandedDragPosition(
  drag: Point & { bandOffsetY: number; workAreaTop: number },
): Point {
  const x = Math.round(drag.x);
  const y = Math.round(drag.y);
  if (drag.bandOffsetY <= TOP_BAND_MIN_OFFSET) return { x, y };
  return { x, y: Math.max(y, Math.round(drag.workAreaTop - drag.bandOffsetY)) };
}

/** The window cut down to its panel and the shadow around it; the panel stays where it is. */
export function resolveBottomAnchoredPinCollapseBounds(collapse: {
  windowBounds: Rectangle;
  panelTop: number;
  panelHeight: number;
  shadowMargin: number;
}): Rectangle | undefined {
  const { windowBounds, panelTop, panelHeight, shadowMargin } = collapse;
  if (!(panelHeight > 0 && shadowMargin >= 0 && panelTop > shadowMargin + 1)) return undefined;
  const height = Math.round(panelHeight + 2 * shadowMargin);
  if (height <= 0 || height >= windowBounds.height - 1) return undefined;
  return { ...windowBounds, y: Math.round(windowBounds.y + panelTop - shadowMargin), height };
}
