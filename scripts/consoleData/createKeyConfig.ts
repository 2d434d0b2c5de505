import { BuildInKeyType, BuildInSceneId } from '../../src/common/preset/builtIn';
import { ButtonMode, ConfigMode, type KeyConfig, KeyType } from '../../src/common/preset/keyConfig';
import type { KeyDefinition } from '../../src/pages/console/keys/keyTable';
import {
  clearKeyConfig,
  setKeyConfigBuiltInFunction,
  setKeyConfigShortcut,
} from '../../src/pages/console/presets/keyConfigEdits';
import { normalizeShortcutText } from '../../src/pages/console/shortcutText/shortcutText';
import { applications } from './applications';
import { getFunctions } from './functionTable';
import type { Layout } from './layout';

/** What the layout says of the key, made as the user would make it in the console. */
export function createKeyConfig({ name, rotate }: KeyDefinition, layout: Layout): KeyConfig {
  const config = { keyType: rotate ? KeyType.ROTATE : KeyType.BUTTON } as KeyConfig;
  clearKeyConfig(config);
  const assigned = layout.keys[name];
  if (assigned === undefined) return config;
  if (typeof assigned === 'string' && assigned.startsWith('id')) {
    setKeyConfigBuiltInFunction(config, findFunction(assigned, rotate, layout));
    return config;
  }
  const [forward = '', reverse] = [assigned].flat().map(normalizeShortcutText);
  setKeyConfigShortcut(config, forward, 'Forward');
  if (!reverse) return config;
  if (rotate) setKeyConfigShortcut(config, reverse, 'Reverse');
  else if (config.button) {
    config.configMode = ConfigMode.AB;
    config.button.buttonMode = ButtonMode.AB;
    config.button.reverse = { ...config.button.forward, shortcut: reverse };
  }
  return config;
}

/** The application's own function, else that for all applications, else that of the system. */
function findFunction(textId: string, rotate: boolean, { functions, tableId }: Layout): number {
  const keyType = rotate ? BuildInKeyType.Rot : BuildInKeyType.Key;
  const found = [functions, BuildInSceneId.General, BuildInSceneId.System]
    .flatMap(id => (id ? getFunctions(applications[id].functions) : []))
    .find(row => row.textId === textId && row.keyType === keyType);
  if (!found) throw new Error(`Preset ${tableId}: no function ${textId} for this type of key`);
  return found.id;
}
