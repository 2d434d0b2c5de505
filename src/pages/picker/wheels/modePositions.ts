import { labToLinearRgb, linearRgbToLab } from '../../../common/color/cieLab';
import { clamp } from '../../../common/color/clamp';
import { hslUiToHsvUi, hslUiToLinearRgb, linearRgbToHslUi } from '../../../common/color/hsl';
import type { CieLab, Hsl } from '../../../common/color/spaces';
import { linearRgbToVhsvUi } from '../../../common/color/vhsv';
import type { Point } from '../../../common/geometry';
import type { ColorWheelMode } from '../../../common/picker/colorModes';
import type { ColorWheelGeometry } from '../../../workers/wheels/wheelGeometry';
import { getClampedCenterPoint, hslToPosition, hsvToPosition } from './centerArea';

/** A wheel, or the hidden colour panel in one of its two modes. */
export type PositionMode = ColorWheelMode | 'cmyk' | 'full';

/** The canvases that positions lie on, and the present colour. */
export interface PositionView {
  wheel: ColorWheelGeometry;
  /** The Lab plane inside its canvas. */
  plane: { canvasSize: number; padding: number };
  hsl: Hsl;
  labL: number;
}

/** Positions count 256 steps of a and b across the plane, the plane itself 255 (see `LAB_RANGES`). */
const LAB_SPAN = 256;
const LAB_MIN = -128;

function labToPlanePosition({ a, b }: CieLab, { plane }: PositionView): Point {
  const place = (value: number) =>
    ((value - LAB_MIN) / LAB_SPAN) * plane.canvasSize + plane.padding;
  return { x: place(a), y: place(-b) };
}

function planePositionToLab({ x, y }: Point, { plane, labL }: PositionView): CieLab {
  const value = (place: number) =>
    ((place - plane.padding) / plane.canvasSize) * LAB_SPAN + LAB_MIN;
  return { L: labL, a: value(x), b: -value(y) };
}

/**
 * Where a colour that is shown at `point` in one mode stands in another. Two squares, or two planes,
 * share their positions; coming from a wheel it is the present colour that counts.
 */
export function convertColorPositionBetweenModes(
  point: Point,
  source: PositionMode,
  target: PositionMode,
  view: PositionView,
): Point {
  if (isPlane(source)) {
    const onPlane = clampToPlane(point, view);
    if (isPlane(target)) return onPlane;
    const lab = planePositionToLab(onPlane, view);
    return hslToWheelPosition(linearRgbToHslUi(labToLinearRgb(lab)), target, view);
  }
  const { h, s, l } = view.hsl;
  if (isPlane(target)) return labToPlanePosition(linearRgbToLab(hslUiToLinearRgb(h, s, l)), view);
  const isSameArea = (source === 'hsl') === (target === 'hsl');
  return isSameArea
    ? getClampedCenterPoint(point, view.wheel, target)
    : hslToWheelPosition(view.hsl, target, view);
}

/** Where a Lab colour stands in a mode. */
export function labColorToTargetPosition(
  lab: CieLab,
  mode: PositionMode,
  view: PositionView,
): Point {
  if (isPlane(mode)) return labToPlanePosition(lab, view);
  const linear = labToLinearRgb(lab);
  if (mode !== 'vhsv') return hslToWheelPosition(linearRgbToHslUi(linear), mode, view);
  const { s, v } = linearRgbToVhsvUi(linear);
  return hsvToPosition(s, v, view.wheel);
}

function isPlane(mode: PositionMode): mode is 'cmyk' | 'full' {
  return mode === 'cmyk' || mode === 'full';
}

function clampToPlane({ x, y }: Point, { plane }: PositionView): Point {
  const { padding, canvasSize } = plane;
  const hold = (value: number) => clamp(value, padding, padding + canvasSize);
  return { x: hold(x), y: hold(y) };
}

/** A V-HSV wheel is treated as the HSV wheel for which others take it. */
function hslToWheelPosition({ h, s, l }: Hsl, mode: ColorWheelMode, view: PositionView): Point {
  if (mode === 'hsl') return hslToPosition(s, l, view.wheel);
  const hsv = hslUiToHsvUi(h, s, l);
  return hsvToPosition(hsv.s, hsv.v, view.wheel);
}
