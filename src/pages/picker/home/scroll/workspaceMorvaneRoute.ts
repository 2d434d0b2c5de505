import type { ColorPickPreference } from '../../../../common/protocol/colorPickConfig';
import type { MorvaneOperation } from '../../state/messages/morvaneOperation';

const SCROLL_DISTANCE_PER_STEP = 20;

/** "adjust" and "pass" both go to the component under the pointer. */
type WorkspaceMorvaneRoute = 'scroll' | 'adjust' | 'ignore' | 'pass';

/** The user may have named one key of the controller for scrolling, and one for adjusting. */
export function getColorPickerWorkspaceMorvaneRoute(
  { rotate, pos }: MorvaneOperation,
  preference: ColorPickPreference | undefined,
  /** Asked for the scroll key only, since the answer may cost a layout. */
  isScrollNeeded: () => boolean,
): WorkspaceMorvaneRoute {
  const { scrollKeyIndex, sliderKeyIndex } = preference ?? {};
  if (rotate !== true || typeof scrollKeyIndex !== 'number') return 'pass';
  if (pos === scrollKeyIndex && isScrollNeeded()) return 'scroll';
  if (typeof sliderKeyIndex === 'number') return pos === sliderKeyIndex ? 'adjust' : 'ignore';
  return pos === scrollKeyIndex ? 'ignore' : 'pass';
}

/** Pixels, downwards. */
export function getColorPickerWorkspaceMorvaneScrollDelta({
  step,
  reverse,
}: MorvaneOperation): number {
  const distance = Math.abs(step ?? 1) * SCROLL_DISTANCE_PER_STEP;
  return reverse ? -distance : distance;
}
