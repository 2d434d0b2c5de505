import { createHash } from 'node:crypto';
import { z } from 'zod';
import {
  PRESET_FOLDER,
  SCENE_LIST_FILE_NAME,
  SCENE_LIST_SIGNAL_KEY,
} from '../../../common/preset/dataFiles';
import type { Preset } from '../../../common/preset/preset';
import { presetSchema } from '../../../common/preset/presetSchema';
import { sceneListSchema } from '../../../common/preset/sceneListSchema';
import { listOf, recordOf } from '../../../common/preset/storedContent';
import { handleRequest } from '../bridge';
import { changeFileSignal } from '../signalStore';
import { addMissingPresets } from './addMissingPresets';
import { generateDefaultSceneList } from './defaultSceneList';
import { copyNamesToPresets, renamePresets } from './presetNames';
import { changeDataFile, createRefresh, finishAll, readShippedFiles } from './shipped';

/** The hashes of all that was ever shipped under a preset's file name. */
const shippedHashesSchema = recordOf(listOf(z.string())).catch({});
type ShippedHashes = z.infer<typeof shippedHashesSchema>;

/** Lets pages ask for the presets of this release; what the user has edited stays. */
export function setupPreset(): void {
  handleRequest('PresetUpdateData', createRefresh(refreshPresets));
  copyNamesToPresets();
}

async function refreshPresets(): Promise<void> {
  const shipped = await readShippedFiles(PRESET_FOLDER);
  let hashes = addHashes({}, shipped);
  const hashesStored = changeDataFile(PRESET_FOLDER, 'shipped-presets', 'release', known => {
    hashes = addHashes(shippedHashesSchema.parse(known), shipped);
    return hashes;
  });
  // First of all, or presets of a refresh that is cut off would count as edited in the next release.
  await hashesStored.catch(() => {});

  /** As they stand in the presets, by table id. */
  const names = new Map<number, string>();
  const presetsStored = [...shipped].map(([fileName, preset]) =>
    changeDataFile(PRESET_FOLDER, fileName, 'release', present => {
      const { name } = presetSchema.parse(present);
      if (name) names.set(Number(fileName), name);
      if (!isUntouched(present, hashes[`${fileName}.json`])) return present;
      return { ...(preset as Preset), ...(name && { name }) };
    }),
  );
  await Promise.allSettled(presetsStored);
  await finishAll([hashesStored, ...presetsStored, refreshSceneList(names)]);
}

function addHashes(known: ShippedHashes, shipped: Map<string, unknown>): ShippedHashes {
  const added = [...shipped].map(([fileName, preset]) => {
    const key = `${fileName}.json`;
    return [key, [...new Set([...(known[key] ?? []), hashPreset(preset)])]];
  });
  return { ...known, ...Object.fromEntries(added) };
}

function isUntouched(preset: unknown, hashes: string[] = []): boolean {
  // One without keys was made in place of a lost or damaged file.
  return !(preset as Partial<Preset>).tableMapping || hashes.includes(hashPreset(preset));
}

/** The same for any name: who has only renamed a preset still wants the keys of a new release. */
function hashPreset(preset: unknown): string {
  const content = JSON.stringify({ ...(preset as Preset), name: undefined });
  return createHash('sha256').update(content).digest('hex');
}

/** Pages may have the list open, and the user may choose another preset at any time. */
async function refreshSceneList(storedNames: ReadonlyMap<number, string>): Promise<void> {
  const shipped = await generateDefaultSceneList();
  const file = { saveFileName: SCENE_LIST_FILE_NAME, saveFilePath: PRESET_FOLDER, content: [] };
  await changeFileSignal(SCENE_LIST_SIGNAL_KEY, file, 'release', scenes => {
    const named = renamePresets(shipped, ({ tableId, name }) => storedNames.get(tableId) || name);
    return renamePresets(
      addMissingPresets(sceneListSchema.parse(scenes), named),
      ({ tableId, name }) => name || (storedNames.get(tableId) ?? ''),
    );
  });
}
