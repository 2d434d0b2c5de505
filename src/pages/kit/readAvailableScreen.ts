import type { Rectangle } from '../../common/geometry';

/** What system bars leave of the screen on which the page's window stands. */
export function readAvailableScreen(): Rectangle {
  // Every browser that we run in tells where it begins, though no standard says so.
  const {
    availLeft: x = 0,
    availTop: y = 0,
    availWidth: width,
    availHeight: height,
  } = screen as Screen & { availLeft?: number; availTop?: number };
  return { x, y, width, height };
}
