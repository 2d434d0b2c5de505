import { computed } from '@preact/signals-react';
import type { PresetCategory } from '../../../common/preset/preset';
import { logger } from '../../kit/logger';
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
  return readCategories().map(category => {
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

const incompletePresets = new Set<number | undefined>();

/** One damaged file must not take the page with it. */
function readCategories(): PresetCategory[] {
  const presetConf = currentPresetConf.value;
  if (!presetConf) return [];
  const stored: Partial<PresetCategory>[] = presetConf.categories ?? [];
  const isComplete =
    presetConf.categories && stored.every(({ items, foldItems }) => items && foldItems);
  const { tableId } = currentPreset.peek();
  if (!isComplete && !incompletePresets.has(tableId)) {
    incompletePresets.add(tableId);
    logger.warn(`[presets] preset ${tableId} has categories without their lists of keys`);
  }
  return stored.map(category => ({
    name: '',
    items: [],
    foldItems: [],
    ...withoutMissing(category),
  }));
}

function withoutMissing(category: Partial<PresetCategory>): Partial<PresetCategory> {
  return Object.fromEntries(Object.entries(category).filter(([, value]) => value != null));
}
