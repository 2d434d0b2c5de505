export const moreMenuPositionConfig = {
  /** Between the row and its menu. */
  gap: 16,
  /** From the window's edges. */
  boundaryPadding: 24,
  /** Until the menu has been measured. */
  fallbackWidth: 240,
} as const;
const POINTER_GAP = 8;

type Box = Pick<DOMRect, 'left' | 'top' | 'right' | 'bottom'>;
interface Size {
  width: number;
  height: number;
}

/** From the right edge of the button that the menu belongs to, as menus measure it. */
export interface MoreMenuPlacement {
  align: 'start' | 'end';
  alignOffset: number;
  sideOffset: number;
  slideClassName: string;
}

interface BesideRow {
  button: Box;
  row: Box;
  menu: Size;
  view: Size;
  /** Rows of a card know their place; the others go by that on the screen. */
  cardRowIndex?: number;
}

/** In line with the row's top edge, or with its bottom edge for the lower rows. */
export function placeMoreMenuBesideRow({
  button,
  row,
  menu,
  view,
  cardRowIndex,
}: BesideRow): MoreMenuPlacement {
  const { gap, fallbackWidth } = moreMenuPositionConfig;
  const isLow = (row.top + row.bottom) / 2 > view.height / 2;
  const opensUpwards = cardRowIndex === undefined ? isLow : cardRowIndex >= 2;
  const left = keepInside(row.right + gap, menu.width || fallbackWidth, view.width);
  return {
    align: opensUpwards ? 'end' : 'start',
    alignOffset: opensUpwards ? button.bottom - row.bottom : row.top - button.top,
    sideOffset: left - button.right,
    slideClassName: opensUpwards ? 'slide-in-from-bottom-2' : 'slide-in-from-top-2',
  };
}

interface AtPointer {
  pointer: { x: number; y: number };
  button: Box;
  menu: Size;
  view: Size;
}

/** To the right of the pointer, or to its left where the window ends. */
export function placeMoreMenuAtPointer({
  pointer: { x, y },
  button,
  menu,
  view,
}: AtPointer): MoreMenuPlacement {
  const { boundaryPadding, fallbackWidth } = moreMenuPositionConfig;
  const width = menu.width || fallbackWidth;
  const fitsRight = x + POINTER_GAP + width <= view.width - boundaryPadding;
  const wantedLeft = fitsRight ? x + POINTER_GAP : x - POINTER_GAP - width;
  return {
    align: 'start',
    alignOffset: keepInside(y, menu.height, view.height) - button.top,
    sideOffset: keepInside(wantedLeft, width, view.width) - button.right,
    slideClassName: fitsRight ? 'slide-in-from-left-2' : 'slide-in-from-right-2',
  };
}

/** What is longer than the window begins at its start. */
function keepInside(start: number, length: number, available: number): number {
  const { boundaryPadding } = moreMenuPositionConfig;
  const last = Math.max(boundaryPadding, available - boundaryPadding - length);
  return Math.max(boundaryPadding, Math.min(start, last));
}
