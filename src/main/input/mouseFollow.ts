import type { ColorPickWindowEntry } from '../picker/window/registry';

/** A picker that follows the cursor while the user presses and drags outside it. */
export interface MouseFollowControl {
  followIfOutsidePick(entry: ColorPickWindowEntry): void;
  isOutsideFollowActive(windowId: number): boolean;
}

let mouseFollowControl: MouseFollowControl | undefined;

/** Until the mouse follow is there, no picker follows. */
export function setMouseFollowControl(control: MouseFollowControl): void {
  mouseFollowControl = control;
}

export function isColorPickOutsideFollowActive(windowId: number): boolean {
  return mouseFollowControl?.isOutsideFollowActive(windowId) ?? false;
}

export function followColorPickWindowIfOutsidePick(entry: ColorPickWindowEntry): void {
  mouseFollowControl?.followIfOutsidePick(entry);
}
