import { labToLch, labToLinearRgb, lchToLab, linearRgbToLab } from '../../../common/color/cieLab';
import { clamp } from '../../../common/color/clamp';
import { cmykToLinearRgb, srgbFloatToCmyk } from '../../../common/color/cmyk';
import type { ColorInfo, ColorSource } from '../../../common/color/colorInfo';
import { hslUiToHsvUi, hslUiToLinearRgb, srgbFloatToHslUi } from '../../../common/color/hsl';
import { hsvUiToHslUi, hsvUiToLinearRgb, srgbFloatToHsvUi } from '../../../common/color/hsv';
import {
  linearRgbToOklab,
  oklabToLinearRgb,
  oklabToOklch,
  oklchToOklab,
} from '../../../common/color/oklab';
import type { Hsl, Hsv, Rgb } from '../../../common/color/spaces';
import { linearToSrgbFloat, rgbToLinearRgb, srgbFloatToRgb } from '../../../common/color/srgb';
import {
  derivedHsvToVhsvUi,
  hsvUiToVhsvUi,
  vhsvUiToHsvUi,
  vhsvUiToLinearRgb,
} from '../../../common/color/vhsv';

export function sourceToLinear({ type, value }: ColorSource): Rgb {
  switch (type) {
    case 'HSV':
      return hsvUiToLinearRgb(value.h, value.s, value.v);
    case 'HSL':
      return hslUiToLinearRgb(value.h, value.s, value.l);
    case 'RGB':
      return rgbToLinearRgb(value);
    case 'CMYK':
      return cmykToLinearRgb(value);
    case 'LAB':
      return labToLinearRgb({ L: value.l, a: value.a, b: value.b });
    case 'VHSV':
      return vhsvUiToLinearRgb(value.h, value.s, value.v);
    case 'LCH':
      return labToLinearRgb(lchToLab(value));
    case 'OKLAB':
      return oklabToLinearRgb(value);
    case 'OKLCH':
      return oklabToLinearRgb(oklchToOklab(value));
  }
}

/**
 * The colour in all nine spaces. The source's own numbers are copied as they are, its nearest
 * relatives derive from them directly, everything else goes through linear RGB.
 */
export function deriveAll(source: ColorSource): ColorInfo {
  const linear = sourceToLinear(source);
  const srgb = linearToSrgbFloat(linear);
  const { hsvValue, hslValue, vhsvValue } = deriveHsvFamily(source, srgb);
  const { labValue, lchValue } = deriveCieLab(source, linear);
  const { oklabValue, oklchValue } = deriveOklab(source, linear);
  return {
    originalType: source.type,
    hsvValue,
    hslValue,
    rgbValue: source.type === 'RGB' ? { ...source.value } : srgbFloatToRgb(srgb),
    cmykValue:
      source.type === 'CMYK' ? { ...source.value } : srgbFloatToCmyk(srgb.r, srgb.g, srgb.b),
    labValue,
    vhsvValue,
    lchValue,
    oklabValue,
    oklchValue,
  };
}

function deriveHsvFamily(
  { type, value }: ColorSource,
  srgb: Rgb,
): Pick<ColorInfo, 'hsvValue' | 'hslValue' | 'vhsvValue'> {
  switch (type) {
    case 'HSV':
      return {
        hsvValue: { ...value },
        hslValue: clampedHsvToHslUi(value),
        vhsvValue: hsvUiToVhsvUi(value.h, value.s, value.v),
      };
    case 'HSL': {
      const hsvValue = hslUiToHsvUi(value.h, value.s, value.l);
      return {
        hsvValue,
        hslValue: { ...value },
        vhsvValue: hsvUiToVhsvUi(hsvValue.h, hsvValue.s, hsvValue.v),
      };
    }
    case 'VHSV': {
      const hsvValue = vhsvUiToHsvUi(value.h, value.s, value.v);
      return {
        hsvValue,
        hslValue: clampedHsvToHslUi(hsvValue),
        vhsvValue: { ...value },
      };
    }
    default: {
      const hsvValue = srgbFloatToHsvUi(srgb);
      return {
        hsvValue,
        hslValue: srgbFloatToHslUi(srgb),
        vhsvValue: derivedHsvToVhsvUi(hsvValue),
      };
    }
  }
}

/** V-HSV colours have HSV saturations above 100, for which HSL would get too low a lightness. */
function clampedHsvToHslUi({ h, s, v }: Hsv): Hsl {
  return hsvUiToHslUi(h, clamp(s, 0, 100), v);
}

function deriveCieLab(
  { type, value }: ColorSource,
  linear: Rgb,
): Pick<ColorInfo, 'labValue' | 'lchValue'> {
  if (type === 'LAB') {
    return {
      labValue: { ...value },
      lchValue: labToLch({ L: value.l, a: value.a, b: value.b }),
    };
  }
  const lab = type === 'LCH' ? lchToLab(value) : linearRgbToLab(linear);
  return {
    labValue: { l: lab.L, a: lab.a, b: lab.b },
    lchValue: type === 'LCH' ? { ...value } : labToLch(lab),
  };
}

function deriveOklab(
  { type, value }: ColorSource,
  linear: Rgb,
): Pick<ColorInfo, 'oklabValue' | 'oklchValue'> {
  if (type === 'OKLCH') return { oklabValue: oklchToOklab(value), oklchValue: { ...value } };
  const oklabValue = type === 'OKLAB' ? { ...value } : linearRgbToOklab(linear);
  return { oklabValue, oklchValue: oklabToOklch(oklabValue) };
}
