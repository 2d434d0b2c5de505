import type { Size } from '../geometry';

const PANEL_SIZE_WIDTHS = [220, 260, 300] as const;
const PANEL_SIZE_HEIGHTS = [312, 356, 400] as const;

/** The window size of a configured panel size, 0 to 2; sizes beyond the ends count as the ends. */
export function panelSizeToDimensions(panelSize: unknown): Size {
  const clamped = typeof panelSize === 'number' ? Math.min(Math.max(panelSize, 0), 2) : 0;
  const level = clamped === 1 || clamped === 2 ? clamped : 0;
  return { width: PANEL_SIZE_WIDTHS[level], height: PANEL_SIZE_HEIGHTS[level] };
}

export function widthToPanelSize(width: number): 0 | 1 | 2 {
  if (width <= PANEL_SIZE_WIDTHS[0]) return 0;
  return width <= PANEL_SIZE_WIDTHS[1] ? 1 : 2;
}
