/*
 * Finds the picture for a component type. The hidden colour panel is looked up by file name among
 * the pictures that Vite gathers at build time, the other types in a fixed map, and whatever
 * neither of them knows gets the wheel.
 */
import cmykSliderPlaceholder from '../../../../assets/placeholders/cmyk-slider.svg';
import colorSlotPlaceholder from '../../../../assets/placeholders/color-slot.svg';
import colorWheelPlaceholder from '../../../../assets/placeholders/color-wheel.svg';
import historyPlaceholder from '../../../../assets/placeholders/history.svg';
import hsvSliderPlaceholder from '../../../../assets/placeholders/hsv-slider.svg';
import sliderPlaceholder from '../../../../assets/placeholders/slider.svg';
import type { HiddenColorPanelMode } from '../../../../common/picker/colorModes';
import { type ColorPickTheme, DEFAULT_THEME } from '../../../../common/picker/theme';
import type { ColorPickerComponentType } from '../tabs/componentCatalog';
import { type ColorPickerSizeLevel, DEFAULT_SIZE_LEVEL } from './sizeLevel';

/**
 * Being a Map, it finds nothing for names such as "constructor", which a plain object would
 * inherit. `satisfies` holds the keys to known component types while lookups still take any
 * string.
 */
const placeholders = new Map<string, string>([
  ['color-wheel', colorWheelPlaceholder],
  ['rgb-slider', sliderPlaceholder],
  ['hsl-slider', sliderPlaceholder],
  ['hsv-slider', hsvSliderPlaceholder],
  ['vhsv-slider', hsvSliderPlaceholder],
  ['lab-slider', sliderPlaceholder],
  ['lch-slider', sliderPlaceholder],
  ['cmyk-slider', cmykSliderPlaceholder],
  ['color-slot', colorSlotPlaceholder],
  ['history', historyPlaceholder],
  ['swatch-card', historyPlaceholder],
] satisfies [ColorPickerComponentType, string][]);

/**
 * Vite reads this pattern at build time, so it has to stay a literal. The keys are the paths as
 * written here, relative part included.
 */
const gamutPanels = import.meta.glob<string>(
  '../../../../assets/placeholders/*-gamut-panel-*.webp',
  {
    eager: true,
    import: 'default',
    query: '?url',
  },
);

/** The address of the picture that stands for a component while its layout is edited. */
export function getComponentPlaceholder(
  type: string,
  theme: ColorPickTheme = DEFAULT_THEME,
  panelMode: HiddenColorPanelMode = 'hidden-gamut',
  size: ColorPickerSizeLevel = DEFAULT_SIZE_LEVEL,
): string {
  // False for other types and undefined where no such file exists; both fall through to the map.
  // The key has to repeat the path of the pattern above, as in "full-gamut-panel-light-small.webp"
  // after the folder.
  const panel =
    type === 'hidden-color-panel' &&
    gamutPanels[`../../../../assets/placeholders/${panelMode}-panel-${theme}-${size}.webp`];
  return panel || (placeholders.get(type) ?? colorWheelPlaceholder);
}
