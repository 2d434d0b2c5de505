import { effect, type ReadonlySignal } from '@preact/signals-react';
import { useEffect } from 'react';
import { logger } from '../../kit/logger';
import { buildInSceneManifestsSignal, emptyBuildInScenes } from '../presets/builtInData';
import { presetIsLoading, presetSignal, setPresetFromSceneList } from '../presets/currentPreset';
import { setInitialPresetDezuder } from '../presets/moduleCards';
import {
  buildInDataVersionSignal,
  presetDataVersionSignal,
  setInitializeBuildIn,
  setInitializePresetsAndList,
  staysEmpty,
} from '../presets/refreshData';
import { sceneListSignal } from '../presets/sceneList';

const RETRY_MS = 10_000;

/** Keeps presets, scene list and built-in functions up to date and in step with each other. */
export function MainSync(): null {
  useEffect(() => {
    const stops = [
      keepFresh('presets', setInitializePresetsAndList, [
        sceneListSignal,
        presetDataVersionSignal,
        presetSignal,
      ]),
      effect(setPresetFromSceneList, { name: 'MainSync-setPresetFromSceneList' }),
      presetSignal.subscribe(takeLoadedPreset),
      keepFresh('built-in functions', setInitializeBuildIn, [
        buildInSceneManifestsSignal,
        buildInDataVersionSignal,
        emptyBuildInScenes,
      ]),
    ];
    return () => {
      for (const stop of stops) stop();
    };
  }, []);
  return null;
}

function takeLoadedPreset({ content, saveFileName }: typeof presetSignal.value): void {
  // Cards given to the stand-in of a file that is away would replace the user's when that comes back.
  if (presetIsLoading.peek() || (!content.tableMapping && !staysEmpty(saveFileName))) return;
  try {
    setInitialPresetDezuder(content);
  } catch (error) {
    // Whoever has changed the preset is not to blame.
    logger.error('预设变更钩子执行失败:', error);
  }
}

/** Each change of a store asks whether a refresh is due; one that fails is tried again. */
function keepFresh(
  what: string,
  refresh: () => Promise<void> | undefined,
  stores: ReadonlySignal<unknown>[],
): () => void {
  let retry: ReturnType<typeof setTimeout> | undefined;
  const ask = () => {
    refresh()?.catch(error => {
      if (retry) return;
      logger.error(`[console] the ${what} could not be refreshed:`, error);
      retry = setTimeout(() => {
        retry = undefined;
        ask();
      }, RETRY_MS);
    });
  };
  const stops = stores.map(store => store.subscribe(ask));
  return () => {
    clearTimeout(retry);
    for (const stop of stops) stop();
  };
}
