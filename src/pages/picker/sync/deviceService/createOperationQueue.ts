import { batch } from '@preact/signals-react';
import { isFrameLeftOut } from '../../../kit/frameGaps';
import { oncePerFrame } from '../../../kit/oncePerFrame';

/**
 * A controller can turn sixteen times while the screen shows one picture. What comes between two pictures
 * is taken together: each operation counts, and tells its colour, but all are drawn as one.
 */
export function createOperationQueue<T>(take: (operation: T) => void) {
  let waiting: T[] = [];

  function takeAll(): void {
    const operations = waiting;
    waiting = [];
    batch(() => {
      for (const operation of operations) take(operation);
    });
  }

  const taking = oncePerFrame(() => {
    if (isFrameLeftOut('controller')) taking.request();
    else takeAll();
  });
  return {
    add(operation: T): void {
      waiting.push(operation);
      // A hidden page gets no frames.
      if (document.visibilityState === 'hidden') takeAll();
      else taking.request();
    },
    /** For whatever comes after the operations. */
    takeAll,
  };
}
