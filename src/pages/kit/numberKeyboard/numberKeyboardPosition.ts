import type { Point, Rectangle, Size } from '../../../common/geometry';
import type { PortalPositionOptions } from '../../../common/portalRecords';

export const NUMBER_KEYBOARD_WIDTH = 178;
export const NUMBER_KEYBOARD_HEIGHT = 178;
const NUMBER_KEYBOARD_PANEL_GAP = 4;
const ROOM_NEEDED = NUMBER_KEYBOARD_WIDTH + NUMBER_KEYBOARD_PANEL_GAP;

/** Parts of the page that do not count, at its edges. */
export interface VisibleAreaInsets {
  top: number;
  right: number;
  bottom: number;
  left: number;
}

/** Which side is tried first when there is no room on the right. */
export type NumberKeyboardPanelLayout = 'left-first' | 'bottom-first';

/** A rectangle of the page. */
type PageArea = Size & { left: number; top: number };

export interface NumberKeyboardSurroundings {
  /** The field. */
  anchorRect: PageArea;
  /** The part of the screen that no system bar takes. */
  availableScreen: Rectangle;
  panelLayout: NumberKeyboardPanelLayout;
  /** Of the page's window. */
  parentScreenPosition: Point;
  viewport: Size;
  visibleAreaInsets?: Partial<VisibleAreaInsets>;
}

/** Beside what can be seen of the page, level with the field, on the first side that has room. */
export function getNumberKeyboardPortalPosition({
  anchorRect,
  availableScreen,
  panelLayout,
  parentScreenPosition,
  viewport,
  visibleAreaInsets,
}: NumberKeyboardSurroundings): PortalPositionOptions {
  const area = getVisibleArea(viewport, visibleAreaInsets);
  const x = parentScreenPosition.x + area.left;
  const y = parentScreenPosition.y + area.top;
  const room = {
    right: availableScreen.x + availableScreen.width - (x + area.width),
    left: x - availableScreen.x,
    bottom: availableScreen.y + availableScreen.height - (y + area.height),
    top: y - availableScreen.y,
  };
  const order =
    panelLayout === 'left-first'
      ? (['right', 'left', 'bottom', 'top'] as const)
      : (['right', 'bottom', 'left', 'top'] as const);
  const side = order.find(candidate => room[candidate] >= ROOM_NEEDED);
  if (side === 'left' || side === 'right') return sidePosition(side, anchorRect, area);
  return side ? edgePosition(side, area) : CORNER_POSITION;
}

const CORNER_POSITION: PortalPositionOptions = {
  referenceWindow: 'screen',
  alignX: 'end',
  alignY: 'end',
  offsetX: -NUMBER_KEYBOARD_PANEL_GAP,
  offsetY: -NUMBER_KEYBOARD_PANEL_GAP,
};

function sidePosition(
  side: 'left' | 'right',
  anchorRect: PageArea,
  area: PageArea,
): PortalPositionOptions {
  return {
    referenceWindow: 'parent',
    placement: 'outside',
    side,
    align: 'center',
    anchorClientRect: buildVerticalAnchor(anchorRect, area),
    offsetX: side === 'right' ? NUMBER_KEYBOARD_PANEL_GAP : -NUMBER_KEYBOARD_PANEL_GAP,
  };
}

function edgePosition(side: 'top' | 'bottom', area: PageArea): PortalPositionOptions {
  return {
    referenceWindow: 'parent',
    placement: 'outside',
    side,
    align: 'end',
    anchorClientRect: area,
    offsetY: side === 'bottom' ? NUMBER_KEYBOARD_PANEL_GAP : -NUMBER_KEYBOARD_PANEL_GAP,
  };
}

/** A band of the keyboard's height across the visible area, with the field in its middle if it can. */
function buildVerticalAnchor(anchorRect: PageArea, area: PageArea): PageArea {
  const centered = anchorRect.top + anchorRect.height / 2 - NUMBER_KEYBOARD_HEIGHT / 2;
  const lowest = Math.max(area.top, area.top + area.height - NUMBER_KEYBOARD_HEIGHT);
  return {
    left: area.left,
    top: Math.min(Math.max(centered, area.top), lowest),
    width: area.width,
    height: NUMBER_KEYBOARD_HEIGHT,
  };
}

function getVisibleArea(viewport: Size, insets: Partial<VisibleAreaInsets> = {}): PageArea {
  const inset = (value: number | undefined, room: number) =>
    Math.min(Math.max(Number.isFinite(value) ? Number(value) : 0, 0), Math.max(0, room));
  const left = inset(insets.left, viewport.width);
  const right = inset(insets.right, viewport.width - left);
  const top = inset(insets.top, viewport.height);
  const bottom = inset(insets.bottom, viewport.height - top);
  return {
    left,
    top,
    width: viewport.width - left - right,
    height: viewport.height - top - bottom,
  };
}
