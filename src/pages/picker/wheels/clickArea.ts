import type { Point } from '../../../common/geometry';
import type { ColorWheelMode } from '../../../common/picker/colorModes';
import type { ColorWheelGeometry } from '../../../workers/wheels/wheelGeometry';
import { toTriangleUnits } from './centerArea';
import { isPointInAxisAlignedRect } from './hueBar';

type ColorWheelHitArea = 'hueRing' | 'centerArea';

/** A press this far outside the ring still takes it; inside it belongs to the centre. */
const RING_REACH = 10;
/** The indicator can be taken where it hangs over the edge of the centre area. */
const INDICATOR_REACH = 10;
/** How much larger than the triangle the area is that takes presses. */
const TRIANGLE_REACH = 1 / 0.95;

/** What a press on the wheel's canvas starts; `indicator` is the place of the present colour. */
export function checkClickArea(
  point: Point,
  geometry: ColorWheelGeometry,
  mode: ColorWheelMode,
  indicator: Point,
): ColorWheelHitArea | null {
  if (geometry.layoutStyle === 'bar') return isInSquare(point, geometry) ? 'centerArea' : null;

  const { centerX, centerY, innerRadius, outerRadius } = geometry;
  const distance = Math.hypot(point.x - centerX, point.y - centerY);
  if (distance > innerRadius && distance < outerRadius + RING_REACH) return 'hueRing';

  const isNearIndicator =
    Math.hypot(point.x - indicator.x, point.y - indicator.y) <= INDICATOR_REACH;
  const isInCenter = mode === 'hsl' ? isInTriangle(point, geometry) : isInSquare(point, geometry);
  return isInCenter || isNearIndicator ? 'centerArea' : null;
}

function isInSquare(point: Point, { centerX, centerY, squareSize }: ColorWheelGeometry): boolean {
  return isPointInAxisAlignedRect(point, {
    left: centerX - squareSize / 2,
    top: centerY - squareSize / 2,
    width: squareSize,
    height: squareSize,
  });
}

function isInTriangle(point: Point, geometry: ColorWheelGeometry): boolean {
  const { x, y } = toTriangleUnits(point, geometry);
  const slope = Math.sqrt(3) * y;
  // Each side is the distance from the centre in units of that of the edge.
  return Math.max(-2 * x, x - slope, x + slope) <= TRIANGLE_REACH;
}
