/*
 * Gives controls the coordinates of the colour under edit and takes their changes back. Everything
 * read here is computed from colorStateSignal through activeCompleteColorInfo, and each update
 * goes through setActiveColorSource, naming the space it was made in. An update that changes only
 * some coordinates takes the others from getEditedColor in that same space, so they aren't rounded
 * by a conversion. The updates are meant to be callable from an effect without making it depend on
 * the colour, which is why the wheel mode is peeked at.
 */
import { computed } from '@preact/signals-react';
import { clamp } from '../../../../common/color/clamp';
import { rgbToHex } from '../../../../common/color/hex';
import type { CieLab, Lab } from '../../../../common/color/spaces';
import { editableTarget, toFullColorInfo } from '../../color/colorState';
import { activeColorWheelMode } from './colorModes';
import { colorStateSignal, getEditedColor, setActiveColorSource } from './colorState';

/** The colour under edit. */
export const activeCompleteColorInfo = computed(
  () => colorStateSignal.value[editableTarget(colorStateSignal.value)],
);
/** All colours of the picker, as the device service and other windows take them. */
export const completeFullColorInfo = computed(() => toFullColorInfo(colorStateSignal.value));

/**
 * One computed for each space: its followers are notified only when that space's object is
 * replaced by another.
 */
const derivedHsl = computed(() => activeCompleteColorInfo.value.hslValue);
const derivedHsv = computed(() => activeCompleteColorInfo.value.hsvValue);
const derivedVhsv = computed(() => activeCompleteColorInfo.value.vhsvValue);
export const derivedOklab = computed(() => activeCompleteColorInfo.value.oklabValue);

/** In the mode of the wheel in use. */
export const hue = computed(() => {
  // HSV is the default here and HSL in updateHue, but each names the other modes, so reading and
  // turning agree for all three.
  switch (activeColorWheelMode.value) {
    case 'hsl':
      return derivedHsl.value.h;
    case 'vhsv':
      return derivedVhsv.value.h;
    default:
      return derivedHsv.value.h;
  }
});
/**
 * These belong to a fixed space whatever the wheel mode is; only the hue follows the mode.
 */
export const saturation = computed(() => derivedHsl.value.s);
export const lightness = computed(() => derivedHsl.value.l);
export const hsvSaturation = computed(() => derivedHsv.value.s);
export const hsvValue = computed(() => derivedHsv.value.v);
export const vhsvSaturation = computed(() => derivedVhsv.value.s);
export const vhsvValue = computed(() => derivedVhsv.value.v);

/**
 * Builds a new object on each computation, so followers are notified even if the numbers are
 * equal. labLValue narrows that to one number, which notifies only when it differs.
 */
export const labSelectedColor = computed((): CieLab => {
  const { l, a, b } = activeCompleteColorInfo.value.labValue;
  return { L: l, a, b };
});
export const labLValue = computed(() => labSelectedColor.value.L);

/** "#" and six lower-case digits. */
export const currentColor = computed(() => rgbToHex(activeCompleteColorInfo.value.rgbValue));

/** Turns the hue in the mode of the wheel in use; its other two coordinates stay. */
export function updateHue(h: number): void {
  // With HSL in use and 30, 50, 40 under edit, a hue of 120 gives 120, 50, 40 in HSL. The other
  // spaces are derived from that, so their saturation and lightness may shift.
  const edited = getEditedColor();
  switch (activeColorWheelMode.peek()) {
    case 'vhsv':
      setActiveColorSource({ type: 'VHSV', value: { ...edited.vhsvValue, h } });
      break;
    case 'hsv':
      setActiveColorSource({ type: 'HSV', value: { ...edited.hsvValue, h } });
      break;
    default:
      setActiveColorSource({ type: 'HSL', value: { ...edited.hslValue, h } });
  }
}

export const updateHueFromKnob = updateHue;

export function updateSaturationLightness(s: number, l: number): void {
  // The hue comes from the stored HSL value and not from the RGB channels, because a grey has no
  // hue in its channels.
  setActiveColorSource({ type: 'HSL', value: { h: getEditedColor().hslValue.h, s, l } });
}

export function updateHsvSaturationValue(s: number, v: number): void {
  // Keeps the stored hue: from 200, 80, 90 down to saturation 0 and up again to 60 gives 200, 60,
  // 90.
  updateColorWheelFromHsv(getEditedColor().hsvValue.h, s, v);
}

export function updateColorWheelFromHsv(h: number, s: number, v: number): void {
  // All three coordinates are given, so nothing of the present colour is needed.
  setActiveColorSource({ type: 'HSV', value: { h, s, v } });
}

export function updateColorWheelFromVhsv(h: number, s: number, v: number): void {
  setActiveColorSource({ type: 'VHSV', value: { h, s, v } });
}

export function updateLabLValue(l: number): void {
  const { a, b } = getEditedColor().labValue;
  // Only the lightness is limited: 120 becomes 100 and -5 becomes 0, while a and b pass unchanged.
  setActiveColorSource({ type: 'LAB', value: { l: clamp(l, 0, 100), a, b } });
}

export const updateLabLFromKnob = updateLabLValue;

export function updateLabSelectedColor({ L, a, b }: CieLab): void {
  // Renames L to l, the reverse of labSelectedColor. Unlike in updateLabLValue, the lightness is
  // not clamped.
  setActiveColorSource({ type: 'LAB', value: { l: L, a, b } });
}

export function updateOklabSelectedColor(value: Lab): void {
  setActiveColorSource({ type: 'OKLAB', value });
}
