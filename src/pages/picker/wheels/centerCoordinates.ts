import { computed } from '@preact/signals-react';
import type { CenterCoordinates } from '../../../common/wheels/centerArea';
import {
  hsvSaturation,
  hsvValue,
  lightness,
  saturation,
  vhsvSaturation,
  vhsvValue,
} from '../state/colors/activeColor';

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
