/*
 * Translates between colours and the plain numbers that the sliders of a mode work with. Reading
 * takes a colour's stored space and brings it to slider units, and a second step may round it to
 * the slider grid for display. Writing turns slider numbers back into a source in one colour
 * space, from which a complete colour is derived. Both directions must scale alike, or a colour
 * would shift each time it passes through a slider.
 */
import {
  type ColorInfo,
  type ColorSource,
  isCompleteColorInfo,
  type ProtocolColorInfo,
} from '../../../common/color/colorInfo';
import { createCompleteColorInfo } from './createCompleteColorInfo';
import { colorInfoFromProtocol } from './protocolColor';
import type { ColorSliderValues, ColorValueSliderMode } from './sliderDefinitions';
import { quantizeResolvedValues } from './sliderQuantization';

/** The colour's own numbers in the units of the mode's sliders, not brought onto their steps. */
export function resolveStoredColorValueSliderValues(
  mode: ColorValueSliderMode,
  color: ProtocolColorInfo,
  okMode: boolean,
): ColorSliderValues {
  // A record that lacks spaces is first completed from the space its type names; if that one is
  // missing, black results.
  const info = isCompleteColorInfo(color) ? color : colorInfoFromProtocol(color);
  switch (mode) {
    case 'rgb':
      // A copy, because `buildColorInfoWithSliderChannel` writes its edit into the returned object
      // and the colour must not change with it.
      return { ...info.rgbValue };
    case 'hsl':
      return { ...info.hslValue };
    case 'hsv':
      return { h: info.hsvValue.h, s: info.hsvValue.s, l: info.hsvValue.v };
    case 'vhsv':
      return { h: info.vhsvValue.h, s: info.vhsvValue.s, l: info.vhsvValue.v };
    case 'lab':
      // Only the lightness is scaled, 0.625 to 62.5; a and b stay in OKLab's own small units,
      // which their channels use too.
      return okMode ? { ...info.oklabValue, l: info.oklabValue.l * 100 } : { ...info.labValue };
    case 'lch':
      return okMode ? { ...info.oklchValue, l: info.oklchValue.l * 100 } : { ...info.lchValue };
    case 'cmyk': {
      const { c, m, y, k } = info.cmykValue;
      // CMYK is stored in fractions of 1 and shown in percent: 0.13 becomes 13.
      return { c: c * 100, m: m * 100, y: y * 100, k: k * 100 };
    }
  }
}

/** The values that the mode's sliders show. */
export function resolveColorValueSliderValues(
  mode: ColorValueSliderMode,
  color: ProtocolColorInfo,
  okMode: boolean,
): ColorSliderValues {
  return quantizeResolvedValues(
    mode,
    resolveStoredColorValueSliderValues(mode, color, okMode),
    okMode,
  );
}

/** A channel that `values` lacks counts as 0. */
export function sliderValuesToSource(
  mode: ColorValueSliderMode,
  values: ColorSliderValues,
  okMode: boolean,
): ColorSource {
  // The letters of all modes are read at once; each case below picks its own, so keys of another
  // mode do no harm.
  const { r = 0, g = 0, b = 0, h = 0, s = 0, l = 0, a = 0, c = 0, m = 0, y = 0, k = 0 } = values;
  switch (mode) {
    case 'rgb':
      return { type: 'RGB', value: { r, g, b } };
    case 'hsl':
      return { type: 'HSL', value: { h, s, l } };
    case 'hsv':
      return { type: 'HSV', value: { h, s, v: l } };
    case 'vhsv':
      // The sliders' "l" goes back to `v` here, the reverse of the reading above.
      return { type: 'VHSV', value: { h, s, v: l } };
    case 'lab':
      return okMode
        ? { type: 'OKLAB', value: { l: l / 100, a, b } }
        : { type: 'LAB', value: { l, a, b } };
    case 'lch':
      return okMode
        ? { type: 'OKLCH', value: { l: l / 100, c, h } }
        : { type: 'LCH', value: { l, c, h } };
    case 'cmyk':
      return { type: 'CMYK', value: { c: c / 100, m: m / 100, y: y / 100, k: k / 100 } };
  }
}

export function buildColorInfoFromSliderValuesInternal(
  mode: ColorValueSliderMode,
  values: ColorSliderValues,
  okMode: boolean,
): ColorInfo {
  // No previous colour is passed, so the result rests on `values` alone.
  return createCompleteColorInfo(sliderValuesToSource(mode, values, okMode));
}
