import type { BuildInSceneId } from '../../src/common/preset/builtIn';
import type { TranslationKey } from '../../src/common/translations';

/** What the keys of the controller do in one preset; all others are left to the user. */
export interface Layout {
  /** Ten thousand times its parent's and a number of its own, for a sub-preset. */
  tableId: number;
  /** Only of sub-presets; the others are called as their application. */
  name?: TranslationKey;
  /** Whose functions the keys have; those for all applications are there, too. */
  functions?: BuildInSceneId;
  /**
   * By key name: the text id of a function or a shortcut; two shortcuts for the directions of a turning
   * key, or for a button whose presses take turns. The file is the same on all systems, so shortcuts can't
   * have Ctrl, Command or the Windows key.
   */
  keys: Record<string, string | [string, string]>;
  /** Names of shortcuts, for the keys above and for the user to choose from. */
  shortcuts: Record<string, TranslationKey>;
}
