import type { ColorWheelStyle } from '../../common/picker/colorModes';

/** What the size level and the style of a wheel settle; pixels of the page. */
export interface ColorWheelMetrics {
  /** Of the whole section; the wheel stands in its middle. */
  renderWidth: number;
  canvasSize: number;
  padding: number;
  hueRingWidth: number;
  /** Null when the size follows from the rest, as in the bar layout. */
  squareSize: number | null;
  ringTopOffset: number;
  layoutStyle: ColorWheelStyle;
  canvasExtra: number;
}

/** Pixels from the top-left corner of the wheel's canvas, y downwards. */
export interface ColorWheelGeometry {
  layoutStyle: ColorWheelStyle;
  /** Of the ring and the square. */
  centerX: number;
  centerY: number;
  /** Of the hue ring; 0 without one. */
  outerRadius: number;
  innerRadius: number;
  /** From the triangle's centre to its corners. */
  centerAreaRadius: number;
  squareSize: number;
  /** In the bar layout the triangle's centre is not the middle of its width. */
  hslCenterX: number;
}

/** Between the hue ring and the corners of the triangle. */
const CENTER_AREA_GAP = 6;

export function resolveColorWheelGeometry(metrics: ColorWheelMetrics): ColorWheelGeometry {
  const { layoutStyle, canvasSize } = metrics;
  const centerX = metrics.renderWidth / 2;
  if (layoutStyle === 'bar') {
    const side = metrics.squareSize ?? canvasSize;
    // As high as the square.
    const centerAreaRadius = side / Math.sqrt(3);
    return {
      layoutStyle,
      centerX,
      centerY: side / 2,
      outerRadius: 0,
      innerRadius: 0,
      centerAreaRadius,
      squareSize: side,
      hslCenterX: centerX - centerAreaRadius / 4,
    };
  }
  const outerRadius = (canvasSize + metrics.canvasExtra) / 2 - metrics.padding;
  const innerRadius = outerRadius - metrics.hueRingWidth;
  const centerAreaRadius = innerRadius - CENTER_AREA_GAP;
  return {
    layoutStyle,
    centerX,
    centerY: outerRadius + metrics.ringTopOffset,
    outerRadius,
    innerRadius,
    centerAreaRadius,
    squareSize: metrics.squareSize ?? Math.round(centerAreaRadius * 1.35),
    hslCenterX: centerX,
  };
}
