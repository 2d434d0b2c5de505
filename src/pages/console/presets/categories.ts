import { computed } from '@preact/signals-react';
import type { PresetCategory } from '../../../common/preset/preset';
import { currentSupportedKeyMap } from '../keys/devices';
import { currentPreset } from './currentPreset';

/** The colour in which the list shows a category. */
export const PresetListArea = {
  Rotation: 'Rotation',
  Control: 'Control',
  Tool: 'Tool',
  Custom: 'Custom',
} as const;
export type PresetListArea = (typeof PresetListArea)[keyof typeof PresetListArea];

const presetNameToPresetListAreaMap: ReadonlyMap<string, string> = new Map([
  ['id821', PresetListArea.Rotation],
  ['id822', PresetListArea.Control],
  ['id823', PresetListArea.Tool],
  ['id3420', PresetListArea.Custom],
]);

export interface ShownCategory extends PresetCategory {
  /** A `PresetListArea`, unless the file names another. */
  presetListArea: string;
}

/** The categories of the list, with the keys that the present controller has. */
export const currentPresetConfigList = computed<ShownCategory[]>(() => {
  const supported = currentSupportedKeyMap.value;
  const onlySupported = (keyIds: number[]) => keyIds.filter(id => supported[id]);
  let presetListArea = '';
  return (currentPresetConf.value?.categories ?? []).map(category => {
    const { name, items, foldItems } = category;
    presetListArea = presetNameToPresetListAreaMap.get(name) ?? (name || presetListArea);
    return {
      ...category,
      items: onlySupported(items),
      foldItems: onlySupported(foldItems),
      presetListArea,
    };
  });
});

// Of their own, so that what the keys do does not draw the whole list again.
const currentPresetConf = computed(() => currentPreset.value.presetConf);
