import { z } from 'zod';
import {
  BUILD_IN_FOLDER,
  buildInUpdateDataVersion,
  DATA_VERSION_FILE_NAME,
  PRESET_FOLDER,
  presetUpdateDataVersion,
  SCENE_LIST_FILE_NAME,
  SCENE_MANIFEST_FILE_NAME,
} from '../../../common/preset/dataFiles';
import { logger } from '../../kit/logger';
import {
  buildInSceneManifests,
  buildInSceneManifestsIsLoading,
  emptyBuildInScenes,
  reloadAllBuildInData,
} from './builtInData';
import {
  currentPresetKeyConfigMap,
  presetIsLoading,
  presetSignal,
  reloadPreset,
} from './currentPreset';
import { createFileStore, isLoading, setContent } from './fileStore';
import { reloadSceneList, sceneList, sceneListIsLoading } from './sceneList';

const versionSchema = z.object({ version: z.string() }).catch({ version: '' });
const createVersionStore = (key: string, saveFilePath: string) =>
  createFileStore(key, {
    saveFileName: DATA_VERSION_FILE_NAME,
    saveFilePath,
    content: { version: '' },
    schema: versionSchema,
  });

/** The releases whose data lies in the user-data folder. */
export const presetDataVersionSignal = createVersionStore(
  'file.preset-data-version',
  PRESET_FOLDER,
);
export const buildInDataVersionSignal = createVersionStore(
  'file.build-in-data-version',
  BUILD_IN_FOLDER,
);

/** Files for which a refresh had nothing either: they would be asked for without end. */
const filesThatStayEmpty = new Set<string>();

/** While it does not, its content may still come: from a refresh, or with a drive that is away. */
export function staysEmpty(fileName: string | undefined): boolean {
  return filesThatStayEmpty.has(fileName ?? '');
}

/** Lets the main process bring scene list and presets up to date, when they are not. */
export const setInitializePresetsAndList = createRefresh({
  what: 'presets',
  versionStore: presetDataVersionSignal,
  newestVersion: presetUpdateDataVersion,
  listIsLoading: sceneListIsLoading,
  findEmptyFiles() {
    const hasNoKeys = !presetIsLoading.value && !currentPresetKeyConfigMap.value;
    const hasPresets = sceneList.value.some(({ presets = [] }) => presets.length > 0);
    return [
      ...(hasPresets ? [] : [SCENE_LIST_FILE_NAME]),
      ...(hasNoKeys ? [presetSignal.value.saveFileName ?? ''] : []),
    ];
  },
  update: () => api.preset.updatePresetData(),
  reloadAll() {
    reloadSceneList();
    reloadPreset();
  },
});

/** The same for the functions that are built in. */
export const setInitializeBuildIn = createRefresh({
  what: 'built-in functions',
  versionStore: buildInDataVersionSignal,
  newestVersion: buildInUpdateDataVersion,
  listIsLoading: buildInSceneManifestsIsLoading,
  findEmptyFiles: () => [
    ...(buildInSceneManifests.value.length === 0 ? [SCENE_MANIFEST_FILE_NAME] : []),
    ...emptyBuildInScenes.value,
  ],
  update: () => api.buildIn.updateBuildInData(),
  reloadAll: reloadAllBuildInData,
});

interface RefreshOptions {
  what: string;
  versionStore: ReturnType<typeof createVersionStore>;
  newestVersion: string;
  listIsLoading: { readonly value: boolean };
  /** Lost and damaged files are replaced by empty ones when they are opened. */
  findEmptyFiles: () => string[];
  update: () => Promise<unknown>;
  reloadAll: () => void;
}

/** One refresh at a time; whoever asks meanwhile gets the one that runs. */
function createRefresh(options: RefreshOptions): () => Promise<void> | undefined {
  const { what, versionStore, newestVersion, listIsLoading } = options;
  let pending: Promise<void> | undefined;

  async function refresh(emptyFiles: string[]): Promise<void> {
    // What the same change makes others write goes out before.
    await Promise.resolve();
    await options.update();
    for (const name of emptyFiles) filesThatStayEmpty.add(name);
    options.reloadAll();
    setContent(versionStore, { version: newestVersion });
  }

  return () => {
    if (listIsLoading.value || isLoading(versionStore)) return undefined;
    const emptyFiles = options.findEmptyFiles().filter(name => !staysEmpty(name));
    if (versionStore.value.content.version === newestVersion) {
      if (emptyFiles.length === 0) return undefined;
      if (!pending) logger.warn(`[presets] ${what} without content are fetched: ${emptyFiles}`);
    }
    pending ??= refresh(emptyFiles).finally(() => {
      pending = undefined;
    });
    return pending;
  };
}
