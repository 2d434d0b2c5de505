import { computed } from '@preact/signals-react';
import { morvaneKeyIdToDetailsMap } from '../keys/keyModel';
import {
  getPresetKeyBuildInFunctionId,
  getPresetKeyBuildInFunctionKeyType,
  getPresetKeyConfigByKeyId,
  getPresetKeyConfigShortcutByKeyId,
} from './keyConfigReads';
import { selectedPresetKeyActionArea, selectedPresetKeyId } from './selectedKey';

// What the selected key does, for the panels that show and change it.

export const currentSelectedPresetKeyConfig = computed(() =>
  getPresetKeyConfigByKeyId(selectedPresetKeyId.value),
);
export const currentSelectedPresetKeyBuildInFunctionKeyType = computed(() =>
  getPresetKeyBuildInFunctionKeyType(
    currentSelectedPresetKeyConfig.value,
    morvaneKeyIdToDetailsMap.get(selectedPresetKeyId.value),
  ),
);
export const currentSelectedPresetKeyBuildInFunctionId = computed(() =>
  getPresetKeyBuildInFunctionId(currentSelectedPresetKeyConfig.value),
);
export const currentSelectedPresetKeyShortcut = computed(() =>
  getPresetKeyConfigShortcutByKeyId(selectedPresetKeyId.value, selectedPresetKeyActionArea.value),
);
