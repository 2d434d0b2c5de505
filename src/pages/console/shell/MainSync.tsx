import { effect, type ReadonlySignal } from '@preact/signals-react';
import { useEffect } from 'react';
import { logger } from '../../kit/logger';
import { buildInSceneManifestsSignal, emptyBuildInScenes } from '../presets/builtInData';
import {
  presetIsLoading,
  presetSignal,
  setPresetFromSceneList,
  setPresetNameFromSceneList,
} from '../presets/currentPreset';
import { setInitialPresetDezuder } from '../presets/moduleCards';
import {
  buildInDataVersionSignal,
  presetDataVersionSignal,
  setInitializeBuildIn,
  setInitializePresetsAndList,
} from '../presets/refreshData';
import { sceneListSignal } from '../presets/sceneList';

/** Keeps presets, scene list and built-in functions up to date and in step with each other. */
export function MainSync(): null {
  useEffect(() => {
    const stops = [
      refreshWith(sceneListSignal, 'presets', setInitializePresetsAndList),
      refreshWith(presetDataVersionSignal, 'presets', setInitializePresetsAndList),
      refreshWith(presetSignal, 'presets', setInitializePresetsAndList),
      effect(setPresetFromSceneList, { name: 'MainSync-setPresetFromSceneList' }),
      effect(setPresetNameFromSceneList, { name: 'MainSync-setPresetNameFromSceneList' }),
      presetSignal.subscribe(takeLoadedPreset),
      refreshWith(buildInSceneManifestsSignal, 'built-in functions', setInitializeBuildIn),
      refreshWith(buildInDataVersionSignal, 'built-in functions', setInitializeBuildIn),
      refreshWith(emptyBuildInScenes, 'built-in functions', setInitializeBuildIn),
    ];
    return () => {
      for (const stop of stops) stop();
    };
  }, []);
  return null;
}

function takeLoadedPreset({ content }: typeof presetSignal.value): void {
  if (presetIsLoading.peek()) return;
  try {
    setInitialPresetDezuder(content);
  } catch (error) {
    // Whoever has changed the preset is not to blame.
    logger.error('预设变更钩子执行失败:', error);
  }
}

/** Each change of the store asks whether a refresh is due. */
function refreshWith(
  store: ReadonlySignal<unknown>,
  what: string,
  refresh: () => Promise<void> | undefined,
): () => void {
  return store.subscribe(() => {
    refresh()?.catch(error => logger.error(`[console] the ${what} could not be refreshed:`, error));
  });
}
