import type { Point, Rectangle, Size } from '../geometry';
import type { ColorPickTabPlacement } from './windowRecords';

/** Where a window opens, seen from the cursor. Configurations name a direction by its position. */
const colorPickOpenDirections = [
  'TOP',
  'BOTTOM',
  'LEFT',
  'RIGHT',
  'TOP_LEFT',
  'TOP_RIGHT',
  'BOTTOM_LEFT',
  'BOTTOM_RIGHT',
  'CENTER',
] as const;
export type ColorPickOpenDirection = (typeof colorPickOpenDirections)[number];

export function isCenterOpenDirection(index: unknown): boolean {
  return index === colorPickOpenDirections.indexOf('CENTER');
}

/** Where the tab rail stands until the window has been placed. */
export const DEFAULT_COLOR_PICK_TAB_PLACEMENT: Readonly<ColorPickTabPlacement> = {
  side: 'right',
  verticalAlign: 'bottom',
  cursorOffsetY: 0,
};

/** Gap between cursor and window, on each axis that the window moves along. */
const STRAIGHT_MOUSE_OFFSET = 70;
const DIAGONAL_MOUSE_OFFSET = 50;

export function resolveColorPickOpenDirection(
  index: number | null | undefined,
): ColorPickOpenDirection {
  return colorPickOpenDirections[index ?? 5] ?? 'TOP_RIGHT';
}

const isLeft = (direction: ColorPickOpenDirection) => direction.endsWith('LEFT');
const isRight = (direction: ColorPickOpenDirection) => direction.endsWith('RIGHT');
const isAbove = (direction: ColorPickOpenDirection) => direction.startsWith('TOP');
const isBelow = (direction: ColorPickOpenDirection) => direction.startsWith('BOTTOM');

/** The window's top-left corner; `centerOffset` is the point of the window that counts as its middle. */
export function computeColorPickWindowPosition(placement: {
  mouse: Point;
  size: Size;
  direction: ColorPickOpenDirection;
  centerOffset?: Point;
}): Point {
  const { mouse, size, direction, centerOffset } = placement;
  const gap = direction.includes('_') ? DIAGONAL_MOUSE_OFFSET : STRAIGHT_MOUSE_OFFSET;

  let x = mouse.x - size.width / 2;
  if (isLeft(direction)) x = mouse.x - size.width - gap;
  else if (isRight(direction)) x = mouse.x + gap;
  else if (direction === 'CENTER' && centerOffset) x = mouse.x - centerOffset.x;

  let y = mouse.y - (centerOffset?.y ?? size.height / 2);
  if (isAbove(direction)) y = mouse.y - size.height - gap;
  else if (isBelow(direction)) y = mouse.y + gap;

  return { x, y };
}

function resolveColorPickTabSide(direction: ColorPickOpenDirection): ColorPickTabPlacement['side'] {
  return isLeft(direction) ? 'left' : 'right';
}

/** The tab rail keeps to the end of the window that is nearer to the cursor. */
function resolveColorPickTabVerticalAlign(
  direction: ColorPickOpenDirection,
): ColorPickTabPlacement['verticalAlign'] {
  if (isAbove(direction)) return 'bottom';
  return isBelow(direction) ? 'top' : 'center';
}

export function resolveColorPickTabPlacement(placed: {
  direction: ColorPickOpenDirection;
  mouse: Point;
  windowBounds: Rectangle;
}): ColorPickTabPlacement {
  return {
    side: resolveColorPickTabSide(placed.direction),
    verticalAlign: resolveColorPickTabVerticalAlign(placed.direction),
    cursorOffsetY: Math.round(placed.mouse.y - placed.windowBounds.y),
    windowY: placed.windowBounds.y,
  };
}

/** A pinned window keeps its rail where the open direction puts it; the very same record if it is. */
export function resolveColorPickPinnedTabPlacement(
  placement: ColorPickTabPlacement,
  openDirection: number | null | undefined,
): ColorPickTabPlacement {
  if (openDirection === null || openDirection === undefined) return placement;
  const direction = resolveColorPickOpenDirection(openDirection);
  const side = resolveColorPickTabSide(direction);
  const verticalAlign = resolveColorPickTabVerticalAlign(direction);
  if (side === placement.side && verticalAlign === placement.verticalAlign) return placement;
  return { ...placement, side, verticalAlign };
}
