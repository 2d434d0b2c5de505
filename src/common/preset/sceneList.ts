/** The presets for one host application, or for none (the general scene, id 0). */
export interface SceneListEntry {
  sceneId: number;
  /** -1 for none. */
  selectedTableId: number;
  selected: boolean;
  /** The host application's process; empty for the general scene. */
  processName: string;
  processFullPath: string;
  processFriendlyName: string;
  presets?: ScenePresetEntry[];
}

export interface ScenePresetEntry {
  tableId: number;
  name: string;
  pluginId: number;
  /** One level deep. */
  subPresets?: ScenePresetEntry[];
}
