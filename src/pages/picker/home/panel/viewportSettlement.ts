import { COLOR_PICKER_WINDOW_DIP_SIZE_TOLERANCE } from '../window/sizeTolerance';

/** The page is told of its window's new height over several frames; one alone may be a passing one. */
const FRAMES_TO_SETTLE = 2;

export interface ViewportSettlement {
  /** Consecutive animation frames at the awaited height. */
  matchingFrames: number;
}

export function advanceColorPickerViewportSettlement(
  state: ViewportSettlement,
  viewportHeight: number,
  targetHeight: number,
): { state: ViewportSettlement; settled: boolean } {
  const isMatching =
    Math.abs(viewportHeight - targetHeight) <= COLOR_PICKER_WINDOW_DIP_SIZE_TOLERANCE;
  const matchingFrames = isMatching ? state.matchingFrames + 1 : 0;
  return { state: { matchingFrames }, settled: matchingFrames >= FRAMES_TO_SETTLE };
}
