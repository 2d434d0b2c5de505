import { signal } from '@preact/signals-react';

/** Pictures that workers draw, or will draw once they have loaded. */
const awaited = signal(0);

export const arePicturesMissing = (): boolean => awaited.peek() > 0;

/** Returns what says that the picture is there, or will not come. */
export function awaitPicture(): () => void {
  let isAwaited = true;
  awaited.value += 1;
  return () => {
    if (isAwaited) awaited.value -= 1;
    isAwaited = false;
  };
}

/** Resolves after `limitMs` in any case. */
export function untilPicturesAreThere(limitMs: number): Promise<void> {
  return new Promise(resolve => {
    const end = () => {
      clearTimeout(timer);
      stop();
      resolve();
    };
    const timer = setTimeout(end, limitMs);
    const stop = awaited.subscribe(() => {
      // What has loaded asks for its first picture right then.
      queueMicrotask(() => arePicturesMissing() || end());
    });
  });
}
