import { signal } from '@preact/signals-react';
import {
  type ColorWheelMode,
  type ColorWheelStyle,
  isColorWheelMode,
  isLabMode,
} from '../../../../common/picker/colorModes';
import type { ColorPickMode } from '../../../../common/protocol/colorPickConfig';

/** What the picker shows: a wheel or the hidden colour panel, each in one of its two modes. */
export const colorMode = signal<ColorPickMode>('hsv');
export const lastColorWheelMode = signal<'hsv' | 'hsl'>('hsv');
export const lastLabMode = signal<'cmyk' | 'full'>('cmyk');
/** A wheel mode has been chosen, so `lastColorWheelMode` is more than its initial value. */
export const hasColorWheelModeMemory = signal(false);

/** Of the wheel in use: the knob turns its hue in this mode, and the way that this style shows hues. */
export const activeColorWheelMode = signal<ColorWheelMode>('vhsv');
export const activeColorWheelStyle = signal<ColorWheelStyle>('ring');

/** Sliders and the LAB plane work in OKLab and OKLCh. */
export const okModeEnabled = signal(false);

export function updateColorMode(mode: ColorPickMode): void {
  const previous = colorMode.peek();
  if (isColorWheelMode(previous)) lastColorWheelMode.value = previous;
  else if (isLabMode(previous)) lastLabMode.value = previous;
  colorMode.value = mode;
  if (isColorWheelMode(mode)) {
    lastColorWheelMode.value = mode;
    hasColorWheelModeMemory.value = true;
  }
}
