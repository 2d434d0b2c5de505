/** The few channels between preload script and main process; the pages' own channels travel inside. */
export const REQUEST = 'desktop:request';
export const ONE_WAY = 'desktop:one-way';
export const SYNC = 'desktop:sync';
export const EVENT = 'desktop:event';
