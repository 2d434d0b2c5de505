/*
 * Tells sub-presets by table id alone: their parent id is above 0.
 */
import { getParentPresetId } from '../../../common/preset/getParentPresetId';
import type { ScenePresetEntry } from '../../../common/preset/sceneList';

export const isSubPreset = ({ tableId }: ScenePresetEntry): boolean =>
  getParentPresetId(tableId) > 0;
