import type { Point, Rectangle, Size } from '../../../common/geometry';
import type { VisibleWorkContent } from './registry';
import { resolveColorPickVisibleWorkBounds } from './visibleContent';

/** Window systems report bounds that are a pixel off. */
const colorPickWorkAreaContainSlack = 1;

export function isColorPickBoundsVisible(bounds: Rectangle, workAreas: Rectangle[]): boolean {
  return workAreas.some(
    area =>
      bounds.x < area.x + area.width &&
      bounds.x + bounds.width > area.x &&
      bounds.y < area.y + area.height &&
      bounds.y + bounds.height > area.y,
  );
}

export function isColorPickConfiguredPositionVisible(place: {
  position: Point;
  size: Size;
  screens: Rectangle[];
}): boolean {
  return isColorPickBoundsVisible({ ...place.position, ...place.size }, place.screens);
}

function isColorPickBoundsContained(bounds: Rectangle, area: Rectangle): boolean {
  return isContainedExceptAbove(bounds, area) && !sticksOutAbove(bounds, area);
}

function sticksOutAbove(bounds: Rectangle, area: Rectangle): boolean {
  return bounds.y < area.y - colorPickWorkAreaContainSlack;
}

function isContainedExceptAbove(bounds: Rectangle, area: Rectangle): boolean {
  const slack = colorPickWorkAreaContainSlack;
  return (
    bounds.x >= area.x - slack &&
    bounds.x + bounds.width <= area.x + area.width + slack &&
    bounds.y + bounds.height <= area.y + area.height + slack
  );
}

/** What must stay in view is the panel; without one, a window may still rise above the work area. */
export function shouldPullColorPickWindowInsideWorkArea(
  bounds: Rectangle,
  workArea: Rectangle,
  visibleContent?: VisibleWorkContent,
): boolean {
  const panel = resolveColorPickVisibleWorkBounds({ windowBounds: bounds, visibleContent });
  return panel
    ? !isColorPickBoundsContained(panel, workArea)
    : !isContainedExceptAbove(bounds, workArea);
}

/** A window larger than the area stands at its left or top edge. */
export function clampColorPickWindowBounds(bounds: Rectangle, area: Rectangle): Point {
  const clamp = (start: number, length: number, areaStart: number, areaLength: number) =>
    Math.round(Math.min(Math.max(start, areaStart), areaStart + Math.max(0, areaLength - length)));
  return {
    x: clamp(bounds.x, bounds.width, area.x, area.width),
    y: clamp(bounds.y, bounds.height, area.y, area.height),
  };
}

/** Keeps the panel inside the area; the transparent rest of the window may stick out. */
export function clampColorPickWindowBoundsByVisibleContent(
  bounds: Rectangle,
  area: Rectangle,
  visibleContent?: VisibleWorkContent,
): Point {
  const panel = resolveColorPickVisibleWorkBounds({ windowBounds: bounds, visibleContent });
  if (!panel) return clampColorPickWindowBounds(bounds, area);
  const { x, y } = clampColorPickWindowBounds(panel, area);
  return { x, y: Math.round(y - (panel.y - bounds.y)) };
}

/** A window may go anywhere while it is dragged; once at rest its panel is in view. */
export function resolveColorPickWindowDragBounds(drag: {
  phase: 'moving' | 'settled';
  bounds: Rectangle;
  workArea: Rectangle;
  visibleContent?: VisibleWorkContent;
}): Rectangle {
  const { phase, bounds, workArea, visibleContent } = drag;
  if (phase === 'moving') return bounds;
  return {
    ...bounds,
    ...clampColorPickWindowBoundsByVisibleContent(bounds, workArea, visibleContent),
  };
}
