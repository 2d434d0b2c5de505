import { clamp } from '../../common/color/clamp';
import type { Point } from '../../common/geometry';
import type { GamutCanvasBackground } from '../../common/picker/theme';
import { packPixel } from './packPixel';
import { hslToRgb } from './roundedHsl';

const SQRT3 = Math.sqrt(3);

/** The plane on which the triangle of the bar layout lies. */
export type HslPlaneBase = Pick<GamutCanvasBackground, 'channel' | 'alpha'>;
export const NO_PLANE: HslPlaneBase = { channel: 0, alpha: 0 };

/** The triangle on one row of pixels. At one height all colours have one lightness. */
interface TriangleRow {
  /** Index of the row's first pixel. */
  start: number;
  left: number;
  right: number;
  /** All three channels at the left edge; to the right they change evenly. */
  grey: number;
}

/** How much each channel changes from one pixel to the next. */
type ChannelSteps = readonly [red: number, green: number, blue: number];

/** Fills a square picture with the triangle, given in pixels of the picture, and around it the plane. */
export function drawHslTriangle(
  pixels: Int32Array,
  side: number,
  hue: number,
  { center, radius }: { center: Point; radius: number },
  base: HslPlaneBase,
): void {
  pixels.fill(packPixel(base.channel, base.channel, base.channel, Math.round(base.alpha * 255)));
  const [r, g, b] = hslToRgb(hue, 1, 0.5);
  const step = (channel: number) => (channel - 127.5) / (1.5 * radius);
  const steps: ChannelSteps = [step(r), step(g), step(b)];

  for (let y = 0; y < side; y++) {
    const fromCenter = y + 0.5 - center.y;
    const row: TriangleRow = {
      start: y * side,
      left: center.x - radius / 2,
      right: center.x + radius - SQRT3 * Math.abs(fromCenter),
      grey: (0.5 - fromCenter / (SQRT3 * radius)) * 255,
    };
    const firstWhole = Math.ceil(row.left);
    const lastWhole = Math.floor(row.right - 1.5);
    drawInside(pixels, row, steps, firstWhole, lastWhole);
    drawEdge(pixels, row, steps, base, Math.max(0, firstWhole - 1), firstWhole - 1);
    const afterWhole = Math.max(firstWhole, lastWhole + 1);
    drawEdge(pixels, row, steps, base, afterWhole, Math.min(side - 1, lastWhole + 3));
  }
}

function drawInside(
  pixels: Int32Array,
  { start, left, grey }: TriangleRow,
  [red, green, blue]: ChannelSteps,
  first: number,
  last: number,
): void {
  for (let x = first; x <= last; x++) {
    const fromLeft = x + 0.5 - left;
    pixels[start + x] =
      0xff000000 |
      ((grey + fromLeft * blue + 0.5) << 16) |
      ((grey + fromLeft * green + 0.5) << 8) |
      (grey + fromLeft * red + 0.5);
  }
}

/** Pixels that the triangle covers in part. */
function drawEdge(
  pixels: Int32Array,
  { start, left, right, grey }: TriangleRow,
  [red, green, blue]: ChannelSteps,
  base: HslPlaneBase,
  first: number,
  last: number,
): void {
  for (let x = first; x <= last; x++) {
    const fromLeft = x + 0.5 - left;
    // The slanting edges are half as far away as they are to the right.
    const coverage = Math.min(fromLeft, (right - x - 0.5) / 2) + 0.5;
    if (coverage <= 0) continue;
    const baseOpacity = base.alpha * (1 - coverage);
    const opacity = coverage + baseOpacity;
    // The middle of a pixel on an edge may lie outside, where the colours run on.
    const blend = (step: number) =>
      Math.round(
        (clamp(grey + fromLeft * step, 0, 255) * coverage + base.channel * baseOpacity) / opacity,
      );
    pixels[start + x] = packPixel(blend(red), blend(green), blend(blue), Math.round(opacity * 255));
  }
}
