import { colorPickerLayoutTransition } from '../../state/looks/transitions';
import type { Home } from '../createHome';

const { duration, ease } = colorPickerLayoutTransition;
const timing = `${duration}s cubic-bezier(${ease.join(', ')})`;

/** How long the panel takes to its new size. */
export const COLOR_PICKER_PANEL_RESIZE_PREVIEW_MS = duration * 1000;

/** A panel that fills its window may only glide sideways: its height is the window's. */
export const COLOR_PICKER_PANEL_WIDTH_TRANSITION = `width ${timing}`;
export const COLOR_PICKER_PANEL_SIZE_TRANSITION = [
  COLOR_PICKER_PANEL_WIDTH_TRANSITION,
  `height ${timing}`,
  `transform ${timing}`,
].join(', ');

/** Until panel and rail have gone where they were sent last, however late a busy machine draws them. */
export async function panelTransitionsFinished({ elements }: Home): Promise<void> {
  const parts = [elements.panelFrame, elements.rail];
  const transitions = parts.flatMap(part => part?.getAnimations() ?? []);
  // A newer change cancels them.
  await Promise.allSettled(transitions.map(({ finished }) => finished));
}
