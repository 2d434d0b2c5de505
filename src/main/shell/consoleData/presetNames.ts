import { join } from 'node:path';
import { isFileSyncValue } from '../../../common/fileSyncValue';
import { PRESET_FOLDER, SCENE_LIST_SIGNAL_KEY } from '../../../common/preset/dataFiles';
import { presetSchema } from '../../../common/preset/presetSchema';
import type { SceneListEntry, ScenePresetEntry } from '../../../common/preset/sceneList';
import { sceneListSchema } from '../../../common/preset/sceneListSchema';
import { logger } from '../logger';
import { watchSignal } from '../sharedValues';
import { changeFileSignal } from '../signalStore';
import { getAllPresets } from './addMissingPresets';
import { readIfThere } from './shipped';

// The scene list owns the names of presets. Their files hold copies, from which a lost list gets them back.

/** Whatever is renamed in the list is renamed in its file. */
export function copyNamesToPresets(): void {
  watchSignal(SCENE_LIST_SIGNAL_KEY, (value, before) => {
    const namesBefore = getNames(before);
    for (const [tableId, name] of getNames(value)) {
      if (name !== (namesBefore.get(tableId) ?? name)) storeName(tableId, name);
    }
  });
}

function getNames(list: unknown): Map<number, string> {
  const scenes = sceneListSchema.parse(isFileSyncValue(list) ? list.content : []);
  return new Map(getAllPresets(scenes).map(({ tableId, name }) => [tableId, name]));
}

function storeName(tableId: number, name: string): void {
  const saveFileName = String(tableId);
  const file = { saveFileName, saveFilePath: PRESET_FOLDER, content: { tableId } };
  changeFileSignal(`file.preset-${tableId}`, file, preset => ({
    ...(preset as object),
    name,
  })).catch(error => logger.warn(`[presets] only the list knows the name "${name}":`, error));
}

/** The scenes with the names that their presets have in the folder. */
export async function takeStoredNames(
  scenes: SceneListEntry[],
  folder: string,
): Promise<SceneListEntry[]> {
  const takeName = async (preset: ScenePresetEntry): Promise<ScenePresetEntry> => ({
    ...preset,
    name: (await readName(join(folder, `${preset.tableId}.json`))) || preset.name,
    ...(preset.subPresets && { subPresets: await Promise.all(preset.subPresets.map(takeName)) }),
  });
  return Promise.all(
    scenes.map(async scene => ({
      ...scene,
      ...(scene.presets && { presets: await Promise.all(scene.presets.map(takeName)) }),
    })),
  );
}

/** Nothing when there is no such preset, or none that can be read. */
export async function readName(path: string): Promise<string | undefined> {
  try {
    return presetSchema.parse(JSON.parse((await readIfThere(path)) ?? '{}')).name;
  } catch {
    return undefined;
  }
}
