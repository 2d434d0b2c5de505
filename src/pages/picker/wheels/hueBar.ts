import { clamp } from '../../../common/color/clamp';
import type { Point } from '../../../common/geometry';

/** As the page measures elements. */
export interface MeasuredRect {
  left: number;
  top: number;
  width: number;
  height: number;
}

/** The bar's right end is red again, and a drag stops just before it. */
const LAST_HUE = 359;

/** Nothing when the bar has no width, as in a hidden tab. */
export function getHueFromBarPoint({ x }: Point, bar: MeasuredRect): number | undefined {
  if (bar.width <= 0) return undefined;
  return clamp(((x - bar.left) / bar.width) * 360, 0, LAST_HUE);
}

export function getHueBarIndicatorRect(
  bar: MeasuredRect,
  hue: number,
  width: number,
  height: number,
): MeasuredRect {
  const centerX = bar.left + (clamp(hue, 0, 360) / 360) * bar.width;
  const centerY = bar.top + bar.height / 2;
  return { left: centerX - width / 2, top: centerY - height / 2, width, height };
}

/** Points on the edges count as inside. */
export function isPointInAxisAlignedRect({ x, y }: Point, rect: MeasuredRect): boolean {
  const { left, top, width, height } = rect;
  return x >= left && x <= left + width && y >= top && y <= top + height;
}

/** The indicator is higher than the bar and can be taken where it overhangs. */
export function isPointInHueBarHitArea(
  point: Point,
  bar: MeasuredRect,
  indicator: MeasuredRect,
): boolean {
  return isPointInAxisAlignedRect(point, bar) || isPointInAxisAlignedRect(point, indicator);
}
