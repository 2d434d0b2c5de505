import { normalizeHue } from '../../common/color/hue';
import type { Point } from '../../common/geometry';
import type { ColorWheelGeometry } from './wheelGeometry';

/*
 * Red stands at the upper left and hues run clockwise. For "PS" red stands at the right and hues run
 * counter-clockwise, as that application shows them.
 */

const RED_ANGLE = 210;

/** The hue, in degrees, of a point given from the middle of the ring. */
export function getHueOfRingOffset(dx: number, dy: number, psDirection: boolean): number {
  const angle = (Math.atan2(psDirection ? -dy : dy, dx) * 180) / Math.PI;
  return normalizeHue(psDirection ? angle : angle - RED_ANGLE);
}

export function getHueFromPoint(
  { x, y }: Point,
  { centerX, centerY }: ColorWheelGeometry,
  psDirection: boolean,
): number {
  return getHueOfRingOffset(x - centerX, y - centerY, psDirection);
}

/** Clockwise from the right, in degrees: where a hue stands on the ring. */
export function getRingAngleOfHue(hue: number, psDirection: boolean): number {
  return psDirection ? -hue : (hue + RED_ANGLE) % 360;
}

/** On the middle line of the ring. */
export function getHueIndicatorPosition(
  hue: number,
  { centerX, centerY, outerRadius, innerRadius }: ColorWheelGeometry,
  psDirection: boolean,
): Point {
  const angle = (getRingAngleOfHue(hue, psDirection) * Math.PI) / 180;
  const radius = (outerRadius + innerRadius) / 2;
  return { x: centerX + Math.cos(angle) * radius, y: centerY + Math.sin(angle) * radius };
}
