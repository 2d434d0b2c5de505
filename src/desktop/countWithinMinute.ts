import type { Clock } from './desktop';

/** Each call counts: the answer is how many there were within the last minute. */
export function countWithinMinute(clock: Pick<Clock, 'monotonic'>): () => number {
  let times: number[] = [];
  return () => {
    const now = clock.monotonic();
    times = [...times.filter(time => now - time < 60_000), now];
    return times.length;
  };
}
