import { computed } from '@preact/signals-react';
import { colorPickerHomeMockBridge } from './pickerHomeStore';

/** The window stays at its place instead of following the cursor. */
export const isResident = computed(
  () => colorPickerHomeMockBridge.snapshot.value.placementMode !== 'follow-cursor',
);

/** Pins a temporary window or lets it follow the cursor again; a resident window always stays. */
export function updateResident(value: boolean): void {
  const { windowMode } = colorPickerHomeMockBridge.getSnapshot();
  if (windowMode === 'resident') return;
  colorPickerHomeMockBridge.syncWindowPresentation(windowMode, value ? 'pinned' : 'follow-cursor');
}
