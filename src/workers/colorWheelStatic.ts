import { drawLayer, getLayerPlace, type StaticLayer } from '../common/wheels/staticLayers';

/** Each request is answered, in order: with the picture, or without one when it could not be drawn. */
export interface StaticLayerAnswer {
  layer: StaticLayer;
  bitmap?: ImageBitmap;
}

addEventListener('message', async ({ data: layer }: MessageEvent<StaticLayer>) => {
  try {
    const { side } = getLayerPlace(layer);
    const pixels = new Int32Array(side * side);
    drawLayer(pixels, layer);
    const bitmap = await createImageBitmap(
      new ImageData(new Uint8ClampedArray(pixels.buffer), side),
    );
    postMessage({ layer, bitmap } satisfies StaticLayerAnswer, { transfer: [bitmap] });
  } catch (error) {
    console.error(`[color-wheel-static] drawing the ${layer.type} failed`, error);
    postMessage({ layer } satisfies StaticLayerAnswer);
  }
});
