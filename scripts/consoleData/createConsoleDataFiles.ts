import { BUILD_IN_FOLDER, PRESET_FOLDER } from '../../src/common/preset/dataFiles';
import { createBuiltInFiles } from './createBuiltInFiles';
import { createPresetFiles } from './createPresetFiles';

/** All data of the console, as it lies among the resources: the files of each folder, by name. */
export function createConsoleDataFiles(): Map<string, Map<string, string>> {
  return new Map([
    [`${BUILD_IN_FOLDER}/win`, createBuiltInFiles('win')],
    [`${BUILD_IN_FOLDER}/mac`, createBuiltInFiles('mac')],
    [PRESET_FOLDER, createPresetFiles()],
  ]);
}
