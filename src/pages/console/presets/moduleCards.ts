import { computed } from '@preact/signals-react';
import type { KeyConfig } from '../../../common/preset/keyConfig';
import type { Preset, PresetCategory, PresetModuleCard } from '../../../common/preset/preset';
import { t } from '../../kit/translations';
import { currentSupportedKeyMap } from '../keys/devices';
import { morvaneDezuderTypeToBasicKeysMap } from '../keys/keyModel';
import { currentPresetConfigList } from './categories';
import { currentPresetKeyConfigMap, presetSignal } from './currentPreset';
import { setContent } from './fileStore';
import { isKeyConfigAllActionsUnset } from './keyConfigReads';
import { editPreset, presetHistory } from './presetHistory';

/** One card for each group of keys, with the first of its keys that the controller has. */
export const initialPresetDezuder = computed<PresetModuleCard[]>(() =>
  [...morvaneDezuderTypeToBasicKeysMap]
    .sort(([a], [b]) => a - b)
    .map(([type, basicKeys]) => ({
      type,
      items: basicKeys.filter(id => currentSupportedKeyMap.value[id]).slice(0, 1),
    })),
);

export function setPresetDezuder(cards: PresetModuleCard[]): void {
  editPreset(preset => {
    preset.presetDezuder = cards;
  }, t('DefaultEditAction.cardEdit'));
}

/** The preset whose cards were looked at when it was loaded. */
let checkedTableId: number | undefined;

/** Gives a loaded preset that nobody has set up yet its first cards. Called after every change of it. */
export function setInitialPresetDezuder({ tableId, presetDezuder }: Partial<Preset>): void {
  // Cards that the user empties later stay empty, or nobody could undo past that.
  const isJustLoaded = tableId !== checkedTableId && !presetHistory.canRedo.peek();
  checkedTableId = tableId;
  const cards = initialPresetDezuder.peek();
  if (!presetDezuder) {
    setContent(presetSignal, { ...presetSignal.peek().content, presetDezuder: cards });
  } else if (
    isJustLoaded &&
    isPresetDezuderAllCardItemsEmpty(presetDezuder) &&
    isPresetCategoryListKeysAllUnset(
      currentPresetConfigList.peek(),
      currentPresetKeyConfigMap.peek(),
    )
  ) {
    setPresetDezuder(cards);
  }
}

export function isPresetDezuderAllCardItemsEmpty(
  cards: readonly Partial<PresetModuleCard>[],
): boolean {
  return cards.every(({ items = [] }) => items.length === 0);
}

export function isPresetCategoryListKeysAllUnset(
  categories: readonly PresetCategory[] = [],
  keyConfigMap: Readonly<Record<number, KeyConfig>> = {},
): boolean {
  return categories
    .flatMap(({ items, foldItems }) => [...items, ...foldItems])
    .every(id => isKeyConfigAllActionsUnset(keyConfigMap[id]));
}
