import { clamp } from '../../../common/color/clamp';
import type { Hsl, Hsv } from '../../../common/color/spaces';
import type { Point } from '../../../common/geometry';
import type { ColorWheelMode } from '../../../common/picker/colorModes';
import type { ColorWheelGeometry } from '../../../workers/wheels/wheelGeometry';
import {
  fromNormalizedHslTrianglePoint,
  snapToNormalizedHslTriangle,
  toNormalizedHslTrianglePoint,
} from './hslTriangle';

/*
 * The square shows saturation to the right and value upwards, the triangle what hslTriangle.ts tells.
 * All numbers of colours are in percent.
 */

/** The coordinates of one colour in the spaces that the centre can show. */
export interface CenterCoordinates {
  saturation: number;
  lightness: number;
  hsvSaturation: number;
  hsvValue: number;
  vhsvSaturation: number;
  vhsvValue: number;
}

export function getCenterIndicatorPosition(
  mode: ColorWheelMode,
  geometry: ColorWheelGeometry,
  color: CenterCoordinates,
): Point {
  if (mode === 'hsl') return hslToPosition(color.saturation, color.lightness, geometry);
  return mode === 'vhsv'
    ? hsvToPosition(color.vhsvSaturation, color.vhsvValue, geometry)
    : hsvToPosition(color.hsvSaturation, color.hsvValue, geometry);
}

export function hsvToPosition(s: number, v: number, geometry: ColorWheelGeometry): Point {
  const { squareSize } = geometry;
  const { left, top } = squareCorner(geometry);
  return {
    x: left + (clamp(s, 0, 100) / 100) * squareSize,
    y: top + ((100 - clamp(v, 0, 100)) / 100) * squareSize,
  };
}

export function hslToPosition(s: number, l: number, geometry: ColorWheelGeometry): Point {
  return fromTriangleUnits(toNormalizedHslTrianglePoint(s, l), geometry);
}

/** Brings a point onto the square; how far it was away does not matter. */
function getHSVMagneticPosition({ x, y }: Point, geometry: ColorWheelGeometry): Point {
  const { squareSize } = geometry;
  const { left, top } = squareCorner(geometry);
  return { x: clamp(x, left, left + squareSize), y: clamp(y, top, top + squareSize) };
}

/** Brings a point onto the triangle, along the line to the corner opposite the edge it passed. */
function getHSLMagneticPoint(point: Point, geometry: ColorWheelGeometry): Point {
  const normalized = toTriangleUnits(point, geometry);
  const snapped = snapToNormalizedHslTriangle(normalized);
  return snapped === normalized ? point : fromTriangleUnits(snapped, geometry);
}

export function getClampedCenterPoint(
  point: Point,
  geometry: ColorWheelGeometry,
  mode: ColorWheelMode,
): Point {
  return mode === 'hsl'
    ? getHSLMagneticPoint(point, geometry)
    : getHSVMagneticPosition(point, geometry);
}

/** Of the nearest colour on the square; HSV and V-HSV lie on it alike. */
export function positionToHSV(point: Point, geometry: ColorWheelGeometry): Pick<Hsv, 's' | 'v'> {
  const { squareSize } = geometry;
  const { left, top } = squareCorner(geometry);
  return {
    s: clamp(((point.x - left) / squareSize) * 100, 0, 100),
    v: clamp(100 - ((point.y - top) / squareSize) * 100, 0, 100),
  };
}

export function positionToHSL(point: Point, geometry: ColorWheelGeometry): Pick<Hsl, 's' | 'l'> {
  return fromNormalizedHslTrianglePoint(
    snapToNormalizedHslTriangle(toTriangleUnits(point, geometry)),
  );
}

function squareCorner({ centerX, centerY, squareSize }: ColorWheelGeometry) {
  return { left: centerX - squareSize / 2, top: centerY - squareSize / 2 };
}

export function toTriangleUnits({ x, y }: Point, geometry: ColorWheelGeometry): Point {
  const { hslCenterX, centerY, centerAreaRadius } = geometry;
  return { x: (x - hslCenterX) / centerAreaRadius, y: (y - centerY) / centerAreaRadius };
}

function fromTriangleUnits({ x, y }: Point, geometry: ColorWheelGeometry): Point {
  const { hslCenterX, centerY, centerAreaRadius } = geometry;
  return { x: hslCenterX + x * centerAreaRadius, y: centerY + y * centerAreaRadius };
}
