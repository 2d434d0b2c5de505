/** Runs the callback after that many animation frames; at once for none. Returns what cancels it. */
export function requestColorPickerFrames(count: number, callback: () => void): () => void {
  let frame = 0;
  const step = (left: number) => {
    if (left <= 0) callback();
    else frame = requestAnimationFrame(() => step(left - 1));
  };
  step(count);
  return () => cancelAnimationFrame(frame);
}

export function animationFrames(count: number): Promise<void> {
  return new Promise(resolve => requestColorPickerFrames(count, resolve));
}
