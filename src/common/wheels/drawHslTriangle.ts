import { hslToRgb } from '../color/roundedHsl';
import type { GamutCanvasBackground } from '../picker/theme';
import { packPixel } from './packPixel';
import type { ColorWheelGeometry } from './wheelGeometry';

/** Pixels of the picture for each pixel of the page. */
export const HSL_TRIANGLE_RENDER_SCALE = 3;

const SQRT3 = Math.sqrt(3);
/** A pixel on an edge counts as covered by as many quarters as lie inside. */
const HSL_TRIANGLE_EDGE_SAMPLES = [
  [0.25, 0.25],
  [0.75, 0.25],
  [0.25, 0.75],
  [0.75, 0.75],
] as const;

/** The plane behind the triangle of the bar layout. */
export type HslPlaneBase = Pick<GamutCanvasBackground, 'channel' | 'alpha'>;

/** Side of the picture on the page: large enough for the tip, which reaches furthest. */
export function getHslTriangleDisplaySize(geometry: ColorWheelGeometry): number {
  const { layoutStyle, centerAreaRadius, innerRadius } = geometry;
  return Math.max(1, Math.round(2.25 * (layoutStyle === 'bar' ? centerAreaRadius : innerRadius)));
}

/** Fills a square picture with the centre of the triangle in its middle. */
export function drawHslTriangle(
  pixels: Int32Array,
  side: number,
  hue: number,
  { layoutStyle, centerAreaRadius }: ColorWheelGeometry,
  planeBase: HslPlaneBase,
): void {
  const radius = centerAreaRadius * HSL_TRIANGLE_RENDER_SCALE;
  const center = side / 2;
  const left = center - radius / 2;
  const halfHeight = (SQRT3 / 2) * radius;
  const rightEnd = (y: number) => center + radius - SQRT3 * Math.abs(y - center);

  const base = layoutStyle === 'bar' ? planeBase : { channel: 0, alpha: 0 };
  if (layoutStyle === 'bar') fillPlane(pixels, side, radius, base);

  // At one height all colours have one lightness, and to the right they gain chroma evenly.
  const [red, green, blue] = hslToRgb(hue, 1, 0.5).map(
    channel => (channel - 127.5) / (1.5 * radius),
  ) as [number, number, number];
  const greyAt = (y: number) => 127.5 - ((y - center) / halfHeight) * 127.5;

  const drawEdge = (x: number, y: number) => {
    const inside = HSL_TRIANGLE_EDGE_SAMPLES.filter(
      ([dx, dy]) => x + dx >= left && x + dx <= rightEnd(y + dy),
    );
    if (inside.length === 0) return;
    const chroma = x - left + mean(inside.map(([dx]) => dx));
    const grey = greyAt(y + mean(inside.map(([, dy]) => dy)));
    const color = [grey + chroma * red, grey + chroma * green, grey + chroma * blue] as const;
    pixels[y * side + x] = blendOverBase(color, inside.length / 4, base);
  };

  const lastRow = Math.min(side - 1, Math.ceil(center + halfHeight));
  for (let y = Math.max(0, Math.floor(center - halfHeight)); y <= lastRow; y++) {
    const ends = [rightEnd(y + 0.25), rightEnd(y + 0.75)];
    const firstWhole = Math.ceil(left - 0.25);
    const lastWhole = Math.floor(Math.min(...ends) - 0.75);
    for (let x = Math.ceil(left - 0.75); x < firstWhole; x++) drawEdge(x, y);

    // Halves round up.
    const grey = greyAt(y + 0.5) + 0.5;
    const row = y * side;
    for (let x = firstWhole; x <= lastWhole; x++) {
      const chroma = x + 0.5 - left;
      pixels[row + x] =
        0xff000000 |
        ((grey + chroma * blue) << 16) |
        ((grey + chroma * green) << 8) |
        (grey + chroma * red);
    }

    const lastTouched = Math.floor(Math.max(...ends) - 0.25);
    for (let x = Math.max(firstWhole, lastWhole + 1); x <= lastTouched; x++) drawEdge(x, y);
  }
}

/** As wide as the square of the other modes. */
function fillPlane(
  pixels: Int32Array,
  side: number,
  radius: number,
  { channel, alpha }: HslPlaneBase,
): void {
  const start = 1.375 * radius - (SQRT3 / 2) * radius;
  const first = Math.ceil(start);
  const end = Math.ceil(start + SQRT3 * radius);
  const color = packPixel(channel, channel, channel, Math.round(alpha * 255));
  for (let row = 0; row < pixels.length; row += side) pixels.fill(color, row + first, row + end);
}

function blendOverBase(
  color: readonly [r: number, g: number, b: number],
  coverage: number,
  base: HslPlaneBase,
): number {
  const baseOpacity = base.alpha * (1 - coverage);
  const alpha = Math.round(255 * (coverage + baseOpacity));
  const [r, g, b] = color.map(channel =>
    Math.round((channel * coverage + base.channel * baseOpacity) * (255 / alpha)),
  ) as [number, number, number];
  return packPixel(r, g, b, alpha);
}

function mean(values: number[]): number {
  return values.reduce((sum, value) => sum + value, 0) / values.length;
}
