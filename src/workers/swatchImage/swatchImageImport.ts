/*
 * Runs recognition in a worker: a request's pixels go in, progress is posted as it comes, and the
 * result follows last. When recognition throws, the error is reported and no result is posted.
 */
import { recognizeSwatchImagePixels } from './recognizeSwatchImagePixels';
import type { SwatchImageAnswer, SwatchImageRecognizeRequest } from './records';

const answer = (message: SwatchImageAnswer) => postMessage(message);

addEventListener('message', async ({ data }: MessageEvent<SwatchImageRecognizeRequest>) => {
  if (data.type !== 'recognize') return;
  try {
    const result = await recognizeSwatchImagePixels(data.pixels, data.blockSize, ratio =>
      answer({ type: 'progress', ratio }),
    );
    answer({ type: 'result', result });
  } catch (error) {
    // A worker's "error" event knows nothing of promises.
    reportError(error);
  }
});
