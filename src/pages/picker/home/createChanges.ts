/**
 * For changes that take several frames. `begin` stops the steps of the one before, and returns what each
 * later step has to ask: whether its own change is still the newest.
 */
export function createChanges() {
  let newest = 0;
  return {
    begin(): () => boolean {
      newest += 1;
      const own = newest;
      return () => own === newest;
    },
    stop(): void {
      newest += 1;
    },
  };
}
