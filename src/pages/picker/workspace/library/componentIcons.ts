/*
 * Maps each component type to its icon, with one icon shared by the seven sliders. The Record type
 * demands an entry for every type, so a new one without an icon fails the type check.
 */
import {
  MvColorGroove,
  MvColorHistory2,
  MvColorWheel,
  MvColorWheelMode,
  MvMountainFill,
  MvSwatch,
} from '../../state/looks/icons';
import type { ColorPickerComponentType } from '../../state/tabs/componentCatalog';

export const componentIcons: Readonly<Record<ColorPickerComponentType, typeof MvColorWheel>> = {
  'color-wheel': MvColorWheelMode,
  'hidden-color-panel': MvMountainFill,
  'rgb-slider': MvColorWheel,
  'hsl-slider': MvColorWheel,
  'hsv-slider': MvColorWheel,
  'vhsv-slider': MvColorWheel,
  'lab-slider': MvColorWheel,
  'lch-slider': MvColorWheel,
  'cmyk-slider': MvColorWheel,
  history: MvColorHistory2,
  'swatch-card': MvSwatch,
  'color-slot': MvColorGroove,
};
