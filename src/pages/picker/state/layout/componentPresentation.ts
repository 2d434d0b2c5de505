import type { ColorWheelStyle } from '../../../../common/picker/colorModes';
import type { ColorPickerComponentInstance, ColorPickerComponentMode } from '../tabs/homeTab';

const COLOR_WHEEL_MODES: readonly ColorPickerComponentMode[] = ['hsl', 'hsv', 'vhsv'];
const HIDDEN_COLOR_PANEL_MODES: readonly ColorPickerComponentMode[] = [
  'hidden-gamut',
  'full-gamut',
];

/** Gives the very instance back when the mode is not one of its own, or its present one. */
export function applyComponentModeChange(
  instance: ColorPickerComponentInstance,
  mode: ColorPickerComponentMode,
): ColorPickerComponentInstance {
  const { componentType } = instance;
  const isOwnMode =
    (componentType === 'color-wheel' && COLOR_WHEEL_MODES.includes(mode)) ||
    (componentType === 'hidden-color-panel' && HIDDEN_COLOR_PANEL_MODES.includes(mode));
  return isOwnMode && instance.mode !== mode ? { ...instance, mode } : instance;
}

/** A ring wheel is one without a style. */
export function applyComponentWheelStyleChange(
  instance: ColorPickerComponentInstance,
  wheelStyle: ColorWheelStyle,
): ColorPickerComponentInstance {
  const style = wheelStyle === 'bar' ? wheelStyle : undefined;
  if (instance.componentType !== 'color-wheel' || instance.wheelStyle === style) return instance;
  return { ...instance, wheelStyle: style };
}
