import { animationFrames } from '../frames';
import { COLOR_PICKER_WINDOW_DIP_SIZE_TOLERANCE } from '../window/sizeTolerance';

/** The page is told of its window's new height over several frames; one alone may be a passing one. */
const FRAMES_TO_SETTLE = 2;
/** For a window that refuses its new height; a busy machine takes longer for them. */
const MOST_FRAMES = 30;

interface ViewportSettlement {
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

/** Returns early when nobody waits any more. */
export async function awaitViewportHeight(height: number, isWanted: () => boolean): Promise<void> {
  let settlement = { state: { matchingFrames: 0 }, settled: false };
  for (let frame = 0; !settlement.settled && frame < MOST_FRAMES; frame++) {
    await animationFrames(1);
    if (!isWanted()) return;
    settlement = advanceColorPickerViewportSettlement(settlement.state, window.innerHeight, height);
  }
}
