import { desktop } from './current';
import type { Clock } from './desktop';

/** Any number of calls in one turn of the event loop leads to one run of the action in the next. */
export function oncePerTurn(action: () => void): () => void {
  let scheduledOn: Clock | undefined;
  return () => {
    const { clock } = desktop;
    if (scheduledOn === clock) return;
    scheduledOn = clock;
    clock.nextTurn(() => {
      scheduledOn = undefined;
      action();
    });
  };
}
