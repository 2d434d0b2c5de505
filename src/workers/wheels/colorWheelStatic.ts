import { drawLayerBytes, type StaticLayer } from './staticLayers';

/** Each request is answered, in order: with the picture, or without one when it could not be drawn. */
export interface StaticLayerAnswer {
  layer: StaticLayer;
  bitmap?: ImageBitmap;
}

addEventListener('message', async ({ data: layer }: MessageEvent<StaticLayer>) => {
  try {
    const { bytes, side } = drawLayerBytes(layer);
    const bitmap = await createImageBitmap(new ImageData(bytes, side));
    postMessage({ layer, bitmap } satisfies StaticLayerAnswer, { transfer: [bitmap] });
  } catch (error) {
    console.error(`[color-wheel-static] drawing the ${layer.type} failed`, error);
    postMessage({ layer } satisfies StaticLayerAnswer);
  }
});
