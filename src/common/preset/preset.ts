import type { KeyConfig } from './keyConfig';

/** The content of a preset file: what every key of the controller does in one application. */
export interface Preset {
  tableId: number;
  /** A copy of the name in the scene list. */
  name: string;
  plugin?: { pluginId: number };
  tableMapping?: { keyConfigMap: Record<number, KeyConfig> };
  presetConf?: { categories: PresetCategory[] };
  presetDezuder?: PresetModuleCard[];
  macros?: PresetMacro[];
  morvMenuBox?: {
    menus?: MorvMenu[];
    /** By plug-in id. */
    panels?: Record<number, { menus?: MorvMenu[] }>;
  };
  tags?: ShortcutRecord[];
}

/** A group of keys in the list. Without a name it goes on with the group before it. */
export interface PresetCategory {
  name: string;
  /** Key ids. */
  items: number[];
  /** Shown after the others. */
  foldItems: number[];
}

/** A card beside the picture of the controller. */
export interface PresetModuleCard {
  /** A `DezuderType`. */
  type: number;
  /** Key ids. */
  items: number[];
}

export interface PresetMacro {
  id: number;
  name: string;
}

/** A radial menu on the screen. */
export interface MorvMenu {
  id: number;
  name: string;
}

/** A shortcut and its name: a text id, or the user's own words. */
export interface ShortcutRecord {
  shortcut: string;
  desc: string;
}
