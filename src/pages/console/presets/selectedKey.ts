import { computed } from '@preact/signals-react';
import { createSharedSignal } from '../../kit/createSharedSignal';
import { KeyActionArea } from '../keys/keyModel';

export const UNSELECTED_PRESET_KEY_ID = -1;

interface SelectedPresetKey {
  keyId: number;
  keyActionArea: KeyActionArea;
}

/** The key that lists, cards, panels and the controller itself speak of. */
const selectedPresetKeySignal = createSharedSignal<SelectedPresetKey>('store.selected-preset-key', {
  keyId: UNSELECTED_PRESET_KEY_ID,
  keyActionArea: KeyActionArea.Forward,
});

export const selectedPresetKeyId = computed(() => selectedPresetKeySignal.value.keyId);
export const selectedPresetKeyActionArea = computed(
  () => selectedPresetKeySignal.value.keyActionArea,
);

export function setSelectedPresetKey(
  keyId: number,
  keyActionArea: KeyActionArea = KeyActionArea.Forward,
): void {
  selectedPresetKeySignal.value = { keyId, keyActionArea };
}
