import type { PaintedArea } from '../windowSystem';

/** A rectangle as the X server takes it: x, y, width, height in pixels. */
export type PixelArea = [x: number, y: number, width: number, height: number];

/**
 * Round corners as steps of one pixel. Pixels that the corner covers only in part are cut away: they
 * are mixed with the white of Chromium's window.
 */
export function shapeOf(areas: readonly PaintedArea[], scaleFactor: number): PixelArea[] {
  return areas.flatMap(area => {
    const left = Math.floor(area.x * scaleFactor);
    const top = Math.floor(area.y * scaleFactor);
    const width = Math.ceil((area.x + area.width) * scaleFactor) - left;
    const height = Math.ceil((area.y + area.height) * scaleFactor) - top;
    const radius = Math.min(Math.round(area.radius * scaleFactor), width >> 1, height >> 1);
    const rows: PixelArea[] = [];
    for (let row = 0; row < radius; row += 1) {
      const fromCentre = radius - row - 0.5;
      const inset = Math.ceil(radius - Math.sqrt(radius * radius - fromCentre * fromCentre));
      const rowWidth = width - 2 * inset;
      rows.push([left + inset, top + row, rowWidth, 1]);
      rows.push([left + inset, top + height - 1 - row, rowWidth, 1]);
    }
    return [...rows, [left, top + radius, width, height - 2 * radius] satisfies PixelArea];
  });
}
