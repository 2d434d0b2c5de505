import { isCursorInBounds, type Point, type Rectangle } from '../../../common/geometry';
import { desktop, perDesktop } from '../../../desktop/current';

interface SolidClientRects {
  rects: Rectangle[];
  /** Of the window in which they were measured. */
  viewportHeight: number;
}

/** The parts of each picker window that take the mouse, as its page measured them. */
const solidClientRectsByWindowId = perDesktop(() => new Map<number, SolidClientRects>());

export function parseColorPickSolidClientRects(value: unknown): Rectangle[] {
  if (!Array.isArray(value)) return [];
  return value.filter(isRectangle).map(({ x, y, width, height }) => ({ x, y, width, height }));
}

function isRectangle(value: unknown): value is Rectangle {
  if (typeof value !== 'object' || value === null) return false;
  const fields = value as Partial<Record<keyof Rectangle, unknown>>;
  return [fields.x, fields.y, fields.width, fields.height].every(
    field => typeof field === 'number',
  );
}

/** A page that is being rebuilt reports nothing for a moment: its last rectangles stay. */
export function setColorPickSolidClientRects(
  windowId: number,
  rects: Rectangle[],
  viewportHeight: number,
): void {
  if (rects.length > 0) solidClientRectsByWindowId.set(windowId, { rects, viewportHeight });
}

/** For a window that grows or shrinks at its top around a panel that stays where it is. */
export function moveColorPickSolidClientRects(windowId: number, distanceY: number): void {
  const measured = solidClientRectsByWindowId.get(windowId);
  if (!measured) return;
  const rects = measured.rects.map(rect => ({ ...rect, y: rect.y + distanceY }));
  setColorPickSolidClientRects(windowId, rects, measured.viewportHeight);
}

export function clearColorPickSolidClientRects(windowId: number): void {
  solidClientRectsByWindowId.delete(windowId);
}

export function isCursorInColorPickSolidArea(
  windowId: number,
  windowBounds: Rectangle,
  cursor: Point,
): boolean {
  const measured = solidClientRectsByWindowId.get(windowId);
  if (!measured) return false;
  // Until the page has measured itself anew, all of a cut window counts: most of it can be seen.
  const isOutdated = Math.abs(measured.viewportHeight - windowBounds.height) > 1;
  if (desktop.windows.areCut && isOutdated) return isCursorInBounds(windowBounds, cursor);
  const inWindow = { x: cursor.x - windowBounds.x, y: cursor.y - windowBounds.y };
  return measured.rects.some(rect => isCursorInBounds(rect, inWindow));
}
