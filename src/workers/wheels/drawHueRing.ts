import { getHueOfRingOffset } from './hueRing';
import { packPixel } from './packPixel';
import { hslToRgb } from './roundedHsl';
import type { ColorWheelGeometry } from './wheelGeometry';

/** Fills a square picture that shows `size` pixels of the page in each direction. */
export function drawHueRing(
  pixels: Int32Array,
  side: number,
  size: number,
  { innerRadius, outerRadius }: ColorWheelGeometry,
  psDirection: boolean,
): void {
  const scale = side / size;
  const center = side / 2;
  const inner = innerRadius * scale;
  const outer = outerRadius * scale;
  for (let y = 0; y < side; y++) {
    for (let x = 0; x < side; x++) {
      const dx = x - center;
      const dy = y - center;
      const distance = Math.sqrt(dx * dx + dy * dy);
      if (distance < inner || distance > outer) continue;
      // Both edges fade over one pixel of the page.
      const coverage = Math.min(1, (outer - distance) / scale, (distance - inner) / scale);
      const [r, g, b] = hslToRgb(getHueOfRingOffset(dx, dy, psDirection), 1, 0.5);
      pixels[y * side + x] = packPixel(
        Math.round(r),
        Math.round(g),
        Math.round(b),
        Math.round(coverage * 255),
      );
    }
  }
}
