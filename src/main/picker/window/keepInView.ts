import type { Point, Rectangle } from '../../../common/geometry';
import type { VisibleWorkContent } from '../../registry/pickers';
import { resolveVisibleWorkBounds } from './visibleContent';

/** Window systems report bounds that are a pixel off. */
const workAreaContainSlack = 1;
/** Between a window and the edges of its work area, unless it stands closer already. */
export const SCREEN_EDGE_GAP = 8;

/** What a layout leaves to a window that stands there now. */
export function withoutSideGaps(
  area: Rectangle,
  { x, width }: Pick<Rectangle, 'x' | 'width'>,
): Rectangle {
  const areaRight = area.x + area.width;
  const left = Math.min(area.x + SCREEN_EDGE_GAP, Math.max(area.x, x));
  const right = Math.max(areaRight - SCREEN_EDGE_GAP, Math.min(areaRight, x + width));
  return { ...area, x: left, width: right - left };
}

export function isBoundsVisible(bounds: Rectangle, workAreas: Rectangle[]): boolean {
  return workAreas.some(
    area =>
      bounds.x < area.x + area.width &&
      bounds.x + bounds.width > area.x &&
      bounds.y < area.y + area.height &&
      bounds.y + bounds.height > area.y,
  );
}

function isBoundsContained(bounds: Rectangle, area: Rectangle): boolean {
  return isContainedExceptAbove(bounds, area) && !sticksOutAbove(bounds, area);
}

function sticksOutAbove(bounds: Rectangle, area: Rectangle): boolean {
  return bounds.y < area.y - workAreaContainSlack;
}

function isContainedExceptAbove(bounds: Rectangle, area: Rectangle): boolean {
  const slack = workAreaContainSlack;
  return (
    bounds.x >= area.x - slack &&
    bounds.x + bounds.width <= area.x + area.width + slack &&
    bounds.y + bounds.height <= area.y + area.height + slack
  );
}

/** What must stay in view is the panel; without one, a window may still rise above the work area. */
export function shouldPullInside(
  bounds: Rectangle,
  workArea: Rectangle,
  visibleContent?: VisibleWorkContent,
): boolean {
  const panel = resolveVisibleWorkBounds({ windowBounds: bounds, visibleContent });
  return panel ? !isBoundsContained(panel, workArea) : !isContainedExceptAbove(bounds, workArea);
}

/** A window larger than the area stands at its left or top edge. */
export function clampInside(bounds: Rectangle, area: Rectangle): Point {
  const clamp = (start: number, length: number, areaStart: number, areaLength: number) =>
    Math.round(Math.min(Math.max(start, areaStart), areaStart + Math.max(0, areaLength - length)));
  return {
    x: clamp(bounds.x, bounds.width, area.x, area.width),
    y: clamp(bounds.y, bounds.height, area.y, area.height),
  };
}

/** Keeps the panel inside the area; the transparent rest of the window may stick out. */
export function clampPanelInside(
  bounds: Rectangle,
  area: Rectangle,
  visibleContent?: VisibleWorkContent,
): Point {
  const panel = resolveVisibleWorkBounds({ windowBounds: bounds, visibleContent });
  if (!panel) return clampInside(bounds, area);
  const { x, y } = clampInside(panel, area);
  return { x, y: Math.round(y - (panel.y - bounds.y)) };
}

/** A window may go anywhere while it is dragged; once at rest its panel is in view. */
export function resolveDragBounds(drag: {
  phase: 'moving' | 'settled';
  bounds: Rectangle;
  workArea: Rectangle;
  visibleContent?: VisibleWorkContent;
}): Rectangle {
  const { phase, bounds, workArea, visibleContent } = drag;
  if (phase === 'moving') return bounds;
  return {
    ...bounds,
    ...clampPanelInside(bounds, workArea, visibleContent),
  };
}
