import { readdir, readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { getParentPresetId } from '../../../common/preset/getParentPresetId';
import type { SceneListEntry, ScenePresetEntry } from '../../../common/preset/sceneList';
import { desktop } from '../../../desktop/current';
import { joinUserDataPath } from '../userData';
import { defaultPresetIdToPresetMetaMap } from './presetMeta';

/** What is read here of a preset file. */
interface PresetFile {
  tableId?: number;
  name?: string;
  plugin?: { pluginId?: number };
}

export function getUserPresetsDir(): string {
  return joinUserDataPath('presets');
}

export function getSceneListFilePath(): string {
  return join(getUserPresetsDir(), 'scene-list.json');
}

/** The scenes of a fresh installation, made from the presets that are shipped. */
export async function generateDefaultSceneList(): Promise<SceneListEntry[]> {
  const scenes = [createScene(0)];
  for (const preset of await readPresets()) placePreset(scenes, preset);
  return scenes;
}

async function readPresets(): Promise<ScenePresetEntry[]> {
  const folder = join(desktop.app.folders.resources, 'presets');
  const names = (await readdir(folder)).filter(name => name.endsWith('.json'));
  const files = await Promise.all(
    names.map(
      async (name): Promise<PresetFile> => JSON.parse(await readFile(join(folder, name), 'utf8')),
    ),
  );
  return files
    .map(({ tableId = 0, name, plugin }) => ({
      tableId,
      name: name ?? defaultPresetIdToPresetMetaMap.get(tableId)?.name ?? '',
      pluginId: plugin?.pluginId ?? -1,
    }))
    .sort((a, b) => a.tableId - b.tableId);
}

function placePreset(scenes: SceneListEntry[], preset: ScenePresetEntry): void {
  const { tableId } = preset;
  const parentId = getParentPresetId(tableId);
  for (const scene of scenes) {
    const parent = scene.presets?.find(candidate => candidate.tableId === parentId);
    if (!parent) continue;
    parent.subPresets = [...(parent.subPresets ?? []), preset];
    if (scene.selectedTableId === parentId) scene.selectedTableId = tableId;
    return;
  }

  const { processName = '', processFullPath = '' } =
    defaultPresetIdToPresetMetaMap.get(tableId) ?? {};
  let scene = scenes.find(candidate => candidate.processName === processName);
  if (!scene) {
    const sceneId = scenes.length;
    scene = {
      ...createScene(sceneId),
      selectedTableId: tableId,
      selected: sceneId === 1,
      processName,
      processFullPath,
    };
    scenes.push(scene);
  }
  scene.presets = [...(scene.presets ?? []), preset];
}

/** Without process the general scene, which is never selected at start. */
function createScene(sceneId: number): SceneListEntry {
  return {
    sceneId,
    selectedTableId: -1,
    selected: false,
    processName: '',
    processFullPath: '',
    processFriendlyName: '',
  };
}
