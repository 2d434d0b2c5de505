/** How long nobody has to have used the page. */
const REST_MS = 1000;
const USES = ['keydown', 'pointerdown', 'pointermove', 'wheel'];

/** The page's own start keeps it busy, too. */
let lastUse = performance.now();

/** Also for what the user does elsewhere and the page has to follow. */
export function noteUse(): void {
  lastUse = performance.now();
}

for (const type of USES) {
  globalThis.addEventListener?.(type, noteUse, { capture: true, passive: true });
}

/**
 * Does what would make the page stand still once nobody uses it; a hidden page is as good as any. One
 * thing at a time, so that a user who comes back never waits long. Answers how to call it off.
 */
export function whenAtRest(action: () => void): () => void {
  let timer: ReturnType<typeof setTimeout>;
  const check = () => {
    const missing = lastUse + REST_MS - performance.now();
    if (missing > 0) {
      timer = setTimeout(check, missing);
    } else {
      action();
      noteUse();
    }
  };
  timer = setTimeout(check, REST_MS);
  return () => clearTimeout(timer);
}
