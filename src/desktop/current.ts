import type { Desktop } from './desktop';

/** The desktop of this process, installed once before anything else runs. */
export let desktop: Desktop;

export function installDesktop(implementation: Desktop): void {
  desktop = implementation;
}
