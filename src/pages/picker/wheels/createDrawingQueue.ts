import { oncePerFrame } from '../../kit/oncePerFrame';
import { awaitPicture } from './awaitedPictures';

/**
 * For pictures that a worker draws: one at a time and at most one in a frame, then the newest that is
 * wanted; those between are never drawn. `send` asks for a picture, and `finish` is called for its answer.
 */
export function createDrawingQueue<T extends object>(send: (wanted: T) => void) {
  let wanted: T | undefined;
  let isDrawing = false;
  let stopAwaiting: (() => void) | undefined;
  const sending = oncePerFrame(() => {
    if (!wanted) return;
    send(wanted);
    wanted = undefined;
    isDrawing = true;
  });
  const sendNext = () => {
    if (wanted && !isDrawing) sending.request();
  };
  const endAwaiting = () => {
    stopAwaiting?.();
    stopAwaiting = undefined;
  };
  return {
    request(picture: T): void {
      wanted = picture;
      stopAwaiting ??= awaitPicture();
      sendNext();
    },
    finish(): void {
      isDrawing = false;
      if (!wanted) endAwaiting();
      sendNext();
    },
    dispose(): void {
      sending.cancel();
      endAwaiting();
    },
  };
}
