import type { ColorWheelMode } from '../picker/colorModes';
import { drawColorSquare, HSV_SQUARE_RENDER_SCALE } from './drawColorSquare';
import {
  drawHslTriangle,
  getHslTriangleDisplaySize,
  HSL_TRIANGLE_RENDER_SCALE,
  type HslPlaneBase,
} from './drawHslTriangle';
import { drawHueRing } from './drawHueRing';
import type { ColorWheelGeometry } from './wheelGeometry';

/** The pictures of a wheel that do not change with every colour; a worker draws them. */
export interface HueRingLayer {
  type: 'ring';
  geometry: ColorWheelGeometry;
  /** Side of the picture, in pixels of the page. */
  hueRingSize: number;
  /** Pixels of the display for each pixel of the page. */
  renderScale: number;
  psHueRing: boolean;
}

export interface CenterLayer {
  type: 'center';
  geometry: ColorWheelGeometry;
  mode: ColorWheelMode;
  hue: number;
  hslPlaneBase: HslPlaneBase;
}

export type StaticLayer = HueRingLayer | CenterLayer;

export function getLayerSide(layer: StaticLayer): number {
  if (layer.type === 'ring') return Math.round(layer.hueRingSize * layer.renderScale);
  return layer.mode === 'hsl'
    ? getHslTriangleDisplaySize(layer.geometry) * HSL_TRIANGLE_RENDER_SCALE
    : layer.geometry.squareSize * HSV_SQUARE_RENDER_SCALE;
}

/** `pixels` is a square picture of the layer's side, and transparent. */
export function drawLayer(pixels: Int32Array, layer: StaticLayer): void {
  const side = getLayerSide(layer);
  if (layer.type === 'ring') {
    drawHueRing(pixels, side, layer.hueRingSize, layer.geometry, layer.psHueRing);
  } else if (layer.mode === 'hsl') {
    drawHslTriangle(pixels, side, layer.hue, layer.geometry, layer.hslPlaneBase);
  } else {
    drawColorSquare(pixels, side, layer.hue, layer.mode);
  }
}
