import { srgbFloatToHsvUi } from '../../src/common/color/hsv';
import type { Point } from '../../src/common/geometry';
import type { Painter } from '../../tests/desktop/startPainting';

/** The hue that stands on the screen there, in whole degrees. */
export async function readHue(painter: Painter, point: Point): Promise<number> {
  const color = Number.parseInt((await painter.seePixel(point)).slice(1), 16);
  const channel = (shift: number) => ((color >> shift) & 255) / 255;
  return Math.round(srgbFloatToHsvUi({ r: channel(16), g: channel(8), b: channel(0) }).h) % 360;
}
