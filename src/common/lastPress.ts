import type { Point } from './geometry';

/** Of the left mouse button; both points are those of the screen. */
export interface LastPress {
  start: Point;
  /** Nothing while the press lasts. Whoever presses Escape drops nothing. */
  end?: Point | 'cancelled';
}

export const LAST_PRESS_SIGNAL_KEY = 'store.last-press';
