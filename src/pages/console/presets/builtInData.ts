import { computed } from '@preact/signals-react';
import {
  type BuildInSceneData,
  type BuildInSceneId,
  type BuildInSceneManifest,
  type BuiltInFunctionConfig,
  buildInSceneIds,
} from '../../../common/preset/builtIn';
import { builtInSchema, sceneManifestsSchema } from '../../../common/preset/builtInSchema';
import { BUILD_IN_FOLDER, SCENE_MANIFEST_FILE_NAME } from '../../../common/preset/dataFiles';
import { createFileStore, type FileStore, isLoading, reload } from './fileStore';
import { currentSceneProcessName } from './sceneList';

/** A function with the application that it belongs to. */
export interface MergedFunctionConfig extends BuiltInFunctionConfig {
  sceneId: BuildInSceneId;
  sceneAlias?: string;
  sceneAliasTextId?: string;
}

const NO_DATA: BuildInSceneData = {};

export const buildInSceneManifestsSignal = createFileStore<BuildInSceneManifest[]>(
  'file.build-in-scene-manifests',
  {
    saveFileName: SCENE_MANIFEST_FILE_NAME,
    saveFilePath: BUILD_IN_FOLDER,
    content: [],
    schema: sceneManifestsSchema,
  },
);
const buildInSceneIdToFunctionSignalMap: ReadonlyMap<string, FileStore<BuildInSceneData>> = new Map(
  buildInSceneIds.map(id => [
    id,
    createFileStore<BuildInSceneData>(`file.build-in-functions.${id}`, {
      saveFileName: id,
      saveFilePath: BUILD_IN_FOLDER,
      content: {},
      schema: builtInSchema,
    }),
  ]),
);

/** Which functions belong to the process of a host application. */
export const processNameToBuildInSceneManifestIdMap: ReadonlyMap<string, BuildInSceneId> = new Map([
  ['Adobe Photoshop', 'photoshop'],
  ['CLIP STUDIO PAINT', 'clip-studio-paint'],
  ['Adobe Premiere Pro', 'premiere'],
  ['Capture One', 'capture-one'],
  ['Final Cut Pro', 'final-cut-pro'],
  ['Adobe Lightroom Classic', 'lightroom-classic'],
  ['Adobe Lightroom', 'lightroom'],
  ['DaVinci Resolve', 'davinci-resolve'],
  ['Adobe Illustrator', 'illustrator'],
  ['Max/Msp', 'max-msp'],
  ['CapCut', 'capcut'],
]);

export const buildInSceneManifestsIsLoading = computed(() =>
  isLoading(buildInSceneManifestsSignal),
);
export const buildInSceneManifests = computed(() => buildInSceneManifestsSignal.value.content);
const buildInSceneIdToManifestMap = computed(
  () => new Map(buildInSceneManifests.value.map(manifest => [manifest.id, manifest])),
);

export const currentBuildInSceneManifestId = computed(
  () => processNameToBuildInSceneManifestIdMap.get(currentSceneProcessName.value) ?? '',
);
export const buildInFunctionCurrentScene = computed(
  () =>
    buildInSceneIdToFunctionSignalMap.get(currentBuildInSceneManifestId.value)?.value.content ??
    NO_DATA,
);

/** Those whose file has arrived without any function. */
export const emptyBuildInScenes = computed(() =>
  [...buildInSceneIdToFunctionSignalMap]
    .filter(([, { value }]) => value.isLoaded && !value.content.functions)
    .map(([sceneId]) => sceneId),
);

/** The functions of all applications, since a preset may use any. */
export const buildInFunctionIdToConfigMap = computed(() => {
  const merged = new Map<number, MergedFunctionConfig>();
  for (const sceneId of buildInSceneIds) {
    const { functions = {} } = buildInSceneIdToFunctionSignalMap.get(sceneId)?.value.content ?? {};
    const { alias, aliasTextId } = buildInSceneIdToManifestMap.value.get(sceneId) ?? {};
    for (const config of Object.values(functions)) {
      const sceneAliases = { sceneAlias: alias, sceneAliasTextId: aliasTextId };
      merged.set(config.id, { ...config, sceneId, ...sceneAliases });
    }
  }
  return merged;
});

export function reloadAllBuildInData(): void {
  reload(buildInSceneManifestsSignal);
  for (const store of buildInSceneIdToFunctionSignalMap.values()) reload(store);
}
