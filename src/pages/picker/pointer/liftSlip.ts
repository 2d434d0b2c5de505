import type { Point } from '../../../common/geometry';
import { isHostSurelyAhead } from '../state/colors/echoGuard';

/** In pixels. */
const LONGEST_SLIP = 2;

/**
 * Whether a hand that has chosen a colour only rests on it, or slips as it lifts, while the painting application
 * shows another one by now. Such a move must not choose the old colour again.
 */
export const isLiftSlip = (chosenAt: Point, { x, y }: Point) =>
  Math.hypot(x - chosenAt.x, y - chosenAt.y) <= LONGEST_SLIP && isHostSurelyAhead();
