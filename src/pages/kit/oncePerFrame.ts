/** Runs `action` at once when asked, but only once in a frame: a later request waits for the next. */
export function oncePerFrame(action: () => void) {
  let frame: number | undefined;
  let isWanted = false;

  function request(): void {
    if (frame !== undefined) {
      isWanted = true;
      return;
    }
    frame = requestAnimationFrame(() => {
      frame = undefined;
      if (!isWanted) return;
      isWanted = false;
      request();
    });
    action();
  }

  return {
    request,
    cancel(): void {
      if (frame !== undefined) cancelAnimationFrame(frame);
    },
  };
}
