import { computed } from '@preact/signals-react';
import { colorPickerHomeMockBridge } from './pickerHomeStore';

/** The window stays at its place instead of following the cursor. */
export const isResident = computed(
  () => colorPickerHomeMockBridge.snapshot.value.placementMode !== 'follow-cursor',
);
