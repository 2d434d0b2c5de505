/** Hands on the newest of the values that come within a frame, before the frame is drawn. */
export function createFrameMoveScheduler<T extends object>(flush: (value: T) => void) {
  let pending: T | undefined;
  let frame: number | undefined;

  /** Does not wait for the frame: the end of a drag comes after its last move. */
  function flushPending(): void {
    const value = pending;
    clear();
    if (value) flush(value);
  }

  function clear(): void {
    if (frame !== undefined) cancelAnimationFrame(frame);
    frame = undefined;
    pending = undefined;
  }

  return {
    schedule(value: T): void {
      pending = value;
      frame ??= requestAnimationFrame(flushPending);
    },
    flushPending,
    clear,
  };
}
