import { desktop, perDesktop } from './current';

/** Any number of calls in one turn of the event loop leads to one run of the action in the next. */
export function oncePerTurn(action: () => void): () => void {
  const run = perDesktop(() => ({ isScheduled: false }));
  return () => {
    if (run.isScheduled) return;
    run.isScheduled = true;
    desktop.clock.nextTurn(() => {
      run.isScheduled = false;
      action();
    });
  };
}
