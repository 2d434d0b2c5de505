import { computed } from '@preact/signals-react';
import type { ColorWheelMode, ColorWheelStyle } from '../../../common/picker/colorModes';
import type { ColorPickTheme } from '../../../common/picker/theme';
import {
  type ColorWheelGeometry,
  resolveColorWheelGeometry,
} from '../../../workers/wheels/wheelGeometry';
import type { ColorPickerSizeLevel } from '../state/looks/sizeLevel';
import { getColorWheelMetrics } from '../state/looks/wheelLayout';
import { application } from '../state/window/pickerSettings';
import { componentHoverInstanceId } from '../state/window/windowState';

/** What a wheel's owner settles, and all that its canvas and its drags need of it. */
export interface ColorWheelLook {
  mode: ColorWheelMode;
  size: ColorPickerSizeLevel;
  theme: ColorPickTheme;
  wheelStyle: ColorWheelStyle;
  instanceId: string;
  /** While the layout is edited. */
  disabled: boolean;
}

export function getLookGeometry({ size, wheelStyle }: ColorWheelLook): ColorWheelGeometry {
  return resolveColorWheelGeometry(getColorWheelMetrics(size, wheelStyle));
}

/** A hovered wheel or Lab plane draws its indicators larger. */
export function isComponentHovered({
  instanceId,
  disabled,
}: Pick<ColorWheelLook, 'instanceId' | 'disabled'>): boolean {
  return !disabled && componentHoverInstanceId.value === instanceId;
}

/** Red at the right, and hues counter-clockwise. */
export const isPSHueRing = computed(() => application.value === 'PS');
