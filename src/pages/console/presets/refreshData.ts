import { computed } from '@preact/signals-react';
import {
  BUILD_IN_FOLDER,
  buildInUpdateDataVersion,
  DATA_VERSION_FILE_NAME,
  PRESET_FOLDER,
  presetUpdateDataVersion,
} from '../../../common/preset/dataFiles';
import { logger } from '../../kit/logger';
import {
  buildInSceneManifests,
  buildInSceneManifestsIsLoading,
  reloadAllBuildInData,
} from './builtInData';
import { reloadPreset } from './currentPreset';
import { createFileStore, isLoading, setContent } from './fileStore';
import { reloadSceneList, sceneList, sceneListIsLoading } from './sceneList';

const createVersionStore = (key: string, saveFilePath: string) =>
  createFileStore(key, {
    saveFileName: DATA_VERSION_FILE_NAME,
    saveFilePath,
    content: { version: '' },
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

/** Lets the main process bring scene list and presets up to date, when they are not. */
export const setInitializePresetsAndList = createRefresh({
  what: 'presets',
  versionStore: presetDataVersionSignal,
  newestVersion: presetUpdateDataVersion,
  listIsLoading: sceneListIsLoading,
  listIsEmpty: computed(() => sceneList.value.length === 0),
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
  listIsEmpty: computed(() => buildInSceneManifests.value.length === 0),
  update: () => api.buildIn.updateBuildInData(),
  reloadAll: reloadAllBuildInData,
});

interface RefreshOptions {
  what: string;
  versionStore: ReturnType<typeof createVersionStore>;
  newestVersion: string;
  listIsLoading: { readonly value: boolean };
  listIsEmpty: { readonly value: boolean };
  update: () => Promise<unknown>;
  reloadAll: () => void;
}

/** One refresh at a time; whoever asks meanwhile gets the one that runs. */
function createRefresh(options: RefreshOptions): () => Promise<void> | undefined {
  const { what, versionStore, newestVersion, listIsLoading, listIsEmpty } = options;
  let pending: Promise<void> | undefined;
  let hasRefreshed = false;

  async function refresh(): Promise<void> {
    await options.update();
    hasRefreshed = true;
    options.reloadAll();
    setContent(versionStore, { version: newestVersion });
  }

  return () => {
    if (listIsLoading.value || isLoading(versionStore)) return undefined;
    if (versionStore.value.content.version === newestVersion) {
      // A list that stays empty would ask without end.
      if (!listIsEmpty.value || hasRefreshed) return undefined;
      if (!pending) logger.warn(`[presets] there are no ${what}: they are fetched once more`);
    }
    pending ??= refresh().finally(() => {
      pending = undefined;
    });
    return pending;
  };
}
