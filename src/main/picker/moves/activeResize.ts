import type { ColorPickWindowEntry } from '../window/registry';

/** One resize at a time in the whole process: the window that the user is resizing. */
let resized: ColorPickWindowEntry | undefined;

export function setUserResizedWindow(entry: ColorPickWindowEntry | undefined): void {
  resized = entry;
}

export function getUserResizedWindow(): ColorPickWindowEntry | undefined {
  return resized;
}
