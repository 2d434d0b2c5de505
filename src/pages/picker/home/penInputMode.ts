import { computed, signal } from '@preact/signals-react';
import { readInitialPenInputModeFromLocation } from './pageAddress';

const colorPickerPenInputModeSignal = signal(readInitialPenInputModeFromLocation());

/** How pens reach this page; it decides how a pen drags the window. */
export const colorPickerPenInputMode = computed(() => colorPickerPenInputModeSignal.value);
