/*
 * Paints a colour wheel in layers: the centre plane as raw pixels, then the ring as a bitmap, then
 * the indicators. Signals gather what a frame needs, and one effect asks for a frame when they
 * change while the canvas can be seen. Another effect keeps the ring's picture up to date: the
 * first is drawn on this thread, later ones come from a worker. The frame itself only peeks at the
 * signals, so subscribing is left to the effects.
 */
import { computed, effect, type ReadonlySignal } from '@preact/signals-react';
import { getColorPickerGamutCanvasBackground } from '../../../common/picker/theme';
import { getHueIndicatorPosition, getRingAngleOfHue } from '../../../workers/wheels/hueRing';
import {
  type CenterLayer,
  drawLayerImage,
  getLayerPlace,
  type HueRingLayer,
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
import { followVisibility } from './followVisibility';
import { drawHueIndicator } from './hueIndicator';
import { createStaticLayerClient } from './staticLayerClient';

/**
 * The layer stays with its bitmap because the place and scale of the drawing must be those the
 * bitmap was made for, not those wanted now.
 */
interface RingPicture {
  layer: HueRingLayer;
  bitmap: ImageBitmap;
}

/**
 * Keeps a wheel's canvas as the colour, the look and the display want it, until it is disposed of. All
 * that changes with the colour is drawn here, so that it changes in one frame.
 */
export function createColorWheelRenderer(
  canvas: HTMLCanvasElement,
  look: ReadonlySignal<ColorWheelLook>,
  /** The preview ring takes the place of the centre's indicator. */
  isPreviewShown: ReadonlySignal<boolean>,
): () => void {
  const context = canvas.getContext('2d') as CanvasRenderingContext2D;
  const geometry = computed(() => getLookGeometry(look.value));
  const hasRing = computed(() => geometry.value.layoutStyle === 'ring');
  const [isShown, stopFollowing] = followVisibility(canvas);

  let ring: RingPicture | undefined;
  const client = createStaticLayerClient(
    () =>
      new Worker(new URL('../../../workers/wheels/colorWheelStatic.ts', import.meta.url), {
        type: 'module',
      }),
    (layer, bitmap) => {
      // An ImageBitmap holds its pixels until it is closed, so the old one is released before its
      // only reference is overwritten.
      ring?.bitmap.close();
      ring = { layer, bitmap };
      drawing.request();
    },
  );

  // Gives a new object only when the look, the display scale or the hue has changed; drawCenter
  // relies on that identity.
  const center = computed((): CenterLayer => {
    const { mode, theme } = look.value;
    const { channel, alpha } = getColorPickerGamutCanvasBackground(theme);
    return {
      type: 'center',
      geometry: geometry.value,
      renderScale: devicePixelRatio.value,
      mode,
      hue: hue.value,
      hslPlaneBase: { channel, alpha },
    };
  });
  let drawnCenter: { layer: CenterLayer; image: ImageData } | undefined;
  const drawCenter = () => {
    const layer = center.peek();
    // A move within the plane leaves the hue alone, so the layer is the same object and the
    // finished pixels are put down again without being computed.
    if (drawnCenter?.layer !== layer) {
      drawnCenter = { layer, image: drawLayerImage(layer, drawnCenter?.image) };
    }
    const { left, top } = getLayerPlace(layer);
    // putImageData ignores the context's transform, so left and top are in device pixels.
    context.putImageData(drawnCenter.image, left, top);
  };

  // All that a frame needs besides the pictures, in CSS pixels. Beside a hue bar both indicators
  // are false, and the canvas shows the plane alone.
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
    // Canvas sizes are whole numbers. Unrounded, a height of 230 at a ratio of 1.25 would be
    // 287.5, would never equal the canvas's own height, and would make fitCanvas reset the canvas
    // in each frame.
    fitCanvas(canvas, Math.round(width * ratio), Math.round(height * ratio));
    // The scale set further down outlasts the frame unless the canvas is resized, and would
    // otherwise multiply from frame to frame.
    context.setTransform(1, 0, 0, 1, 0, 0);
    context.clearRect(0, 0, canvas.width, canvas.height);
    // First, since it leaves nothing of what lies in its corners.
    drawCenter();
    // The ring's picture is kept when the layout turns to a bar, so its presence alone does not
    // mean that it is wanted.
    if (hasRing.peek() && ring) drawRing(context, ring, ratio);
    // The pictures above were placed in device pixels; the indicators are given in CSS pixels.
    context.scale(ratio, ratio);
    if (hueIndicator) drawHueIndicator(context, hueIndicator, size, isHovered);
    if (centerIndicator) drawCenterIndicator(context, centerIndicator, color, isHovered);
  });

  const endings = [
    effect(() => {
      // Does not look at visibility, so the ring is brought up to date even while its tab is
      // hidden.
      if (!hasRing.value) return;
      const { size, wheelStyle } = look.value;
      const { canvasSize, canvasExtra } = getColorWheelMetrics(size, wheelStyle);
      const layer: HueRingLayer = {
        type: 'ring',
        geometry: geometry.value,
        hueRingSize: canvasSize + canvasExtra,
        renderScale: devicePixelRatio.value,
        psHueRing: isPSHueRing.value,
      };
      // A new worker answers after a tenth of a second, and the wheel would be blank until then.
      if (ring) client.request(layer);
      else ring = { layer, bitmap: drawBitmap(layer) };
    }),
    effect(() => {
      // Returning before the reads below drops the subscriptions to them: a hidden wheel wakes
      // only when it is shown again, and then draws once with the newest values.
      if (!isShown.value) return;
      // The bare reads subscribe this effect; the frame's own peeks do not.
      scene.value;
      center.value;
      drawing.request();
    }),
  ];

  return () => {
    // The effects end first, so that no change of a signal can ask for another frame after the
    // cancel.
    for (const end of endings) end();
    stopFollowing();
    drawing.cancel();
    client.dispose();
    ring?.bitmap.close();
  };
}

/**
 * Goes through an OffscreenCanvas because drawImage takes no ImageData, and because
 * transferToImageBitmap answers at once, where createImageBitmap would give a promise.
 */
function drawBitmap(layer: HueRingLayer): ImageBitmap {
  const image = drawLayerImage(layer);
  const canvas = new OffscreenCanvas(image.width, image.height);
  canvas.getContext('2d')?.putImageData(image, 0, 0);
  return canvas.transferToImageBitmap();
}

/** Setting the size of a canvas empties it, even to the same size. */
function fitCanvas(canvas: HTMLCanvasElement, width: number, height: number): void {
  if (canvas.width !== width) canvas.width = width;
  if (canvas.height !== height) canvas.height = height;
}

/** The picture may be of another display scale while a newer one is on its way. */
function drawRing(
  context: CanvasRenderingContext2D,
  { layer, bitmap }: RingPicture,
  ratio: number,
): void {
  const { left, top, side } = getLayerPlace(layer);
  // A picture made at scale 1.5 and shown at ratio 2 is stretched by 4/3, so a left of 12 becomes
  // 16.
  const scale = ratio / layer.renderScale;
  context.drawImage(bitmap, left * scale, top * scale, side * scale, side * scale);
}
