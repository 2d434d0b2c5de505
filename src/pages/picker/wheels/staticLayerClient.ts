import type { StaticLayer } from '../../../common/wheels/staticLayers';
import type { StaticLayerAnswer } from '../../../workers/colorWheelStatic';
import { oncePerFrame } from './oncePerFrame';

/**
 * Asks the worker for the ring and the centre of a wheel. One picture of each is drawn at a time and at
 * most one in a frame, then the newest that is wanted; those between are never drawn.
 */
export function createStaticLayerClient(
  worker: Worker,
  onPicture: (layer: StaticLayer, bitmap: ImageBitmap) => void,
) {
  const queues = { ring: createQueue(worker), center: createQueue(worker) };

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

function createQueue(worker: Worker) {
  let wanted: StaticLayer | undefined;
  let isDrawing = false;
  const sending = oncePerFrame(() => {
    worker.postMessage(wanted);
    wanted = undefined;
    isDrawing = true;
  });
  const sendNext = () => {
    if (wanted && !isDrawing) sending.request();
  };
  return {
    request(layer: StaticLayer): void {
      wanted = layer;
      sendNext();
    },
    finish(): void {
      isDrawing = false;
      sendNext();
    },
    dispose: sending.cancel,
  };
}
