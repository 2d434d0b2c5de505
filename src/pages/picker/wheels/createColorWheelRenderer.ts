import { computed, effect, type ReadonlySignal } from '@preact/signals-react';
import { getColorPickerGamutCanvasBackground } from '../../../common/picker/theme';
import { getHueIndicatorPosition, getRingAngleOfHue } from '../../../workers/wheels/hueRing';
import {
  drawLayerBytes,
  getLayerPlace,
  type StaticLayer,
} from '../../../workers/wheels/staticLayers';
import { devicePixelRatio } from '../../kit/devicePixelRatio';
import { oncePerFrame } from '../../kit/oncePerFrame';
import { currentColor, hue } from '../state/colors/activeColor';
import { getColorWheelLayout, getColorWheelMetrics } from '../state/looks/wheelLayout';
import { getCenterIndicatorPosition } from './centerArea';
import { centerCoordinates } from './centerCoordinates';
import { drawCenterIndicator } from './centerIndicator';
import {
  type ColorWheelLook,
  getLookGeometry,
  isComponentHovered,
  isPSHueRing,
} from './colorWheelLook';
import { drawHueIndicator } from './hueIndicator';
import { createStaticLayerClient } from './staticLayerClient';

interface Picture {
  layer: StaticLayer;
  bitmap: ImageBitmap;
}

/**
 * Keeps a wheel's canvas as the colour, the look and the display want it, until it is disposed of. The
 * hue ring and the centre are pictures that a worker draws; the indicators are drawn here each time.
 */
export function createColorWheelRenderer(
  canvas: HTMLCanvasElement,
  look: ReadonlySignal<ColorWheelLook>,
  /** The preview ring takes the place of the centre's indicator. */
  isPreviewShown: ReadonlySignal<boolean>,
): () => void {
  const context = canvas.getContext('2d') as CanvasRenderingContext2D;
  const pictures: { ring?: Picture; center?: Picture } = {};
  const geometry = computed(() => getLookGeometry(look.value));
  const hasRing = computed(() => geometry.value.layoutStyle === 'ring');

  const client = createStaticLayerClient(
    new Worker(new URL('../../../workers/wheels/colorWheelStatic.ts', import.meta.url), {
      type: 'module',
    }),
    (layer, bitmap) => {
      pictures[layer.type]?.bitmap.close();
      pictures[layer.type] = { layer, bitmap };
      drawing.request();
    },
  );

  /** A new worker answers after a tenth of a second, and the wheel would be blank until then. */
  const request = (layer: StaticLayer) => {
    if (pictures[layer.type]) client.request(layer);
    else pictures[layer.type] = { layer, bitmap: drawBitmap(layer) };
  };

  const scene = computed(() => {
    const { mode, size, wheelStyle } = look.value;
    const { sectionWidth, canvasHeight } = getColorWheelLayout(size, wheelStyle);
    return {
      ratio: devicePixelRatio.value,
      width: sectionWidth,
      height: canvasHeight,
      size,
      isHovered: isComponentHovered(look.value),
      hueIndicator: hasRing.value && {
        position: getHueIndicatorPosition(hue.value, geometry.value, isPSHueRing.value),
        angle: getRingAngleOfHue(hue.value, isPSHueRing.value),
        hue: hue.value,
      },
      centerIndicator:
        hasRing.value &&
        !isPreviewShown.value &&
        getCenterIndicatorPosition(mode, geometry.value, centerCoordinates.value),
      color: currentColor.value,
    };
  });

  const drawing = oncePerFrame(() => {
    const { ratio, width, height, size, isHovered, hueIndicator, centerIndicator, color } =
      scene.peek();
    fitCanvas(canvas, Math.round(width * ratio), Math.round(height * ratio));
    context.setTransform(1, 0, 0, 1, 0, 0);
    context.clearRect(0, 0, canvas.width, canvas.height);
    if (hasRing.peek()) drawPicture(context, pictures.ring, ratio);
    drawPicture(context, pictures.center, ratio);
    context.scale(ratio, ratio);
    if (hueIndicator) drawHueIndicator(context, hueIndicator, size, isHovered);
    if (centerIndicator) drawCenterIndicator(context, centerIndicator, color, isHovered);
  });

  const endings = [
    effect(() => {
      if (!hasRing.value) return;
      const { size, wheelStyle } = look.value;
      const { canvasSize, canvasExtra } = getColorWheelMetrics(size, wheelStyle);
      request({
        type: 'ring',
        geometry: geometry.value,
        hueRingSize: canvasSize + canvasExtra,
        renderScale: devicePixelRatio.value,
        psHueRing: isPSHueRing.value,
      });
    }),
    effect(() => {
      const { mode, theme } = look.value;
      const { channel, alpha } = getColorPickerGamutCanvasBackground(theme);
      request({
        type: 'center',
        geometry: geometry.value,
        renderScale: devicePixelRatio.value,
        mode,
        hue: hue.value,
        hslPlaneBase: { channel, alpha },
      });
    }),
    effect(() => {
      scene.value;
      drawing.request();
    }),
  ];

  return () => {
    for (const end of endings) end();
    drawing.cancel();
    client.dispose();
    pictures.ring?.bitmap.close();
    pictures.center?.bitmap.close();
  };
}

function drawBitmap(layer: StaticLayer): ImageBitmap {
  const { bytes, side } = drawLayerBytes(layer);
  const canvas = new OffscreenCanvas(side, side);
  canvas.getContext('2d')?.putImageData(new ImageData(bytes, side), 0, 0);
  return canvas.transferToImageBitmap();
}

/** Setting the size of a canvas empties it, even to the same size. */
function fitCanvas(canvas: HTMLCanvasElement, width: number, height: number): void {
  if (canvas.width !== width) canvas.width = width;
  if (canvas.height !== height) canvas.height = height;
}

/** The picture may be of another display scale while a newer one is on its way. */
function drawPicture(
  context: CanvasRenderingContext2D,
  picture: Picture | undefined,
  ratio: number,
): void {
  if (!picture) return;
  const { left, top, side } = getLayerPlace(picture.layer);
  const scale = ratio / picture.layer.renderScale;
  context.drawImage(picture.bitmap, left * scale, top * scale, side * scale, side * scale);
}
