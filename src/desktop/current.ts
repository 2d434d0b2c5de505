import type { Desktop } from './desktop';

/** The desktop of this process, installed once before anything else runs. */
export let desktop: Desktop;

const renewals: (() => void)[] = [];

export function installDesktop(implementation: Desktop): void {
  desktop = implementation;
  for (const renew of renewals) renew();
}

/**
 * What the main process remembers: a record, a map or a set that begins anew with each installed desktop.
 * So no test finds what another has left.
 *
 *     const pan = perDesktop(() => ({ isActive: false }));
 *     pan.isActive = true;
 */
export function perDesktop<State extends object>(create: () => State): State {
  const state = create();
  renewals.push(() => {
    if (state instanceof Map || state instanceof Set) state.clear();
    for (const key of Object.keys(state)) Reflect.deleteProperty(state, key);
    Object.assign(state, create());
  });
  return state;
}
