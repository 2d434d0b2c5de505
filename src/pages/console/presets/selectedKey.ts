import { computed } from '@preact/signals-react';
import { createSharedSignal } from '../../kit/createSharedSignal';
import { keepAim } from '../../kit/steadyAim';
import { currentSupportedKeyMap } from '../keys/devices';
import { KeyActionArea } from '../keys/keyModel';

export const UNSELECTED_PRESET_KEY_ID = -1;

interface SelectedPresetKey {
  keyId: number;
  keyActionArea: KeyActionArea;
}

const NO_KEY: SelectedPresetKey = {
  keyId: UNSELECTED_PRESET_KEY_ID,
  keyActionArea: KeyActionArea.Forward,
};

/** The key that lists, cards, panels and the controller itself speak of. */
const selectedPresetKeySignal = createSharedSignal('store.selected-preset-key', NO_KEY);
/** Nobody sees a key that the present controller lacks, so nothing may be given to it. */
const presentKey = computed(() => {
  const key = selectedPresetKeySignal.value;
  return currentSupportedKeyMap.value[key.keyId] ? key : NO_KEY;
});

export const selectedPresetKeyId = computed(() => presentKey.value.keyId);
export const selectedPresetKeyActionArea = computed(() => presentKey.value.keyActionArea);

export function setSelectedPresetKey(
  keyId: number,
  keyActionArea: KeyActionArea = KeyActionArea.Forward,
): void {
  const selected = selectedPresetKeySignal.peek();
  if (selected.keyId === keyId && selected.keyActionArea === keyActionArea) return;
  // An open panel follows the key.
  keepAim();
  selectedPresetKeySignal.value = { keyId, keyActionArea };
}
