/** The dragged component's way up and down, in pixels of the window. */
export interface ColorPickerDragMotion {
  /** Null before the first clear movement. */
  direction: 'up' | 'down' | null;
  /** Where the direction was last decided. */
  lastClientY: number;
  /** From the component's top to the pointer. */
  offsetY: number;
  height: number;
  top: number;
  bottom: number;
}

export interface ColorPickerAutoScrollIntent {
  direction: 'up' | 'down';
  /** Pixels in a second. */
  speed: number;
}

/** A hand that trembles less than this keeps its direction. */
const DIRECTION_THRESHOLD = 4;

const ZONE_OUTSIDE = 20;
const ZONE_INSIDE = 12;
const SLOWEST = 50;
const FASTEST = 400;

export function startColorPickerDragMotion(
  clientY: number,
  offsetY: number,
  height: number,
): ColorPickerDragMotion {
  const top = clientY - offsetY;
  return { direction: null, lastClientY: clientY, offsetY, height, top, bottom: top + height };
}

export function updateColorPickerDragMotion(
  motion: ColorPickerDragMotion,
  clientY: number,
): ColorPickerDragMotion {
  const way = clientY - motion.lastClientY;
  const top = clientY - motion.offsetY;
  const moved = { ...motion, top, bottom: top + motion.height };
  if (Math.abs(way) < DIRECTION_THRESHOLD) return moved;
  return { ...moved, direction: way < 0 ? 'up' : 'down', lastClientY: clientY };
}

/** The edge that goes ahead: with it a component passes others, and reaches the end of the area. */
export function getColorPickerDragBoundaryY(motion: ColorPickerDragMotion): number {
  if (motion.direction === 'up') return motion.top;
  return motion.direction === 'down' ? motion.bottom : motion.top + motion.height / 2;
}

/** Scrolls ahead of a component that comes near the edge, the faster the further out it is. */
export function getColorPickerAutoScrollIntent(
  y: number,
  direction: 'up' | 'down',
  area: { top: number; bottom: number },
): ColorPickerAutoScrollIntent | null {
  const outside = direction === 'up' ? area.top - y : y - area.bottom;
  if (outside < -ZONE_INSIDE || outside > ZONE_OUTSIDE) return null;
  const ratio = (outside + ZONE_INSIDE) / (ZONE_INSIDE + ZONE_OUTSIDE);
  return { direction, speed: SLOWEST + (FASTEST - SLOWEST) * ratio };
}
