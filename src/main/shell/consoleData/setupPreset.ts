import { createHash } from 'node:crypto';
import { join } from 'node:path';
import { z } from 'zod';
import {
  PRESET_FOLDER,
  SCENE_LIST_FILE_NAME,
  SCENE_LIST_SIGNAL_KEY,
} from '../../../common/preset/dataFiles';
import type { Preset } from '../../../common/preset/preset';
import type { SceneListEntry } from '../../../common/preset/sceneList';
import { sceneListSchema } from '../../../common/preset/sceneListSchema';
import { listOf, recordOf } from '../../../common/preset/storedContent';
import { handleRequest } from '../bridge';
import { logger } from '../logger';
import { changeFileSignal } from '../signalStore';
import { addMissingPresets } from './addMissingPresets';
import { generateDefaultSceneList, getUserPresetsDir } from './defaultSceneList';
import { copyNamesToPresets, readName, takeStoredNames } from './presetNames';
import { createRefresh, readIfThere, readShippedFiles, replaceWhereChanged } from './shipped';

/** The hashes of all that was ever shipped under a preset's file name. */
const shippedHashesSchema = recordOf(listOf(z.string()));
type ShippedHashes = z.infer<typeof shippedHashesSchema>;

/** Lets pages ask for the presets of this release; what the user has edited stays. */
export function setupPreset(): void {
  const folder = getUserPresetsDir();
  const refresh = createRefresh(folder, async () => {
    await refreshPresets(folder);
    await refreshSceneList(await takeStoredNames(await generateDefaultSceneList(), folder));
  });
  handleRequest('PresetUpdateData', refresh);
  copyNamesToPresets();
}

async function refreshPresets(folder: string): Promise<void> {
  const shipped = await readShippedFiles(PRESET_FOLDER);
  const hashesPath = join(folder, 'shipped-presets.json');
  const hashes = readHashes(await readIfThere(hashesPath));
  for (const [name, content] of shipped) {
    hashes[name] = [...new Set([...(hashes[name] ?? []), hashPreset(content)])];
  }
  // First of all, or presets of a refresh that is cut off would count as edited in the next release.
  await replaceWhereChanged(hashesPath, toJson(hashes));

  for (const [name, content] of shipped) {
    const path = join(folder, name);
    if (!(await isReplaceable(path, hashes[name]))) continue;
    await replaceWhereChanged(path, rename(content, await readName(path)));
  }
}

async function isReplaceable(path: string, hashes?: string[]): Promise<boolean> {
  try {
    const present = await readIfThere(path);
    return present === undefined || isUntouched(present, hashes);
  } catch (error) {
    logger.warn(`[presets] ${path} cannot be read and stays as it is:`, error);
    return false;
  }
}

function isUntouched(text: string, hashes: string[] = []): boolean {
  try {
    const { tableMapping }: Partial<Preset> = JSON.parse(text);
    // One without keys was made in place of a lost or damaged file.
    return !tableMapping || hashes.includes(hashPreset(text));
  } catch {
    // Damaged: the signal store keeps it for the user.
    return false;
  }
}

/**
 * The same for any spacing, since the signal store writes files in its own form, and for any name: who has
 * only renamed a preset still wants the keys of a new release.
 */
function hashPreset(text: string): string {
  const content = JSON.stringify({ ...JSON.parse(text), name: undefined });
  return createHash('sha256').update(content).digest('hex');
}

function rename(text: string, name?: string): string {
  const preset: Preset = JSON.parse(text);
  return !name || name === preset.name ? text : toJson({ ...preset, name });
}

function readHashes(text = '{}'): ShippedHashes {
  try {
    return shippedHashesSchema.parse(JSON.parse(text));
  } catch (error) {
    logger.warn('[presets] which presets were edited is not known any more:', error);
    return {};
  }
}

/** Pages may have the list open, and the user may choose another preset at any time. */
async function refreshSceneList(shipped: SceneListEntry[]): Promise<void> {
  const file = { saveFileName: SCENE_LIST_FILE_NAME, saveFilePath: PRESET_FOLDER, content: [] };
  await changeFileSignal(SCENE_LIST_SIGNAL_KEY, file, scenes =>
    addMissingPresets(sceneListSchema.parse(scenes), shipped),
  );
}

const toJson = (content: unknown) => `${JSON.stringify(content, null, 2)}\n`;
