import { isFileSyncValue } from '../../../common/fileSyncValue';
import { PRESET_FOLDER, SCENE_LIST_SIGNAL_KEY } from '../../../common/preset/dataFiles';
import type { SceneListEntry, ScenePresetEntry } from '../../../common/preset/sceneList';
import { sceneListSchema } from '../../../common/preset/sceneListSchema';
import { logger } from '../logger';
import { watchSignal } from '../sharedValues';
import { getAllPresets } from './addMissingPresets';
import { changeDataFile } from './shipped';

// The scene list owns the names of presets. Their files hold copies, from which a lost list gets them back,
// and which nobody else writes.

/** Whatever is renamed in the list is renamed in its file; a name that got lost there leaves its copy alone. */
export function copyNamesToPresets(): void {
  watchSignal(SCENE_LIST_SIGNAL_KEY, (value, before) => {
    const namesBefore = getNames(before);
    for (const [tableId, name] of getNames(value)) {
      if (name && name !== (namesBefore.get(tableId) ?? name)) storeName(tableId, name);
    }
  });
}

function getNames(list: unknown): Map<number, string> {
  const scenes = sceneListSchema.parse(isFileSyncValue(list) ? list.content : []);
  return new Map(getAllPresets(scenes).map(({ tableId, name }) => [tableId, name]));
}

function storeName(tableId: number, name: string): void {
  changeDataFile(PRESET_FOLDER, String(tableId), 'name', preset => ({
    tableId,
    ...(preset as object),
    name,
  })).catch(error => logger.warn(`[presets] only the list knows the name "${name}":`, error));
}

export function renamePresets(
  scenes: SceneListEntry[],
  getName: (preset: ScenePresetEntry) => string,
): SceneListEntry[] {
  const rename = (preset: ScenePresetEntry): ScenePresetEntry => ({
    ...preset,
    name: getName(preset),
    ...(preset.subPresets && { subPresets: preset.subPresets.map(rename) }),
  });
  return scenes.map(scene => ({
    ...scene,
    ...(scene.presets && { presets: scene.presets.map(rename) }),
  }));
}
