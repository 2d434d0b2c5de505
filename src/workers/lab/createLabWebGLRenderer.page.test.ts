/*
 * Checks the picture that WebGL draws against the same colours worked out in JavaScript. One mask
 * and one renderer serve all tests: draw renders a slice, copies it to a 2D canvas and returns its
 * bytes, while colorAt gives the expected colour for a pixel index. The tests then count the
 * pixels that disagree in colour, in transparency or in the dots of the outline.
 */
import { beforeAll, expect, it } from 'vitest';
import { labToLinearRgb } from '../../common/color/cieLab';
import { oklabToLinearRgb } from '../../common/color/oklab';
import type { Rgb } from '../../common/color/spaces';
import { linearRgbToRgb } from '../../common/color/srgb';
import { labVolumeData } from '../../pages/picker/wheels/lab/labVolumeData';
import { createLabWebGLRenderer, type LabSlice } from './createLabWebGLRenderer';
import { createGamutMask, type GamutMask, getNearestLevel } from './gamutMask';
import { LAB_RANGES } from './labRanges';

const SIDE = 128;
let mask: GamutMask;
let draw: (slice: LabSlice) => Uint8ClampedArray;

beforeAll(async () => {
  // Must finish before the value is read, as the cast below rules out null without checking.
  await labVolumeData.ensure();
  mask = createGamutMask(labVolumeData.data.value as NonNullable<typeof labVolumeData.data.value>);
  const renderer = createLabWebGLRenderer(new OffscreenCanvas(SIDE, SIDE), mask);
  const context = new OffscreenCanvas(SIDE, SIDE).getContext('2d', { willReadFrequently: true });
  draw = slice => {
    // drawImage blends with what is there, so the last picture would show through the transparent
    // pixels of the next.
    context?.clearRect(0, 0, SIDE, SIDE);
    context?.drawImage(renderer.renderSlice(slice), 0, 0);
    // getImageData returns new bytes each time, so a test can hold the pictures of several modes
    // side by side.
    return context?.getImageData(0, 0, SIDE, SIDE).data as Uint8ClampedArray;
  };
});

/** What the pixel with this index should show. */
function colorAt(pixel: number, { colorSpace, lValue: L }: LabSlice) {
  // Half a pixel is added because the shader also computes at pixel centres. In CIELab with 128
  // pixels to a side, pixel 0 has a = -128 + 0.5 / 128 * 255, about -127, and b about 126, since
  // rows run down from the largest b.
  const { aMin, aMax, bMin, bMax } = LAB_RANGES[colorSpace];
  const a = aMin + (((pixel % SIDE) + 0.5) / SIDE) * (aMax - aMin);
  const b = bMax - ((Math.floor(pixel / SIDE) + 0.5) / SIDE) * (bMax - bMin);
  const linear =
    colorSpace === 'oklab' ? oklabToLinearRgb({ l: L, a, b }) : labToLinearRgb({ L, a, b });
  return { a, b, linear };
}

/**
 * Both limits belong to the gamut, as in the shader's isOutside.
 */
const isInSrgb = ({ r, g, b }: Rgb) => Math.min(r, g, b) >= 0 && Math.max(r, g, b) <= 1;
const pixels = Array.from({ length: SIDE * SIDE }, (_, pixel) => pixel);
const countWrong = (isWrong: (pixel: number) => boolean) => pixels.filter(isWrong).length;

it.each([
  { colorSpace: 'cielab', lValue: 62 },
  { colorSpace: 'cielab', lValue: 4 },
  { colorSpace: 'oklab', lValue: 0.7 },
] as const)('draws each colour in its place, and leaves out what the mode hides: %o', place => {
  const all = draw({ ...place, gamutMode: 'off' });
  const wrongColors = countWrong(pixel => {
    const { r, g, b } = linearRgbToRgb(colorAt(pixel, { ...place, gamutMode: 'off' }).linear);
    const [red = 0, green = 0, blue = 0, alpha] = all.subarray(pixel * 4);
    // One step of 255 is allowed for rounding.
    const difference = Math.max(Math.abs(red - r), Math.abs(green - g), Math.abs(blue - b));
    return difference > 1 || alpha !== 255;
  });
  expect(wrongColors).toBe(0);

  // Lightness 62 in CIELab gives level 62, and 0.7 in OKLab gives level 70. The shader and the
  // profile both round a place to the nearest of 720 steps, so no pixel may differ.
  const level = getNearestLevel(place.colorSpace, place.lValue);
  const isPrintable = (pixel: number) => {
    const { a, b } = colorAt(pixel, { ...place, gamutMode: 'cmyk' });
    return mask.computeMaskProfile(place.colorSpace, a, b)[level] === 0;
  };
  const cmyk = draw({ ...place, gamutMode: 'cmyk' });
  expect(countWrong(pixel => cmyk[pixel * 4 + 3] !== (isPrintable(pixel) ? 255 : 0))).toBe(0);
  // Without this, a mask that hides the whole plane would pass as well.
  expect(pixels.some(isPrintable)).toBe(true);

  const srgb = draw({ ...place, gamutMode: 'srgb' });
  const p3 = draw({ ...place, gamutMode: 'p3' });
  const isShownIn = (picture: Uint8ClampedArray, pixel: number) => picture[pixel * 4 + 3] === 255;
  // Single precision may decide otherwise on the very edge.
  expect(
    countWrong(
      pixel =>
        isShownIn(srgb, pixel) !== isInSrgb(colorAt(pixel, { ...place, gamutMode: 'srgb' }).linear),
    ),
  ).toBeLessThan(4);
  // P3 contains sRGB, so whatever sRGB shows must also be there in P3.
  expect(countWrong(pixel => isShownIn(srgb, pixel) && !isShownIn(p3, pixel))).toBe(0);
  expect(countWrong(pixel => isShownIn(p3, pixel))).toBeGreaterThan(
    countWrong(pixel => isShownIn(srgb, pixel)),
  );
});

it('dots the edge of print in white', () => {
  const place = { colorSpace: 'cielab', lValue: 62 } as const;
  const plain = draw({ ...place, gamutMode: 'off' });
  const outlined = draw({ ...place, gamutMode: 'cmyk-outline' });
  // Green alone tells the dots: mixing with white raises it unless it is nearly full already.
  const dots = pixels.filter(pixel => plain[pixel * 4 + 1] !== outlined[pixel * 4 + 1]);
  expect(dots.length).toBeGreaterThan(20);
  expect(dots.length).toBeLessThan(300);
  for (const pixel of dots) {
    const green = plain[pixel * 4 + 1] as number;
    // A precision of -0.7 allows a difference of 10 ** 0.7 / 2, about 2.5. For a green of 100 the
    // target is 154.25, so 152 to 156 pass.
    expect(outlined[pixel * 4 + 1]).toBeCloseTo(green + 0.35 * (255 - green), -0.7);
    // From the bottom left.
    expect(((pixel % SIDE) + (SIDE - 1 - Math.floor(pixel / SIDE))) % 2).toBe(0);
  }
});
