import { signal } from '@preact/signals-react';
import type { ColorPickApplication } from '../../../../common/protocol/colorPickConfig';
import { DEFAULT_SIZE_LEVEL, getSizeConfig, SIZE_CONFIGS } from '../looks/sizeLevel';

// What the configuration of the window says.

/** The painting application that the picker serves. */
export const application = signal<ColorPickApplication | undefined>(undefined);
/** Configured panel width of the size level in use. */
export const width = signal(SIZE_CONFIGS[DEFAULT_SIZE_LEVEL].width);
/** Movements of the controller's ball are multiplied by it. */
export const sensitivity = signal(1);
export const showWheelGuide = signal<boolean | undefined>(undefined);
export const showLabGuide = signal<boolean | undefined>(undefined);
/** The colour from before a drag, against which the preview ring shows the new one. */
export const colorPickConfigColor = signal('#000000');

export function updateApplication(value: ColorPickApplication | undefined): void {
  application.value = value;
}

export function updateSizeFromWidth(windowWidth: number): void {
  width.value = getSizeConfig(windowWidth).width;
}

export function updateTrackballSensitivity(value: number): void {
  sensitivity.value = value;
}

export function updateShowWheelGuide(value: boolean): void {
  showWheelGuide.value = value;
}

export function updateShowLabGuide(value: boolean): void {
  showLabGuide.value = value;
}
