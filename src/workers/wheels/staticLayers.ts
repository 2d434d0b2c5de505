import type { ColorWheelMode } from '../../common/picker/colorModes';
import { drawColorSquare } from './drawColorSquare';
import { drawHslTriangle, type HslPlaneBase, NO_PLANE } from './drawHslTriangle';
import { drawHueRing } from './drawHueRing';
import type { ColorWheelGeometry } from './wheelGeometry';

/**
 * The pictures of a wheel that do not change with every colour. They have the display's own pixels: there
 * is nothing to scale, so edges stay sharp and a drag moves few bytes.
 */
export type StaticLayer = HueRingLayer | CenterLayer;

interface LayerBase {
  geometry: ColorWheelGeometry;
  /** Pixels of the display for each pixel of the page. */
  renderScale: number;
}

export interface HueRingLayer extends LayerBase {
  type: 'ring';
  /** Side of the picture, in pixels of the page. */
  hueRingSize: number;
  psHueRing: boolean;
}

export interface CenterLayer extends LayerBase {
  type: 'center';
  mode: ColorWheelMode;
  hue: number;
  hslPlaneBase: HslPlaneBase;
}

/** Where a layer's square picture lies on the wheel's canvas, in whole pixels of the display. */
export function getLayerPlace(layer: StaticLayer): { left: number; top: number; side: number } {
  const { centerX, centerY } = layer.geometry;
  const { renderScale } = layer;
  const size = getLayerSize(layer);
  return {
    left: Math.round((centerX - size / 2) * renderScale),
    top: Math.round((centerY - size / 2) * renderScale),
    side: Math.round(size * renderScale),
  };
}

function getLayerSize(layer: StaticLayer): number {
  if (layer.type === 'ring') return layer.hueRingSize;
  const { layoutStyle, innerRadius, squareSize } = layer.geometry;
  // The square, which is the plane of the triangle, too; inside a ring all that there is.
  return layer.mode === 'hsl' && layoutStyle === 'ring' ? 2 * innerRadius : squareSize;
}

/** `pixels` is the layer's picture; that of a ring is still transparent. */
export function drawLayer(pixels: Int32Array, layer: StaticLayer): void {
  const { geometry, renderScale } = layer;
  const { left, top, side } = getLayerPlace(layer);
  if (layer.type === 'ring') {
    drawHueRing(pixels, side, layer.hueRingSize, geometry, layer.psHueRing);
  } else if (layer.mode === 'hsl') {
    const { hslCenterX, centerY, centerAreaRadius, layoutStyle } = geometry;
    const triangle = {
      center: { x: hslCenterX * renderScale - left, y: centerY * renderScale - top },
      radius: centerAreaRadius * renderScale,
    };
    const base = layoutStyle === 'bar' ? layer.hslPlaneBase : NO_PLANE;
    drawHslTriangle(pixels, side, layer.hue, triangle, base);
  } else {
    drawColorSquare(pixels, side, layer.hue, layer.mode);
  }
}

/** The layer's picture as a canvas takes it. That of a centre can be drawn over the last one. */
export function drawLayerImage(layer: StaticLayer, last?: ImageData): ImageData {
  const { side } = getLayerPlace(layer);
  const image = last?.width === side ? last : new ImageData(side, side);
  drawLayer(new Int32Array(image.data.buffer), layer);
  return image;
}
