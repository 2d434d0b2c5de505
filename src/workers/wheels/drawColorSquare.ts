import { normalizeHue } from '../../common/color/hue';

/** Where the largest, the middle and the smallest channel of a hue lie in a pixel, by its sixth. */
const channelShifts = [
  [0, 8, 16],
  [8, 0, 16],
  [8, 16, 0],
  [16, 8, 0],
  [16, 0, 8],
  [0, 16, 8],
] as const;

/**
 * Fills a square picture: saturation to the right, value upwards. Drawn anew for every step of a hue
 * drag, so what is the same along a row or a column is worked out once.
 */
export function drawColorSquare(
  pixels: Int32Array,
  side: number,
  hue: number,
  mode: 'hsv' | 'vhsv',
): void {
  const sixth = normalizeHue(hue) / 60;
  const [maxShift, middleShift, minShift] = channelShifts[Math.floor(sixth)] ?? channelShifts[0];
  const middleLoss = Math.abs((sixth % 2) - 1);

  const last = side - 1;
  for (let y = 0; y < side; y++) {
    const v = 1 - y / last;
    // Halves round up.
    const max = v * 255 + 0.5;
    const opaque = 0xff000000 | (max << maxShift);
    // Chroma along the row, in steps of channels; see vhsv.ts for that of V-HSV.
    const linear = (mode === 'vhsv' ? 255 : 255 * v) / last;
    const squared = (mode === 'vhsv' ? ((v - 1) / 2) * 255 : 0) / (last * last);
    const row = y * side;
    for (let x = 0; x < side; x++) {
      const chroma = x * (linear + x * squared);
      // V-HSV chroma can exceed the value; what falls below 0 is cut off. Whole numbers are quicker.
      const min = Math.max(0, (max - chroma) | 0);
      const middle = Math.max(0, (max - chroma * middleLoss) | 0);
      pixels[row + x] = opaque | (middle << middleShift) | (min << minShift);
    }
  }
}
