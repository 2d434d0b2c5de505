import { computed } from '@preact/signals-react';
import type { CieLab } from '../../../../common/color/spaces';
import { LAB_RANGES, type LabColorSpace } from '../../../../workers/lab/labRanges';
import {
  derivedOklab,
  labSelectedColor,
  updateLabSelectedColor,
  updateOklabSelectedColor,
} from '../../state/colors/activeColor';
import { okModeEnabled } from '../../state/colors/colorModes';

export const labColorSpace = computed(
  (): LabColorSpace => (okModeEnabled.value ? 'oklab' : 'cielab'),
);
export const labRange = computed(() => LAB_RANGES[labColorSpace.value]);

/** The colour under edit, in the space of the plane. */
export const labCoordinates = computed((): CieLab => {
  if (!okModeEnabled.value) return labSelectedColor.value;
  const { l, a, b } = derivedOklab.value;
  return { L: l, a, b };
});
// Each alone, for what need not be drawn anew when only another one changes.
export const labLightness = computed(() => labCoordinates.value.L);
export const labA = computed(() => labCoordinates.value.a);
export const labB = computed(() => labCoordinates.value.b);

/** A colour that is chosen once more keeps the space, and the numbers, in which it was chosen first. */
export function chooseLabCoordinates(change: Partial<CieLab>): void {
  const current = labCoordinates.peek();
  const { L, a, b } = { ...current, ...change };
  if (L === current.L && a === current.a && b === current.b) return;
  if (okModeEnabled.peek()) updateOklabSelectedColor({ l: L, a, b });
  else updateLabSelectedColor({ L, a, b });
}
