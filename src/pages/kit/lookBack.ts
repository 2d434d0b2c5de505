/** A hand that presses now has set out so long ago, for what could be seen then. */
const REACH_MS = 600;

/** What could be seen lately, for hands that are on their way while it changes. */
export interface LookBack<View> {
  /** From now on this can be seen. */
  see(view: View): void;
  latest(): View | undefined;
  /** What could be seen when a hand set out that presses at that time. */
  whenSetOut(pressTime: number): View | undefined;
  /** All but the latest. */
  forgetOlder(): void;
  forget(): void;
}

export function createLookBack<View>(): LookBack<View> {
  let seen: { since: number; view: View }[] = [];
  const findIndex = (pressTime: number) => {
    const index = seen.findLastIndex(({ since }) => since <= pressTime - REACH_MS);
    return Math.max(0, index);
  };
  return {
    see(view) {
      const now = performance.now();
      seen = [...seen.slice(findIndex(now)), { since: now, view }];
    },
    latest: () => seen.at(-1)?.view,
    whenSetOut: pressTime => seen[findIndex(pressTime)]?.view,
    forgetOlder() {
      seen = seen.slice(-1);
    },
    forget() {
      seen = [];
    },
  };
}
