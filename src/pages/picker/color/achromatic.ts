import { clamp } from '../../../common/color/clamp';
import { cmykToLinearRgb } from '../../../common/color/cmyk';
import type { ColorInfo, ColorSource, ProtocolColorInfo } from '../../../common/color/colorInfo';
import type { Rgb } from '../../../common/color/spaces';

const ACHROMATIC_EPSILON = 1e-4;

/** A grey, black or white: the source has no hue of its own. */
function isAchromatic({ type, value }: ColorSource): boolean {
  switch (type) {
    case 'HSV':
    case 'VHSV':
      return value.s <= ACHROMATIC_EPSILON || value.v <= ACHROMATIC_EPSILON;
    case 'HSL':
      return value.s <= ACHROMATIC_EPSILON || isAtEnd(value.l, 100);
    case 'RGB':
      return hasEqualChannels(value);
    case 'CMYK':
      return hasEqualChannels(cmykToLinearRgb(value));
    case 'LAB':
    case 'OKLAB':
      return Math.sqrt(value.a * value.a + value.b * value.b) <= ACHROMATIC_EPSILON;
    case 'LCH':
    case 'OKLCH':
      return value.c <= ACHROMATIC_EPSILON;
  }
}

function hasEqualChannels({ r, g, b }: Rgb): boolean {
  return Math.abs(r - g) <= ACHROMATIC_EPSILON && Math.abs(g - b) <= ACHROMATIC_EPSILON;
}

function isAtEnd(lightness: number, white: number): boolean {
  return lightness <= ACHROMATIC_EPSILON || lightness >= white - ACHROMATIC_EPSILON;
}

/**
 * Gives a grey, black or white the coordinates that it leaves free (hue, saturation, place on the
 * Lab planes) from the colour it replaces, so that wheels, sliders and planes stay where they are.
 * Changes `info`, the record being built from `source`; the source's own numbers stay untouched.
 */
export function preserveAchromaticDimensions(
  info: ColorInfo,
  source: ColorSource,
  previous?: ColorInfo,
): void {
  if (!isAchromatic(source)) return;
  const { type } = source;
  const { hsvValue, hslValue, vhsvValue, labValue, lchValue, oklabValue, oklchValue } = info;
  const { cmykValue } = info;
  // Without a previous colour every number taken from it stays as derived.
  const kept = previous ?? info;

  if (type === 'HSV' || type === 'HSL' || type === 'VHSV') {
    hsvValue.h = source.value.h;
    hslValue.h = source.value.h;
    vhsvValue.h = source.value.h;
  } else {
    hsvValue.h = kept.hsvValue.h;
    hslValue.h = kept.hslValue.h;
    vhsvValue.h = kept.vhsvValue.h;
  }
  if (hsvValue.v <= ACHROMATIC_EPSILON && type !== 'HSV' && type !== 'VHSV') {
    const saturation = resolveV0SharedSaturation(previous, info);
    hsvValue.s = saturation;
    vhsvValue.s = saturation;
  }
  if (isAtEnd(hslValue.l, 100) && type !== 'HSL') {
    hslValue.s = kept.hslValue.s;
  }
  if (type !== 'LCH') {
    lchValue.c = 0;
    lchValue.h = kept.lchValue.h;
  }
  if (type !== 'OKLCH') {
    oklchValue.c = 0;
    oklchValue.h = kept.oklchValue.h;
  }
  if (isAtEnd(labValue.l, 100) && type !== 'LAB' && type !== 'LCH') {
    labValue.a = kept.labValue.a;
    labValue.b = kept.labValue.b;
  }
  if (isAtEnd(oklabValue.l, 1) && type !== 'OKLAB' && type !== 'OKLCH') {
    oklabValue.a = kept.oklabValue.a;
    oklabValue.b = kept.oklabValue.b;
  }
  if (cmykValue.k >= 1 - ACHROMATIC_EPSILON && type !== 'CMYK') {
    cmykValue.c = kept.cmykValue.c;
    cmykValue.m = kept.cmykValue.m;
    cmykValue.y = kept.cmykValue.y;
  }
}

/** HSV and V-HSV agree on the saturation of black: the V-HSV one of the colour before, if known. */
function resolveV0SharedSaturation(
  previous: ProtocolColorInfo | undefined,
  info: ColorInfo,
): number {
  if (previous?.vhsvValue) return previous.vhsvValue.s;
  return clamp((previous?.hsvValue ?? info.vhsvValue).s, 0, 100);
}
