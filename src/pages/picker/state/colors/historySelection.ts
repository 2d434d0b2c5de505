import { createSharedSignal } from '../../../kit/createSharedSignal';

const COLOR_PICKER_HISTORY_SELECTED_KEY_SIGNAL_KEY = 'store.color-history-selected-key';

/** Key of the history's colour that the user applied last, the same in every picker window. */
export const colorPickerHistorySelectedKey = createSharedSignal<string | null>(
  COLOR_PICKER_HISTORY_SELECTED_KEY_SIGNAL_KEY,
  null,
);

export function selectColorPickerHistoryColor(key: string): void {
  colorPickerHistorySelectedKey.value = key;
}

export function clearColorPickerHistorySelection(): void {
  colorPickerHistorySelectedKey.value = null;
}
