import type { Rectangle } from '../../../common/geometry';
import type { DesktopWindow } from '../../../desktop/desktop';
import type { ColorPickWindowEntry } from '../../registry/pickers';

/** What the rest of the window manager tells the tracker of a picker window. */
export interface WindowTracker {
  /** The window does not move any more; its page hears of it. */
  cancelMoving(): void;
  dragBegun(entry: ColorPickWindowEntry): void;
  /** The user has let go: the window settles. `force` also when no move was seen. */
  finishMoving(force?: boolean): void;
  /** The user has dropped the window; macOS may move it once more. */
  expectSnap(): void;
  markMoving(bounds?: Rectangle): void;
  setPointerHoverReported(hovered: boolean): void;
  refreshHover(): void;
  /** The device of the window hears that the pointer has left; the next refresh looks anew. */
  announceLeave(): void;
  forceMouseOut(): void;
}

export const windowTrackers = new WeakMap<DesktopWindow, WindowTracker>();
