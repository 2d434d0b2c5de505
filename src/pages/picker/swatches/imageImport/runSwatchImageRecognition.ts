import type {
  SwatchImageAnswer,
  SwatchImagePixels,
  SwatchImageRecognitionResult,
  SwatchImageRecognizeRequest,
} from '../../../../workers/swatchImage/records';

interface SwatchImageRecognitionRun {
  /** Null when the picture has no colours; fails with an "AbortError" when it was cancelled. */
  promise: Promise<SwatchImageRecognitionResult | null>;
  /** Does nothing to a run that is over. */
  cancel: () => void;
}

/** Only the newest run matters, so there is never more than one. */
let cancelActive: (() => void) | undefined;

/** Finds the colours of a picture beside the page. The pixels go to the worker: pass a copy. */
export function runSwatchImageRecognition(
  pixels: SwatchImagePixels,
  blockSize: number,
  onProgress: (ratio: number) => void,
): SwatchImageRecognitionRun {
  cancelActive?.();
  const worker = new Worker(
    new URL('../../../../workers/swatchImage/swatchImageImport.ts', import.meta.url),
    {
      type: 'module',
      name: 'swatch-image-import',
    },
  );
  let cancel = () => {};
  const promise = new Promise<SwatchImageRecognitionResult | null>((resolve, reject) => {
    const finish = () => {
      worker.terminate();
      if (cancelActive === cancel) cancelActive = undefined;
    };
    cancel = () => {
      finish();
      reject(new DOMException('canceled', 'AbortError'));
    };
    worker.onmessage = ({ data }: MessageEvent<SwatchImageAnswer>) => {
      if (data.type === 'progress') {
        onProgress(data.ratio);
        return;
      }
      finish();
      resolve(data.result);
    };
    worker.onerror = ({ message }) => {
      finish();
      reject(new Error(message || 'The recognition has failed'));
    };
  });
  cancelActive = cancel;
  const request: SwatchImageRecognizeRequest = { type: 'recognize', pixels, blockSize };
  worker.postMessage(request, [pixels.data.buffer]);
  return { promise, cancel };
}
