import type { ColorInfo, ColorSource } from '../../../common/color/colorInfo';
import { preserveAchromaticDimensions } from './achromatic';
import { deriveAll } from './deriveAll';

/** The record of an edited colour. `previous` is the colour it replaces: a grey keeps its hue. */
export function createCompleteColorInfo(source: ColorSource, previous?: ColorInfo): ColorInfo {
  const info = deriveAll(source);
  preserveAchromaticDimensions(info, source, previous);
  return info;
}

export function updateCompleteColorInfo(previous: ColorInfo, source: ColorSource): ColorInfo {
  return createCompleteColorInfo(source, previous);
}
