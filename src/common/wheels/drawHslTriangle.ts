import { clamp } from '../color/clamp';
import { hslToRgb } from '../color/roundedHsl';
import type { Point } from '../geometry';
import type { GamutCanvasBackground } from '../picker/theme';
import { packPixel } from './packPixel';

const SQRT3 = Math.sqrt(3);

/** The plane on which the triangle of the bar layout lies. */
export type HslPlaneBase = Pick<GamutCanvasBackground, 'channel' | 'alpha'>;
export const NO_PLANE: HslPlaneBase = { channel: 0, alpha: 0 };

/** Fills a square picture with the triangle, given in pixels of the picture, and around it the plane. */
export function drawHslTriangle(
  pixels: Int32Array,
  side: number,
  hue: number,
  { center, radius }: { center: Point; radius: number },
  base: HslPlaneBase,
): void {
  const left = center.x - radius / 2;
  const height = SQRT3 * radius;
  const pureHue = hslToRgb(hue, 1, 0.5);
  pixels.fill(packPixel(base.channel, base.channel, base.channel, Math.round(base.alpha * 255)));

  // At one height all colours have one lightness; to the right they gain chroma evenly.
  const [red, green, blue] = pureHue.map(channel => (channel - 127.5) / (1.5 * radius)) as [
    number,
    number,
    number,
  ];

  for (let y = 0; y < side; y++) {
    const fromCenter = y + 0.5 - center.y;
    const grey = (0.5 - fromCenter / height) * 255;
    const right = center.x + radius - SQRT3 * Math.abs(fromCenter);
    const row = y * side;

    const drawEdge = (from: number, to: number) => {
      for (let x = Math.max(0, from); x <= Math.min(side - 1, to); x++) {
        const fromLeft = x + 0.5 - left;
        // The slanting edges are half as far away as they are to the right.
        const coverage = Math.min(fromLeft, (right - x - 0.5) / 2) + 0.5;
        if (coverage <= 0) continue;
        const color = [red, green, blue].map(channel => grey + fromLeft * channel);
        pixels[row + x] = blendOverBase(color, coverage, base);
      }
    };

    const firstWhole = Math.ceil(left);
    const lastWhole = Math.floor(right - 1.5);
    drawEdge(firstWhole - 1, firstWhole - 1);
    for (let x = firstWhole; x <= lastWhole; x++) {
      const fromLeft = x + 0.5 - left;
      pixels[row + x] =
        0xff000000 |
        ((grey + fromLeft * blue + 0.5) << 16) |
        ((grey + fromLeft * green + 0.5) << 8) |
        (grey + fromLeft * red + 0.5);
    }
    drawEdge(Math.max(firstWhole, lastWhole + 1), lastWhole + 3);
  }
}

function blendOverBase(color: readonly number[], coverage: number, base: HslPlaneBase): number {
  const baseOpacity = base.alpha * (1 - coverage);
  const opacity = coverage + baseOpacity;
  // The middle of a pixel on an edge may lie outside, where the colours run on.
  const [r, g, b] = color.map(channel =>
    Math.round((clamp(channel, 0, 255) * coverage + base.channel * baseOpacity) / opacity),
  ) as [number, number, number];
  return packPixel(r, g, b, Math.round(opacity * 255));
}
