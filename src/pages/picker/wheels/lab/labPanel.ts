import { clamp } from '../../../../common/color/clamp';
import type { CieLab } from '../../../../common/color/spaces';
import type { Point } from '../../../../common/geometry';
import type { LabRange } from '../../../../workers/lab/labRanges';

/**
 * The hidden colour panel: the plane of a and b, and below it the lightness axis. Points are in pixels
 * from the plane's top left corner.
 */
export interface LabPanelGeometry {
  mainCanvasSize: number;
  axisWidth: number;
  axisHeight: number;
  /** Between plane and axis. */
  footerMarginTop: number;
}

type LabMouseArea = 'lAxis' | 'mainCanvas' | 'indicatorRing' | 'none';

/** Around the colour's place, also where it reaches over the plane's edge. */
const INDICATOR_RING_RADIUS = 10;

export function getSelectionCirclePosition(
  { a, b }: Pick<CieLab, 'a' | 'b'>,
  { aMin, aMax, bMin, bMax }: LabRange,
  { mainCanvasSize }: Pick<LabPanelGeometry, 'mainCanvasSize'>,
): Point {
  return {
    x: ((a - aMin) / (aMax - aMin)) * mainCanvasSize,
    y: ((bMax - b) / (bMax - bMin)) * mainCanvasSize,
  };
}

/** The colour of the plane that is nearest to the point. */
export function getLabABFromPoint(
  point: Point,
  { aMin, aMax, bMin, bMax }: LabRange,
  geometry: LabPanelGeometry,
): Pick<CieLab, 'a' | 'b'> {
  const { x, y } = clampToMainCanvas(point, geometry);
  return {
    a: aMin + (x / geometry.mainCanvasSize) * (aMax - aMin),
    b: bMax - (y / geometry.mainCanvasSize) * (bMax - bMin),
  };
}

export function getLAxisIndicatorPosition(
  L: number,
  { lMin, lMax }: LabRange,
  { mainCanvasSize, footerMarginTop, axisWidth, axisHeight }: LabPanelGeometry,
): Point {
  return {
    x: ((L - lMin) / (lMax - lMin)) * axisWidth,
    y: mainCanvasSize + footerMarginTop + axisHeight / 2,
  };
}

export function getLabAxisValueFromPointX(
  x: number,
  { lMin, lMax }: LabRange,
  { axisWidth }: LabPanelGeometry,
): number {
  return lMin + clamp(x / axisWidth, 0, 1) * (lMax - lMin);
}

export function isPointInLabMainCanvas({ x, y }: Point, { mainCanvasSize }: LabPanelGeometry) {
  return x >= 0 && x <= mainCanvasSize && y >= 0 && y <= mainCanvasSize;
}

export function clampToMainCanvas({ x, y }: Point, { mainCanvasSize }: LabPanelGeometry): Point {
  return { x: clamp(x, 0, mainCanvasSize), y: clamp(y, 0, mainCanvasSize) };
}

export function getLabMouseArea(
  point: Point,
  geometry: LabPanelGeometry,
  selected: Point,
): LabMouseArea {
  const { mainCanvasSize, footerMarginTop, axisWidth, axisHeight } = geometry;
  const axisY = point.y - mainCanvasSize - footerMarginTop;
  if (point.x >= 0 && point.x <= axisWidth && axisY >= 0 && axisY <= axisHeight) return 'lAxis';
  if (isPointInLabMainCanvas(point, geometry)) return 'mainCanvas';
  const distance = Math.hypot(point.x - selected.x, point.y - selected.y);
  return distance <= INDICATOR_RING_RADIUS ? 'indicatorRing' : 'none';
}
