import { labToLinearRgb } from '../../../../common/color/cieLab';
import { linearRgbToHex } from '../../../../common/color/hex';
import { oklabToLinearRgb } from '../../../../common/color/oklab';
import { getLevelLightness, MASK_LEVELS } from '../../../../workers/lab/gamutMask';
import type { LabColorSpace } from '../../../../workers/lab/labRanges';

export interface LightnessStrip {
  /** In pixels of the display. */
  width: number;
  height: number;
  colorSpace: LabColorSpace;
  a: number;
  b: number;
  /** Marks the lightnesses that are left blank. */
  profile: Uint8Array | undefined;
}

/** All lightnesses of one a and b, from dark to light. */
export function drawLightnessStrip(
  canvas: HTMLCanvasElement,
  { width, height, colorSpace, a, b, profile }: LightnessStrip,
): void {
  const context = canvas.getContext('2d') as CanvasRenderingContext2D;
  // This empties the canvas, too.
  canvas.width = width;
  canvas.height = height;
  for (let level = 0; level < MASK_LEVELS; level++) {
    if (profile?.[level]) continue;
    const L = getLevelLightness(colorSpace, level);
    const linear =
      colorSpace === 'oklab' ? oklabToLinearRgb({ l: L, a, b }) : labToLinearRgb({ L, a, b });
    const left = Math.floor((level / MASK_LEVELS) * width);
    const right = Math.floor(((level + 1) / MASK_LEVELS) * width);
    context.fillStyle = linearRgbToHex(linear);
    context.fillRect(left, 0, right - left, height);
  }
}
