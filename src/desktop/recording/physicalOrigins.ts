import type { Point } from '../../common/geometry';
import type { Display } from '../desktop';

/**
 * Where each display begins in the device pixels of Windows. Displays that touch in logical pixels
 * touch in device pixels too, starting from the first; offsets along a common edge grow with the
 * scale of the display that was placed before.
 */
export function physicalOrigins(displays: readonly Display[]): Point[] {
  const placed = new Map<Display, Point>();
  const place = (display: Display, origin: Point) => {
    if (placed.has(display)) return;
    placed.set(display, origin);
    for (const next of displays) {
      const beside = originBeside(display, origin, next);
      if (beside) place(next, beside);
    }
  };
  for (const display of displays) {
    const { bounds, scaleFactor } = display;
    place(display, { x: bounds.x * scaleFactor, y: bounds.y * scaleFactor });
  }
  return displays.map(display => placed.get(display) as Point);
}

function originBeside(from: Display, origin: Point, to: Display): Point | undefined {
  const [a, b] = [from.bounds, to.bounds];
  const along = {
    x: origin.x + (b.x - a.x) * from.scaleFactor,
    y: origin.y + (b.y - a.y) * from.scaleFactor,
  };
  if (b.y < a.y + a.height && a.y < b.y + b.height) {
    if (b.x === a.x + a.width) return { ...along, x: origin.x + a.width * from.scaleFactor };
    if (a.x === b.x + b.width) return { ...along, x: origin.x - b.width * to.scaleFactor };
  }
  if (b.x < a.x + a.width && a.x < b.x + b.width) {
    if (b.y === a.y + a.height) return { ...along, y: origin.y + a.height * from.scaleFactor };
    if (a.y === b.y + b.height) return { ...along, y: origin.y - b.height * to.scaleFactor };
  }
  return undefined;
}
