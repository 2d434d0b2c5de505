import functions from '../../../../resources/build-in/win/photoshop.json';
import preset from '../../../../resources/presets/0.json';
import type { BuildInSceneData } from '../../../common/preset/builtIn';
import type { Preset } from '../../../common/preset/preset';
import { showSampleData } from './sampleData';

/** A preset as painters have it, with all of the controller's keys. */
export function showShippedPreset(): void {
  showSampleData(preset as unknown as Preset, functions as unknown as BuildInSceneData);
}
