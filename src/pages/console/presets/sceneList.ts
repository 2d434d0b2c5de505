/*
 * Keeps the scene list in one file store and derives from it which application and which preset
 * are open. The computed values build on each other: the list gives the scene, the scene its
 * presets, and these the selected preset and its parent. The setters read with peek, so they
 * subscribe no caller, and write a new list through setContent, from which all derived values
 * follow.
 */
import { computed } from '@preact/signals-react';
import {
  PRESET_FOLDER,
  SCENE_LIST_FILE_NAME,
  SCENE_LIST_SIGNAL_KEY,
} from '../../../common/preset/dataFiles';
import { getParentPresetId } from '../../../common/preset/getParentPresetId';
import type { SceneListEntry, ScenePresetEntry } from '../../../common/preset/sceneList';
import { sceneListSchema } from '../../../common/preset/sceneListSchema';
import { createFileStore, isLoading, reload, setContent } from './fileStore';

/**
 * One shared array, so that scenes without presets give the same value each time and dependents
 * are not woken for a new empty list.
 */
const NO_PRESETS: ScenePresetEntry[] = [];

/** The applications that the user sets the controller up for, each with its presets. */
export const sceneListSignal = createFileStore<SceneListEntry[]>(SCENE_LIST_SIGNAL_KEY, {
  saveFileName: SCENE_LIST_FILE_NAME,
  saveFilePath: PRESET_FOLDER,
  content: [],
  schema: sceneListSchema,
});

export const sceneListIsLoading = computed(() => isLoading(sceneListSignal));
export const sceneList = computed(() => sceneListSignal.value.content);

/** The chosen one, or the first that can be set up. */
export const currentScene = computed(
  () =>
    sceneList.value.find(({ selected }) => selected) ??
    sceneList.value.find(({ presets = [] }) => presets.length > 0),
);
export const currentSceneId = computed(() => currentScene.value?.sceneId ?? -1);
export const currentSceneProcessName = computed(() => currentScene.value?.processName ?? '');
export const currentScenePresets = computed(() => currentScene.value?.presets ?? NO_PRESETS);
/** In place of a preset that does not exist any more the first one opens. */
export const currentSceneSelectedTableId = computed(() => {
  // If the stored id is 5 and the first preset is 13 with sub-preset 130401, the result is 130401.
  // Without presets the stored id stays as it is, or -1.
  const { selectedTableId = -1 } = currentScene.value ?? {};
  const [first] = currentScenePresets.value;
  return !first || getPresetFromPresetList(currentScenePresets.value, selectedTableId)
    ? selectedTableId
    : getOpenedTableId(first);
});
export const currentSceneSelectedPreset = computed(() =>
  getPresetFromPresetList(currentScenePresets.value, currentSceneSelectedTableId.value),
);

// Of a selected sub-preset
export const currentSceneSelectedParentTableId = computed(() =>
  getParentPresetId(currentSceneSelectedTableId.value),
);
export const currentSceneSelectedParentPreset = computed(() =>
  currentScenePresets.value.find(
    ({ tableId }) => tableId === currentSceneSelectedParentTableId.value,
  ),
);

/** Of a preset with sub-presets the first one opens. */
export function getOpenedTableId({ tableId, subPresets = [] }: ScenePresetEntry): number {
  return subPresets[0]?.tableId ?? tableId;
}

/** Also among the sub-presets, each after its parent. */
export function getPresetFromPresetList(
  presets: readonly ScenePresetEntry[],
  tableId: number,
): ScenePresetEntry | undefined {
  // Looks one level down only; sub-presets of sub-presets are not searched.
  return presets
    .flatMap(preset => [preset, ...(preset.subPresets ?? [])])
    .find(preset => preset.tableId === tableId);
}

export function reloadSceneList(): void {
  reload(sceneListSignal);
}

/**
 * Deselects every other scene but keeps their selectedTableId, so each remembers its preset. An
 * unknown sceneId leaves none selected, and currentScene falls back to the first scene with
 * presets.
 */
export function setSelectedSceneAndPreset(sceneId: number, tableId: number): void {
  setContent(
    sceneListSignal,
    sceneList
      .peek()
      .map(scene =>
        scene.sceneId === sceneId
          ? { ...scene, selected: true, selectedTableId: tableId }
          : { ...scene, selected: false },
      ),
  );
}

export function setRenamePreset(tableId: number, name: string): void {
  const scenes = sceneList.peek();
  const owner = scenes.find(({ presets = [] }) => getPresetFromPresetList(presets, tableId));
  // An unknown id writes nothing.
  if (!owner) return;
  // Calls itself for the sub-presets, and adds no subPresets field where there was none.
  const rename = (preset: ScenePresetEntry): ScenePresetEntry => ({
    ...preset,
    ...(preset.tableId === tableId && { name }),
    ...(preset.subPresets && { subPresets: preset.subPresets.map(rename) }),
  });
  // Only the owner is copied; the other scenes remain the same objects.
  setContent(
    sceneListSignal,
    scenes.map(scene =>
      scene === owner ? { ...scene, presets: scene.presets?.map(rename) } : scene,
    ),
  );
}
