import { computed } from '@preact/signals-react';
import {
  hsvSaturation,
  hsvValue,
  lightness,
  saturation,
  vhsvSaturation,
  vhsvValue,
} from '../state/colors/activeColor';
import type { CenterCoordinates } from './centerArea';

/** Where the colour under edit stands in the centre of each wheel. */
export const centerCoordinates = computed(
  (): CenterCoordinates => ({
    saturation: saturation.value,
    lightness: lightness.value,
    hsvSaturation: hsvSaturation.value,
    hsvValue: hsvValue.value,
    vhsvSaturation: vhsvSaturation.value,
    vhsvValue: vhsvValue.value,
  }),
);
