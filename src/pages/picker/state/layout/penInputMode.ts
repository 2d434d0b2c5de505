import { computed } from '@preact/signals-react';
import { colorPickerHomeMockBridge } from './pickerHomeStore';

/** How pens reach this page; it decides how a pen drags the window. */
export const colorPickerPenInputMode = computed(
  () => colorPickerHomeMockBridge.snapshot.value.penInputMode,
);
