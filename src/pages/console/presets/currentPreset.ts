import { computed, signal } from '@preact/signals-react';
import { PRESET_FOLDER } from '../../../common/preset/dataFiles';
import type { Preset, PresetModuleCard, ShortcutRecord } from '../../../common/preset/preset';
import { presetSchema } from '../../../common/preset/presetSchema';
import { translateName } from '../../kit/translations';
import { createFileStore, isLoading, reload } from './fileStore';
import {
  currentSceneSelectedPreset,
  currentSceneSelectedTableId,
  sceneListIsLoading,
} from './sceneList';

const NO_CARDS: PresetModuleCard[] = [];

/** The preset that is being edited. It has no file until one is chosen. */
export const presetSignal = createFileStore<Partial<Preset>>('file.preset', {
  saveFilePath: PRESET_FOLDER,
  content: {},
  schema: presetSchema,
});

export const presetIsLoading = computed(() => isLoading(presetSignal));
/** What another preset takes the place of. */
const presetBefore = signal<Partial<Preset>>({});
/** While another preset is read, the one before stays on the screen; nobody can change it any more. */
export const currentPreset = computed(() => {
  const { content } = presetSignal.value;
  return presetIsLoading.value && !content.tableMapping ? presetBefore.value : content;
});
/** The scene list owns the names of presets; their files hold copies, which the main process writes. */
export const currentPresetName = computed(
  () => currentSceneSelectedPreset.value?.name || presetSignal.value.content.name,
);
export const currentPresetTableId = computed(() => currentPreset.value.tableId);
export const currentPresetKeyConfigMap = computed(
  () => currentPreset.value.tableMapping?.keyConfigMap,
);
export const currentPresetDezuder = computed(() => currentPreset.value.presetDezuder ?? NO_CARDS);
/** Those that were shipped are named by text ids; the user's names stay as they are. */
export const currentPresetTags = computed(() =>
  currentPreset.value.tags?.map(record => ({ ...record, desc: translateName(record.desc) })),
);

export const currentPresetMacroIdToMacroMap = computed(
  () => new Map(currentPreset.value.macros?.map(macro => [macro.id, macro])),
);
/** Shortcuts as stored; of two records for one shortcut the later counts. */
export const currentPresetTagShortcutToDescMap = computed(() =>
  describeShortcuts(currentPresetTags.value),
);

function describeShortcuts(records: ShortcutRecord[] = []): ReadonlyMap<string, string> {
  return new Map(records.map(({ shortcut, desc }) => [shortcut, desc]));
}

/** Loads the preset that is selected in the scene list, unless it is there already. */
export function setPresetFromSceneList(): void {
  if (sceneListIsLoading.value || currentSceneSelectedTableId.value < 0) return;
  const fileName = String(currentSceneSelectedTableId.value);
  if (fileName !== presetSignal.value.saveFileName) reloadPreset(fileName);
}

/** Another file name opens that preset. */
export function reloadPreset(fileName = presetSignal.peek().saveFileName): void {
  if (fileName === presetSignal.peek().saveFileName) {
    reload(presetSignal);
    return;
  }
  presetBefore.value = currentPreset.peek();
  const { name } = currentSceneSelectedPreset.peek() ?? {};
  presetSignal.value = {
    ...presetSignal.peek(),
    saveFileName: fileName,
    // What a missing file is created with: never the preset before.
    content: { tableId: Number(fileName), ...(name && { name }) },
    isLoaded: false,
  };
}
