/**
 * Acts once nobody has put it off any more. The hand can do that a thousand times a second, so each time
 * costs no more than a number; only a time after the last one counts.
 */
export function createDeadline(action: () => void) {
  let time = 0;
  let timer: ReturnType<typeof setTimeout> | undefined;

  function wait(): void {
    const missing = time - performance.now();
    timer = missing > 0 ? setTimeout(wait, missing) : undefined;
    if (!timer) action();
  }

  return {
    putOff(ms: number): void {
      time = Math.max(time, performance.now() + ms);
      if (!timer) wait();
    },
    cancel(): void {
      clearTimeout(timer);
      timer = undefined;
      time = 0;
    },
  };
}
