import {
  type ColorWheelMode,
  type ColorWheelStyle,
  getDefaultColorWheelMode,
} from '../../../../common/picker/colorModes';
import type { TranslationKey } from '../../../../common/translations';
import type { ColorValueSliderMode } from '../../color/sliderDefinitions';
import { application } from '../window/pickerSettings';

/** The components that a workspace tab can hold. */
export const COLOR_PICKER_COMPONENT_TYPES = [
  'color-wheel',
  'hidden-color-panel',
  'rgb-slider',
  'hsl-slider',
  'hsv-slider',
  'vhsv-slider',
  'lab-slider',
  'lch-slider',
  'cmyk-slider',
  'history',
  'swatch-card',
  'color-slot',
] as const;
export type ColorPickerComponentType = (typeof COLOR_PICKER_COMPONENT_TYPES)[number];

export interface ColorPickerCatalogComponent {
  type: ColorPickerComponentType;
  translationKey: TranslationKey;
}

export interface ColorPickerCatalogGroup {
  translationKey: TranslationKey;
  components: readonly ColorPickerCatalogComponent[];
}

/**
 * The component library, in the order in which it lists its groups and components. Swatch cards
 * are not in it: they are dragged into a tab from the swatch library.
 */
export const colorPickerComponentCatalogGroups: readonly ColorPickerCatalogGroup[] = [
  {
    translationKey: 'ColorPick.colorWheelComponents',
    components: [
      { type: 'color-wheel', translationKey: 'ColorPick.id4443' },
      { type: 'hidden-color-panel', translationKey: 'ColorPick.id4442' },
    ],
  },
  {
    translationKey: 'ColorPick.sliderComponents',
    components: [
      { type: 'rgb-slider', translationKey: 'ColorPick.id4917' },
      { type: 'hsl-slider', translationKey: 'ColorPick.hslSlider' },
      { type: 'hsv-slider', translationKey: 'ColorPick.hsvSlider' },
      { type: 'vhsv-slider', translationKey: 'ColorPick.vhsvSlider' },
      { type: 'lab-slider', translationKey: 'ColorPick.labSlider' },
      { type: 'lch-slider', translationKey: 'ColorPick.id4920' },
      { type: 'cmyk-slider', translationKey: 'ColorPick.id4921' },
    ],
  },
  {
    translationKey: 'ColorPick.otherComponents',
    components: [
      { type: 'history', translationKey: 'ColorPick.historyComponent' },
      { type: 'color-slot', translationKey: 'ColorPick.id4924' },
    ],
  },
];

const componentTranslationKeyMap = new Map<string, TranslationKey>([
  ...colorPickerComponentCatalogGroups.flatMap(({ components }) =>
    components.map(({ type, translationKey }): [string, TranslationKey] => [type, translationKey]),
  ),
  ['swatch-card', 'ColorPick.swatchCardComponent'],
]);

const colorValueSliderModeMap = new Map<string, ColorValueSliderMode>([
  ['rgb-slider', 'rgb'],
  ['hsl-slider', 'hsl'],
  ['hsv-slider', 'hsv'],
  ['vhsv-slider', 'vhsv'],
  ['lab-slider', 'lab'],
  ['lch-slider', 'lch'],
  ['cmyk-slider', 'cmyk'],
]);

/** How many swatch cards one tab may hold; it holds every other component once. */
const SWATCH_CARD_MAX_INSTANCES = 5;

// Component types arrive from the device service, so these take any text.

export function getColorPickerComponentTranslationKey(type: string): string {
  return componentTranslationKeyMap.get(type) ?? type;
}

export function getColorValueSliderMode(type: string): ColorValueSliderMode | undefined {
  return colorValueSliderModeMap.get(type);
}

export function getColorPickerComponentInstanceLimit(type: string): number {
  return type === 'swatch-card' ? SWATCH_CARD_MAX_INSTANCES : 1;
}

/** Until the user chooses one, a wheel has the mode that goes with the painting application. */
export function getColorPickerComponentWheelMode({ mode }: { mode?: string }): ColorWheelMode {
  return (mode as ColorWheelMode | undefined) ?? getDefaultColorWheelMode(application.value);
}

export function getColorPickerComponentWheelStyle(component: {
  componentType: string;
  wheelStyle?: ColorWheelStyle;
}): ColorWheelStyle {
  return component.componentType === 'color-wheel' ? (component.wheelStyle ?? 'ring') : 'ring';
}
