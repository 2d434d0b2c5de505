import { drawLayerImage, type HueRingLayer } from './staticLayers';

/** Each request is answered, in order: with the picture, or without one when it could not be drawn. */
export interface HueRingAnswer {
  layer: HueRingLayer;
  bitmap?: ImageBitmap;
}

addEventListener('message', async ({ data: layer }: MessageEvent<HueRingLayer>) => {
  try {
    const bitmap = await createImageBitmap(drawLayerImage(layer));
    postMessage({ layer, bitmap } satisfies HueRingAnswer, { transfer: [bitmap] });
  } catch (error) {
    console.error('[color-wheel-static] drawing the hue ring failed', error);
    postMessage({ layer } satisfies HueRingAnswer);
  }
});
