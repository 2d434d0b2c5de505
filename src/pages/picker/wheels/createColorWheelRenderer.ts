import { computed, effect, type ReadonlySignal } from '@preact/signals-react';
import { getColorPickerGamutCanvasBackground } from '../../../common/picker/theme';
import { getCenterIndicatorPosition } from '../../../common/wheels/centerArea';
import { getHslTriangleDisplaySize } from '../../../common/wheels/drawHslTriangle';
import { getHueIndicatorPosition, getRingAngleOfHue } from '../../../common/wheels/hueRing';
import type { StaticLayer } from '../../../common/wheels/staticLayers';
import { devicePixelRatio } from '../components/chips/devicePixelRatio';
import { currentColor, hue } from '../state/colors/activeColor';
import { getColorWheelLayout, getColorWheelMetrics } from '../state/looks/wheelLayout';
import { centerCoordinates } from './centerCoordinates';
import { drawCenterIndicator } from './centerIndicator';
import {
  type ColorWheelLook,
  getLookGeometry,
  isPSHueRing,
  isWheelHovered,
} from './colorWheelLook';
import { drawHueIndicator } from './hueIndicator';
import { oncePerFrame } from './oncePerFrame';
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
    new Worker(new URL('../../../workers/colorWheelStatic.ts', import.meta.url), {
      type: 'module',
    }),
    (layer, bitmap) => {
      pictures[layer.type]?.bitmap.close();
      pictures[layer.type] = { layer, bitmap };
      drawing.request();
    },
  );

  const scene = computed(() => {
    const { mode, size, wheelStyle } = look.value;
    const { sectionWidth, canvasHeight } = getColorWheelLayout(size, wheelStyle);
    return {
      ratio: devicePixelRatio.value,
      width: sectionWidth,
      height: canvasHeight,
      size,
      isHovered: isWheelHovered(look.value),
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
    const { ratio, width, height, size, hueIndicator, centerIndicator, color, ...rest } =
      scene.peek();
    fitCanvas(canvas, Math.round(width * ratio), Math.round(height * ratio));
    context.setTransform(1, 0, 0, 1, 0, 0);
    context.clearRect(0, 0, canvas.width, canvas.height);
    context.imageSmoothingQuality = 'high';
    if (hasRing.peek()) drawPicture(context, pictures.ring, ratio);
    drawPicture(context, pictures.center, ratio);
    context.scale(ratio, ratio);
    if (hueIndicator) drawHueIndicator(context, hueIndicator, size, rest.isHovered);
    if (centerIndicator) drawCenterIndicator(context, centerIndicator, color, rest.isHovered);
  });

  const endings = [
    effect(() => {
      if (!hasRing.value) return;
      const { size, wheelStyle } = look.value;
      const { canvasSize, canvasExtra } = getColorWheelMetrics(size, wheelStyle);
      client.request({
        type: 'ring',
        geometry: geometry.value,
        hueRingSize: canvasSize + canvasExtra,
        renderScale: Math.max(1, devicePixelRatio.value),
        psHueRing: isPSHueRing.value,
      });
    }),
    effect(() => {
      const { mode, theme } = look.value;
      const { channel, alpha } = getColorPickerGamutCanvasBackground(theme);
      client.request({
        type: 'center',
        geometry: geometry.value,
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

/** Setting the size of a canvas empties it, even to the same size. */
function fitCanvas(canvas: HTMLCanvasElement, width: number, height: number): void {
  if (canvas.width !== width) canvas.width = width;
  if (canvas.height !== height) canvas.height = height;
}

/** Places the picture where its own geometry says: a newer one may still be on its way. */
function drawPicture(
  context: CanvasRenderingContext2D,
  picture: Picture | undefined,
  ratio: number,
): void {
  if (!picture) return;
  const { layer, bitmap } = picture;
  const { centerX, centerY, hslCenterX, squareSize } = layer.geometry;
  if (layer.type === 'center' && layer.mode === 'hsl') {
    const size = getHslTriangleDisplaySize(layer.geometry) * ratio;
    const [left, top] = [hslCenterX * ratio - size / 2, centerY * ratio - size / 2];
    context.drawImage(bitmap, left, top, size, size);
    return;
  }
  // On whole pixels of the display, so that the ring is not drawn a second time and edges stay sharp.
  const size = layer.type === 'ring' ? layer.hueRingSize : squareSize;
  const left = Math.round((centerX - size / 2) * ratio);
  const top = Math.round((centerY - size / 2) * ratio);
  const side = Math.round(size * ratio);
  context.drawImage(bitmap, left, top, side, side);
}
