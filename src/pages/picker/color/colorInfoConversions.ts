import type { ColorInfo, ProtocolColorInfo } from '../../../common/color/colorInfo';
import { hexToRgb, rgbToHex } from '../../../common/color/hex';
import { oklabToOklch } from '../../../common/color/oklab';
import {
  hexToOklch,
  linearRgbToOklch,
  oklchToHex,
  vhsvUiToOklch,
} from '../../../common/color/oklch';
import type { Lch } from '../../../common/color/spaces';
import { createCompleteColorInfo } from './createCompleteColorInfo';
import { sourceToLinear } from './deriveAll';
import { sourceFromProtocol } from './protocolColor';

/** Reads the space that `originalType` names; nothing when the record lacks it. */
export function colorInfoToOklch(info: ProtocolColorInfo): Lch | undefined {
  const source = sourceFromProtocol(info);
  if (!source) {
    // HSV numbers that stand in for missing V-HSV numbers are read as V-HSV.
    if (info.originalType !== 'VHSV' || !info.hsvValue) return undefined;
    return vhsvUiToOklch(info.hsvValue.h, info.hsvValue.s, info.hsvValue.v);
  }
  switch (source.type) {
    case 'OKLCH':
      return source.value;
    case 'OKLAB':
      return oklabToOklch(source.value);
    case 'RGB':
      return hexToOklch(rgbToHex(source.value));
    default:
      return linearRgbToOklch(sourceToLinear(source));
  }
}

/** "#" and six lower-case digits; nothing when the record has no colour to show. */
export function colorInfoToHex(info: ProtocolColorInfo): string | undefined {
  if (info.rgbValue) return rgbToHex(info.rgbValue);
  const oklch = colorInfoToOklch(info);
  return oklch && oklchToHex(oklch);
}

/** A text that holds no colour gives black. */
export function hexToColorInfo(text: string): ColorInfo {
  const value = hexToRgb(text) ?? { r: 0, g: 0, b: 0 };
  return createCompleteColorInfo({ type: 'RGB', value });
}
