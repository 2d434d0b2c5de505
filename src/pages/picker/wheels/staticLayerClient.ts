import type { HueRingAnswer } from '../../../workers/wheels/colorWheelStatic';
import type { HueRingLayer } from '../../../workers/wheels/staticLayers';
import { createDrawingQueue } from './createDrawingQueue';

/**
 * Has a worker draw the hue ring, which takes as long as a frame. Few rings are ever drawn anew, so the
 * worker starts with the first request.
 */
export function createStaticLayerClient(
  startWorker: () => Worker,
  onPicture: (layer: HueRingLayer, bitmap: ImageBitmap) => void,
) {
  let worker: Worker | undefined;
  const queue = createDrawingQueue((layer: HueRingLayer) => {
    worker ??= start();
    worker.postMessage(layer);
  });

  function start(): Worker {
    const started = startWorker();
    started.onmessage = ({ data: { layer, bitmap } }: MessageEvent<HueRingAnswer>) => {
      if (bitmap) onPicture(layer, bitmap);
      queue.finish();
    };
    started.onerror = event => {
      console.error('[color-wheel-static] the worker failed:', event.message);
      queue.finish();
    };
    return started;
  }

  return {
    request: queue.request,
    dispose(): void {
      queue.dispose();
      worker?.terminate();
    },
  };
}
