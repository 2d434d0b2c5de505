import { clamp } from '../../../common/color/clamp';
import type { Point } from '../../../common/geometry';
import type { ColorWheelMode } from '../../../common/picker/colorModes';
import type { ColorWheelGeometry } from '../../../workers/wheels/wheelGeometry';
import {
  hue,
  updateColorWheelFromVhsv,
  updateHsvSaturationValue,
  updateSaturationLightness,
} from '../state/colors/activeColor';
import { positionToHSL, positionToHSV } from './centerArea';
import { centerCoordinates } from './centerCoordinates';
import {
  clampNormalizedHslTrianglePoint,
  fromNormalizedHslTrianglePoint,
  toNormalizedHslTrianglePoint,
} from './hslTriangle';

/** Percent of saturation or value for each unit of the ball. */
const HSV_BALL_SENSITIVITY = 0.1;
/** In the triangle's own units, of which its left side is 1.7 long. */
const HSL_BALL_SENSITIVITY = 0.001;

/** Gives the colour under edit the coordinates of a point in the centre; its hue stays. */
export function applyCenterDrag(
  point: Point,
  geometry: ColorWheelGeometry,
  mode: ColorWheelMode,
): void {
  if (mode === 'hsl') {
    const { s, l } = positionToHSL(point, geometry);
    updateSaturationLightness(s, l);
    return;
  }
  const { s, v } = positionToHSV(point, geometry);
  if (mode === 'vhsv') updateColorWheelFromVhsv(hue.peek(), s, v);
  else updateHsvSaturationValue(s, v);
}

/** To the right there is more saturation; upwards (positive) there is more value, or white. */
export function applyCenterBallMove(dx: number, dy: number, mode: ColorWheelMode): void {
  const color = centerCoordinates.peek();
  if (mode === 'hsl') {
    const { x, y } = toNormalizedHslTrianglePoint(color.saturation, color.lightness);
    const { s, l } = fromNormalizedHslTrianglePoint(
      clampNormalizedHslTrianglePoint({
        x: x + dx * HSL_BALL_SENSITIVITY,
        y: y - dy * HSL_BALL_SENSITIVITY,
      }),
    );
    updateSaturationLightness(s, l);
    return;
  }
  const move = (percent: number, delta: number) =>
    clamp(percent + delta * HSV_BALL_SENSITIVITY, 0, 100);
  if (mode === 'vhsv') {
    updateColorWheelFromVhsv(hue.peek(), move(color.vhsvSaturation, dx), move(color.vhsvValue, dy));
  } else {
    updateHsvSaturationValue(move(color.hsvSaturation, dx), move(color.hsvValue, dy));
  }
}
