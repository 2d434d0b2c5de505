import { BuildInKeyType, BuildInSceneId } from '../../src/common/preset/builtIn';
import { getParentPresetId } from '../../src/common/preset/getParentPresetId';
import { ButtonMode, ConfigMode, type KeyConfig, KeyType } from '../../src/common/preset/keyConfig';
import type { Preset, PresetModuleCard } from '../../src/common/preset/preset';
import { defaultPresetIdToPresetMetaMap } from '../../src/main/shell/consoleData/presetMeta';
import { morvaneDezuderTypeToBasicKeysMap } from '../../src/pages/console/keys/keyModel';
import { type KeyDefinition, morvaneKeys } from '../../src/pages/console/keys/keyTable';
import {
  clearKeyConfig,
  setKeyConfigBuiltInFunction,
  setKeyConfigShortcut,
} from '../../src/pages/console/presets/keyConfigEdits';
import { normalizeShortcutText } from '../../src/pages/console/shortcutText/shortcutText';
import { applications } from './applications';
import { getFunctions } from './functionTable';
import type { Layout } from './layout';
import { layouts } from './layouts';
import { toCompactJson } from './toCompactJson';

const ROWS_OF_A_CARD = 4;
const DOUBLE_PRESS = ' X2';

/** The order of keys in lists and on cards, with a key's combinations behind it. */
const controls = [
  ...['KNOB', 'SCROLL', 'WHEEL', 'BALL', 'BALLX', 'BALLY'],
  ...['SIDE', 'TOP_BAR', 'A', 'B', 'C1', 'C2', 'SWITCH', 'UP', 'DOWN', 'LEFT', 'RIGHT'],
  ...['KNOB CLICK', 'SCROLL CLICK', 'WHEEL CLICK', 'BALL CLICK', 'TOP_BAR_R'],
];

/** The files of all presets, by name. */
export function createPresetFiles(): Map<string, string> {
  return new Map(
    layouts.map(layout => [`${layout.tableId}.json`, toCompactJson(createPreset(layout))]),
  );
}

function createPreset(layout: Layout): Preset {
  const { tableId, shortcuts } = layout;
  const meta = defaultPresetIdToPresetMetaMap.get(tableId);
  const parent = defaultPresetIdToPresetMetaMap.get(getParentPresetId(tableId));
  const pluginId = (meta ?? parent)?.pluginId;
  const name = layout.name ?? meta?.name;
  if (pluginId === undefined || !name) throw new Error(`${tableId} belongs to no application`);

  const keys = Object.keys(layout.keys).map(getKey).sort(compareKeys);
  return {
    tableId,
    name,
    plugin: { pluginId },
    tableMapping: {
      keyConfigMap: Object.fromEntries(morvaneKeys.map(key => [key.id, createConfig(key, layout)])),
    },
    presetConf: { categories: createCategories(keys) },
    presetDezuder: createCards(keys),
    tags: Object.entries(shortcuts).map(([shortcut, desc]) => ({
      shortcut: normalizeShortcutText(shortcut),
      desc,
    })),
  };
}

function getKey(name: string): KeyDefinition {
  const key = morvaneKeys.find(candidate => candidate.name === name);
  if (!key) throw new Error(`No key is called ${name}`);
  return key;
}

function compareKeys(a: KeyDefinition, b: KeyDefinition): number {
  const [firstOfA = 0, secondOfA = -1] = getParts(a).map(part => controls.indexOf(part));
  const [firstOfB = 0, secondOfB = -1] = getParts(b).map(part => controls.indexOf(part));
  return firstOfA - firstOfB || secondOfA - secondOfB;
}

/** A double press has the one part that it is a press of. */
function getParts({ name }: KeyDefinition): string[] {
  return name.replace(DOUBLE_PRESS, '').split('+');
}

function createConfig({ name, rotate }: KeyDefinition, layout: Layout): KeyConfig {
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

/** First what the keys do, by kind of key; then the keys that the user can still give something to do. */
function createCategories(keys: KeyDefinition[]) {
  const category = (name: string, belongs: (key: KeyDefinition) => boolean) => ({
    name,
    items: keys.filter(belongs).map(({ id }) => id),
    foldItems: [],
  });
  return [
    category('id821', key => key.rotate),
    category('id822', key => !key.rotate && !key.compose),
    category('id823', key => !key.rotate && key.compose),
    {
      name: 'id3420',
      items: [],
      foldItems: morvaneKeys.filter(key => !keys.includes(key)).map(({ id }) => id),
    },
  ];
}

/** Each control with the first of its combinations; those of the trackball, which few have, stay away. */
function createCards(keys: KeyDefinition[]): PresetModuleCard[] {
  const cards = [...morvaneDezuderTypeToBasicKeysMap].map(([type, basicKeys]) => ({
    type,
    basicNames: basicKeys.map(id => morvaneKeys[id]?.name),
    items: [] as number[],
  }));
  const shown = keys.filter(({ name }) => !/BALL|TOP_BAR_R/.test(name));
  const controlsFirst = shown.toSorted((a, b) => Number(a.compose) - Number(b.compose));
  for (const key of controlsFirst) {
    const card = getParts(key)
      .map(part => cards.find(({ basicNames }) => basicNames.includes(part)))
      .find(candidate => candidate && candidate.items.length < ROWS_OF_A_CARD);
    card?.items.push(key.id);
  }
  return cards.map(({ type, items }) => ({ type, items }));
}
