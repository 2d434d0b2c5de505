import { join } from 'node:path';
import { PRESET_FOLDER } from '../../../common/preset/dataFiles';
import type { Preset } from '../../../common/preset/preset';
import type { SceneListEntry } from '../../../common/preset/sceneList';
import { handleRequest } from '../bridge';
import { logger } from '../logger';
import { joinUserDataPath } from '../userData';
import { addMissingPresets } from './addMissingPresets';
import { generateDefaultSceneList, getSceneListFilePath } from './defaultSceneList';
import {
  createRefresh,
  hashJson,
  readIfThere,
  readShippedFiles,
  replaceWhereChanged,
} from './shipped';

/** The hashes of all that was ever shipped under a preset's file name. */
type ShippedHashes = Record<string, string[]>;

/** Lets pages ask for the presets of this release; what the user has edited stays. */
export function setupPreset(): void {
  const folder = joinUserDataPath(PRESET_FOLDER);
  const refresh = createRefresh(folder, async () => {
    await refreshPresets(folder);
    await refreshSceneList();
  });
  handleRequest('PresetUpdateData', refresh);
}

async function refreshPresets(folder: string): Promise<void> {
  const shipped = await readShippedFiles(PRESET_FOLDER);
  const hashesPath = join(folder, 'shipped-presets.json');
  const hashes = readHashes(await readIfThere(hashesPath));
  for (const [name, content] of shipped) {
    hashes[name] = [...new Set([...(hashes[name] ?? []), hashJson(content)])];
  }
  // First of all, or presets of a refresh that is cut off would count as edited in the next release.
  await replaceWhereChanged(hashesPath, toJson(hashes));

  for (const [name, content] of shipped) {
    const path = join(folder, name);
    const present = await readIfThere(path);
    if (present === undefined || isUntouched(present, hashes[name])) {
      await replaceWhereChanged(path, content);
    }
  }
}

function isUntouched(text: string, hashes: string[] = []): boolean {
  try {
    const { tableMapping }: Partial<Preset> = JSON.parse(text);
    // One without keys was made in place of a lost or damaged file.
    return !tableMapping || hashes.includes(hashJson(text));
  } catch {
    // Damaged: the signal store keeps it for the user.
    return false;
  }
}

function readHashes(text = '{}'): ShippedHashes {
  try {
    return JSON.parse(text);
  } catch (error) {
    logger.warn('[presets] which presets were edited is not known any more:', error);
    return {};
  }
}

async function refreshSceneList(): Promise<void> {
  const path = getSceneListFilePath();
  const present = readSceneList(await readIfThere(path));
  const scenes = addMissingPresets(present, await generateDefaultSceneList());
  if (scenes !== present) await replaceWhereChanged(path, toJson(scenes));
}

function readSceneList(text = '[]'): SceneListEntry[] {
  const scenes: unknown = JSON.parse(text);
  return Array.isArray(scenes) ? scenes : [];
}

const toJson = (content: unknown) => `${JSON.stringify(content, null, 2)}\n`;
