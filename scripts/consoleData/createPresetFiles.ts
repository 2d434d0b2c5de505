import { getParentPresetId } from '../../src/common/preset/getParentPresetId';
import type { Preset, PresetCategory } from '../../src/common/preset/preset';
import { defaultPresetIdToPresetMetaMap } from '../../src/main/shell/consoleData/presetMeta';
import { type KeyDefinition, morvaneKeys } from '../../src/pages/console/keys/keyTable';
import { normalizeShortcutText } from '../../src/pages/console/shortcutText/shortcutText';
import { createKeyConfig } from './createKeyConfig';
import { createModuleCards } from './createModuleCards';
import { compareKeys } from './keyParts';
import type { Layout } from './layout';
import { layouts } from './layouts';
import { getKeysForOtherModels } from './otherModels';
import { toCompactJson } from './toCompactJson';

/** Names of applications are the same in all languages, unlike those that the metadata has for these. */
const applicationNames: Readonly<Record<number, string>> = { 3: 'Premiere Pro', 9: 'CapCut' };

/** The files of all presets, by name. */
export function createPresetFiles(): Map<string, string> {
  return new Map(
    [...createParents(), ...layouts].map(layout => [
      `${layout.tableId}.json`,
      toCompactJson(createPreset(layout)),
    ]),
  );
}

/** Who chooses a preset with sub-presets gets the first of them, so it is the same. */
function createParents(): Layout[] {
  const parentIds = new Set(layouts.map(({ tableId }) => getParentPresetId(tableId)));
  return [...parentIds].flatMap(parentId => {
    const first = layouts.find(({ tableId }) => getParentPresetId(tableId) === parentId);
    return first && parentId > 0 ? [{ ...first, tableId: parentId, name: undefined }] : [];
  });
}

function createPreset(ownLayout: Layout): Preset {
  const { tableId, shortcuts } = ownLayout;
  const meta = defaultPresetIdToPresetMetaMap.get(tableId);
  const parent = defaultPresetIdToPresetMetaMap.get(getParentPresetId(tableId));
  const pluginId = (meta ?? parent)?.pluginId;
  const name = ownLayout.name ?? applicationNames[tableId] ?? meta?.name;
  if (pluginId === undefined || !name) throw new Error(`${tableId} belongs to no application`);

  const layout = {
    ...ownLayout,
    keys: { ...getKeysForOtherModels(ownLayout), ...ownLayout.keys },
  };
  const getKeys = ({ keys }: Layout) => Object.keys(keys).map(getKey).sort(compareKeys);
  return {
    tableId,
    name,
    plugin: { pluginId },
    tableMapping: {
      keyConfigMap: Object.fromEntries(
        morvaneKeys.map(key => [key.id, createKeyConfig(key, layout)]),
      ),
    },
    presetConf: { categories: createCategories(getKeys(layout)) },
    presetDezuder: createModuleCards(getKeys(ownLayout)),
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

/** First what the keys do, by kind of key; then the keys that the user can still give something to do. */
function createCategories(keys: KeyDefinition[]): PresetCategory[] {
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
