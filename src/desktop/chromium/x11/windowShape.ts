import type { PaintedArea, WindowState } from '../windowSystem';
import type { X11 } from './connectX11';

/** A rectangle as the X server takes it: x, y, width, height in pixels. */
export type PixelArea = [x: number, y: number, width: number, height: number];

/** What can be seen of a window, and where it takes the mouse. */
export const BOUNDING = 0;
export const INPUT = 2;
export const NOTHING: PixelArea[] = [[0, 0, 0, 0]];

/** Without `before`, all that differs from a plain window is set again. */
export function applyShape(
  { shape }: X11,
  id: number,
  state: WindowState,
  before: WindowState | undefined,
  scaleFactor: number,
): void {
  // Nobody sees a window without opacity, also where nothing mixes windows.
  const isClear = state.opacity <= 0;
  const wasClear = before !== undefined && before.opacity <= 0;
  if (state.outline !== before?.outline || isClear !== wasClear) {
    const seen = isClear ? [] : state.outline && toPixelAreas(state.outline, scaleFactor);
    if (seen) shape.Rectangles(0, BOUNDING, id, 0, 0, seen.length > 0 ? seen : NOTHING);
    else shape.Mask(0, BOUNDING, id, 0, 0, 0);
  }
  if (state.clickThrough === (before?.clickThrough ?? false)) return;
  if (state.clickThrough) shape.Rectangles(0, INPUT, id, 0, 0, NOTHING);
  else shape.Mask(0, INPUT, id, 0, 0, 0);
}

/** Round corners as steps of one pixel: those whose middle lies inside. */
export function toPixelAreas(areas: readonly PaintedArea[], scaleFactor: number): PixelArea[] {
  return areas.flatMap(area => {
    const left = Math.floor(area.x * scaleFactor);
    const top = Math.floor(area.y * scaleFactor);
    const width = Math.ceil((area.x + area.width) * scaleFactor) - left;
    const height = Math.ceil((area.y + area.height) * scaleFactor) - top;
    const radius = Math.min(Math.round(area.radius * scaleFactor), width >> 1, height >> 1);
    const rows: PixelArea[] = [];
    for (let row = 0; row < radius; row += 1) {
      const fromCentre = radius - row - 0.5;
      const inset = Math.round(radius - Math.sqrt(radius * radius - fromCentre * fromCentre));
      const rowWidth = width - 2 * inset;
      rows.push([left + inset, top + row, rowWidth, 1]);
      rows.push([left + inset, top + height - 1 - row, rowWidth, 1]);
    }
    return [...rows, [left, top + radius, width, height - 2 * radius] satisfies PixelArea];
  });
}
