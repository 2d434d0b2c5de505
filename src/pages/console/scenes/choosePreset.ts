/*
 * Tells whether a preset is current and switches to another one. A switch first clears the
 * selected key, closes the open panel and leaves edit mode, so none of them carries over to the
 * new preset.
 */
import type { ScenePresetEntry } from '../../../common/preset/sceneList';
import {
  currentSceneSelectedParentTableId,
  currentSceneSelectedTableId,
  getOpenedTableId,
  setSelectedSceneAndPreset,
} from '../presets/sceneList';
import { setSelectedPresetKey, UNSELECTED_PRESET_KEY_ID } from '../presets/selectedKey';
import { setActiveResourceKey, setMappingModulesEditModeEnabled } from '../resources/resources';

/** A preset is also current while one of its sub-presets is. */
export function isCurrentPreset({ tableId }: ScenePresetEntry): boolean {
  return (
    tableId === currentSceneSelectedTableId.value ||
    tableId === currentSceneSelectedParentTableId.value
  );
}

export function choosePreset(sceneId: number, preset: ScenePresetEntry): void {
  // Choosing a parent whose sub-preset is current changes nothing, so that sub-preset stays.
  if (isCurrentPreset(preset)) return;
  setSelectedPresetKey(UNSELECTED_PRESET_KEY_ID);
  setActiveResourceKey(null);
  setMappingModulesEditModeEnabled(false);
  // For a preset with sub-presets this can be the id of its first one.
  setSelectedSceneAndPreset(sceneId, getOpenedTableId(preset));
}
