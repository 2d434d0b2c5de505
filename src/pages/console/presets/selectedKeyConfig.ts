/*
 * Derives the config of the selected key, and from it the type and id of its built-in function.
 * The config is computed first and the other two read its value, so a new selection reaches all
 * three without any call.
 */
import { computed } from '@preact/signals-react';
import { morvaneKeyIdToDetailsMap } from '../keys/keyModel';
import {
  getPresetKeyBuildInFunctionId,
  getPresetKeyBuildInFunctionKeyType,
  getPresetKeyConfigByKeyId,
} from './keyConfigReads';
import { selectedPresetKeyId } from './selectedKey';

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
