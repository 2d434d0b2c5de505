/*
 * Reckons the height of the mode menu from fixed sizes and picks its side from that. Nothing is
 * measured, so the sizes must be kept in step with the menu as drawn.
 */
import type { MeasuredRect } from './hueBar';

export const menuSideOffset = 4;
const STYLE_PREVIEW_TILE_SIZE = 56;

const CONTENT_VERTICAL_PADDING = 11;
const SECTION_TITLE_HEIGHT = 28;
const MODE_OPTION_HEIGHT = 32;
const FOOTER_SEPARATOR_HEIGHT = 10;

/** Known before the menu is drawn. */
export function getColorModeSelectContentHeight(optionCount: number): number {
  // Three options give 28 + 3 * 32 = 124; with 94 for the footer and 11 of padding that makes 229.
  const options = SECTION_TITLE_HEIGHT + optionCount * MODE_OPTION_HEIGHT;
  const footer = FOOTER_SEPARATOR_HEIGHT + SECTION_TITLE_HEIGHT + STYLE_PREVIEW_TILE_SIZE;
  return CONTENT_VERTICAL_PADDING + options + footer;
}

/** Below the trigger when there is room, else to its left. */
export function resolveColorModeSelectSide(
  { top, height }: Pick<MeasuredRect, 'top' | 'height'>,
  panelBottom: number,
  contentHeight: number,
): 'bottom' | 'left' {
  // The gap between trigger and menu counts as taken. Room equal to the height is enough.
  const room = panelBottom - (top + height) - menuSideOffset;
  return room >= contentHeight ? 'bottom' : 'left';
}
