import type { StaticLayerAnswer } from '../../../workers/wheels/colorWheelStatic';
import type { StaticLayer } from '../../../workers/wheels/staticLayers';
import { createDrawingQueue } from './createDrawingQueue';

/** Asks the worker for the ring and the centre of a wheel. */
export function createStaticLayerClient(
  worker: Worker,
  onPicture: (layer: StaticLayer, bitmap: ImageBitmap) => void,
) {
  const send = (layer: StaticLayer) => worker.postMessage(layer);
  const queues = { ring: createDrawingQueue(send), center: createDrawingQueue(send) };

  worker.onmessage = ({ data: { layer, bitmap } }: MessageEvent<StaticLayerAnswer>) => {
    if (bitmap) onPicture(layer, bitmap);
    queues[layer.type].finish();
  };
  worker.onerror = event => {
    console.error('[color-wheel-static] the worker failed:', event.message);
    queues.ring.finish();
    queues.center.finish();
  };

  return {
    request: (layer: StaticLayer) => queues[layer.type].request(layer),
    dispose(): void {
      queues.ring.dispose();
      queues.center.dispose();
      worker.terminate();
    },
  };
}
