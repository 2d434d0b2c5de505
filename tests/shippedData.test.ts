/*
 * Checks the JSON files below resources against the tables, schemas and key lists of the console,
 * from ids and translations to shortcuts and the keys of each controller. The files are read once
 * while the module loads, and the tests share the resulting maps. Many tests collect whatever
 * breaks a rule and expect an empty list, so that a failure names all the culprits at once.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { describe, expect, it, vi } from 'vitest';
import { createConsoleDataFiles } from '../scripts/consoleData/createConsoleDataFiles';
import {
  type BuildInSceneData,
  type BuildInSceneManifest,
  type BuiltInTreeNode,
  buildInSceneIds,
} from '../src/common/preset/builtIn';
import { builtInSchema, sceneManifestsSchema } from '../src/common/preset/builtInSchema';
import { getParentPresetId } from '../src/common/preset/getParentPresetId';
import { ActionKind, KeyType } from '../src/common/preset/keyConfig';
import type { Preset } from '../src/common/preset/preset';
import { presetSchema } from '../src/common/preset/presetSchema';
import { defaultPresetIdToPresetMetaMap } from '../src/main/shell/consoleData/presetMeta';
import { morvaneKeys } from '../src/pages/console/keys/keyTable';
import { morvaneProductIdToSupportedKeyInfoMap } from '../src/pages/console/keys/products';
import { getShortcutSearchCandidates } from '../src/pages/console/library/search/shortcutCandidates';
import {
  getBuiltInFunctionConfigKeyType,
  getBuiltInTreeNodeId,
} from '../src/pages/console/library/tree/treeNodes';

// The presets, built-in functions and texts of the console, as they are shipped.

const systems = ['win', 'mac'] as const;
const languages = readJsonFiles<Record<string, string>>('translations/messages');
const builtIn = {
  win: readJsonFiles<BuildInSceneData>('build-in/win'),
  mac: readJsonFiles<BuildInSceneData>('build-in/mac'),
};
const presets = readJsonFiles<Preset>('presets');

/**
 * Maps each file name without its ending to the parsed content, so fr.json would be found under
 * fr. The path is relative, so the tests must run from the root of the project.
 */
function readJsonFiles<Content>(folder: string): Map<string, Content> {
  const path = join('resources', folder);
  return new Map(
    readdirSync(path).map(name => [
      name.replace('.json', ''),
      JSON.parse(readFileSync(join(path, name), 'utf8')),
    ]),
  );
}

/**
 * Follows the order of buildInSceneIds, which lets the lists of two systems be compared item by
 * item. An application without a file adds nothing.
 */
function getFunctions(system: (typeof systems)[number]) {
  return buildInSceneIds.flatMap(id => Object.values(builtIn[system].get(id)?.functions ?? {}));
}

/**
 * Puts all levels into one list, each node before its children.
 */
function getNodes(nodes: BuiltInTreeNode[] = []): BuiltInTreeNode[] {
  return nodes.flatMap(node => [node, ...getNodes(node.children)]);
}

/**
 * A leaf counts as 1. The 0 is needed because Math.max without arguments gives -Infinity.
 */
const getDepth = ({ children = [] }: BuiltInTreeNode): number =>
  1 + Math.max(0, ...children.map(getDepth));

/**
 * Gives the second and later occurrences: [3, 5, 3] becomes [3].
 */
const findRepeated = (values: unknown[]) =>
  values.filter((value, index) => values.indexOf(value) !== index);

it('is what scripts/writeConsoleData.mjs makes of the tables', () => {
  for (const [folder, files] of createConsoleDataFiles()) {
    const path = join('resources', folder);
    // Compares the names first, so a leftover file that the tables no longer produce fails too.
    expect(readdirSync(path).sort()).toEqual([...files.keys()].sort());
    for (const [name, content] of files) {
      // Compares to a boolean, so that a failure names the file instead of printing two long
      // texts.
      expect(readFileSync(join(path, name), 'utf8') === content, `${folder}/${name}`).toBe(true);
    }
  }
});

it('gives every function one id and one place in the tree of its application', () => {
  const ids = getFunctions('win').map(({ id }) => id);
  expect(findRepeated(ids)).toEqual([]);
  expect(Math.min(...ids)).toBe(1);
  // Both systems must have the same functions under the same ids and in the same order. Tests
  // further down rely on this when they look at win alone.
  expect(getFunctions('mac').map(({ id }) => id)).toEqual(ids);
  for (const system of systems) {
    for (const sceneId of buildInSceneIds) {
      const { tree, functions = {} } = builtIn[system].get(sceneId) ?? {};
      const nodes = getNodes(tree);
      expect(findRepeated(nodes.map(getBuiltInTreeNodeId)), sceneId).toEqual([]);
      // Nodes without an id are groups for this check and drop out. Both sides are sorted as text,
      // which puts 10 before 9 but does so alike, so each function must stand at exactly one node.
      expect(nodes.flatMap(({ id }) => id ?? []).sort()).toEqual(
        Object.keys(functions).map(Number).sort(),
      );
      expect(Math.max(...(tree ?? []).map(getDepth)), sceneId).toBeLessThanOrEqual(3);
    }
  }
});

it('has all names in every language', () => {
  // This one file holds a list and not the data of an application, hence the cast.
  const manifest = builtIn.win.get('scene-manifest') as unknown as BuildInSceneManifest[];
  const textIds = [
    ...manifest.map(({ aliasTextId }) => aliasTextId),
    ...getFunctions('win').map(({ textId }) => textId ?? ''),
    ...buildInSceneIds.flatMap(id => getNodes(builtIn.win.get(id)?.tree).map(node => node.textId)),
    ...morvaneKeys.map(({ textId }) => textId),
    ...[...presets.values()].flatMap(({ tableId, name, presetConf, tags = [] }) => [
      ...tags.map(({ desc }) => desc),
      ...(presetConf?.categories ?? []).map(category => category.name),
      ...(defaultPresetIdToPresetMetaMap.has(tableId) ? [] : [name]),
    ]),
  ].filter(textId => textId !== undefined);
  expect(languages.size).toBe(10);
  for (const [language, texts] of languages) {
    // A text of blanks counts as missing. The set names an id once, however many places use it.
    expect(new Set(textIds.filter(textId => !texts[textId]?.trim())), language).toEqual(new Set());
  }
});

it.each([
  ['win', 'win32'],
  ['mac', 'darwin'],
] as const)('has shortcuts that a keyboard can press on %s', async (system, platform) => {
  // The modules must be evaluated afresh for each platform, so the cache is cleared and the stub
  // set before the import. The stub goes again right after it, so only what is read while loading
  // sees it.
  vi.resetModules();
  vi.stubGlobal('api', { platform });
  const { parseShortcutText } = await import('../src/pages/console/shortcutText/shortcutText');
  const { NON_PRINTING_KEY_NAME_MAP } = await import(
    '../src/pages/console/shortcutText/shortcutTokens'
  );
  vi.unstubAllGlobals();
  const namedKeys = [...Object.values(NON_PRINTING_KEY_NAME_MAP), 'PRINTSCREEN'];
  // A key is a single character, one of F1 to F19 or a name from the table.
  const isKey = (token: string) =>
    token.length === 1 || /^F([1-9]|1[0-9])$/.test(token) || namedKeys.includes(token);
  // A modifier alone passes if it is the only one. Otherwise the main key must come last and the
  // parts must be the modifiers plus that key, so two modifiers and a key make three parts.
  const canBePressed = (shortcut: string) => {
    const { mainKey, modifiers, parts } = parseShortcutText(shortcut);
    // Modifiers may be held alone.
    return mainKey === undefined
      ? modifiers.size === 1
      : isKey(mainKey) && parts.length === modifiers.size + 1 && parts.at(-1) === mainKey;
  };

  const ofFunctions = getFunctions(system).flatMap(({ shortcut }) =>
    getShortcutSearchCandidates(shortcut?.default ?? ''),
  );
  // Without this, the next check would also pass on an empty list.
  expect(ofFunctions.length).toBeGreaterThan(0);
  expect(ofFunctions.filter(shortcut => !canBePressed(shortcut))).toEqual([]);
  const ofPresets = [...presets.values()].flatMap(({ tags = [], tableMapping }) => [
    ...tags.map(({ shortcut }) => shortcut),
    ...Object.values(tableMapping?.keyConfigMap ?? {})
      .flatMap(({ button, rotate }) => [button, rotate])
      .flatMap(group => [group?.forward.shortcut, group?.reverse?.shortcut])
      .filter(shortcut => typeof shortcut === 'string' && shortcut !== ''),
  ]) as string[];
  expect(ofPresets.filter(shortcut => !canBePressed(shortcut))).toEqual([]);
  // Their files are the same on both systems, whose programs differ in these keys.
  expect(ofPresets.filter(shortcut => /CTRL|CMD|WIN/.test(shortcut))).toEqual([]);
});

it('is whole for the program, which leaves out what makes no sense', () => {
  // Parsing drops what the schema does not accept, so a result strictly equal to the input shows
  // that nothing was lost.
  for (const preset of presets.values()) expect(presetSchema.parse(preset)).toStrictEqual(preset);
  for (const [name, content] of [...builtIn.win, ...builtIn.mac]) {
    const schema = name === 'scene-manifest' ? sceneManifestsSchema : builtInSchema;
    if (name !== 'data-version') expect(schema.parse(content)).toStrictEqual(content);
  }
});

it('has a preset for every application', () => {
  const tableIds = [...presets.values()].map(({ tableId }) => tableId);
  // Further presets are allowed, but none of the default ones may be missing.
  expect(tableIds).toEqual(expect.arrayContaining([...defaultPresetIdToPresetMetaMap.keys()]));
  // Only ids above 0 name a parent, and such a parent must itself be shipped.
  const parents = tableIds.map(getParentPresetId).filter(parentId => parentId > 0);
  expect(parents.filter(parentId => !tableIds.includes(parentId))).toEqual([]);
});

it('calls applications by names that can be read in every language', () => {
  const names = [...presets.values()].map(({ name = '' }) => name);
  // Allows the printable ASCII characters from space to tilde, and at least one of them.
  expect(names.filter(name => !/^[ -~]+$/.test(name))).toEqual([]);
});

it('says in every preset what each key does', () => {
  const functions = new Map(getFunctions('win').map(config => [config.id, config]));
  const allKeys = morvaneKeys.map(({ id }) => id);
  for (const [name, preset] of presets) {
    const { tableId, tableMapping, presetConf, presetDezuder = [], tags = [] } = preset;
    expect(String(tableId)).toBe(name);
    const configs = Object.entries(tableMapping?.keyConfigMap ?? {});
    // Object.entries gives whole-number keys in ascending order, so this asks for every key of the
    // table, none left out and none added.
    expect(configs.map(([id]) => Number(id))).toEqual(allKeys);
    // Folded items count as well. After sorting, the list must equal the table, so a key that is
    // listed twice or not at all fails.
    const listed = presetConf?.categories.flatMap(({ items, foldItems }) => [
      ...items,
      ...foldItems,
    ]);
    expect(
      listed?.sort((a, b) => a - b),
      `keys of the list of ${name}`,
    ).toEqual(allKeys);
    expect(findRepeated(presetDezuder.flatMap(({ items }) => items))).toEqual([]);
    expect(findRepeated(tags.map(({ shortcut }) => shortcut))).toEqual([]);

    for (const [id, { keyType, button, rotate }] of configs) {
      const key = `key ${id} of preset ${name}`;
      // Takes the id as a position in the table, so the table must keep its keys in the order of
      // their ids.
      const turns = morvaneKeys[Number(id)]?.rotate;
      expect(keyType, key).toBe(turns ? KeyType.ROTATE : KeyType.BUTTON);
      const group = turns ? rotate : button;
      expect(group, key).toMatchObject(
        turns
          ? { speed: expect.any(Number), vib: expect.any(Number) }
          : { buttonMode: expect.any(Number) },
      );
      for (const action of [group?.forward, group?.reverse]) {
        if (action?.shortcut)
          expect(tags.map(({ shortcut }) => shortcut)).toContain(action.shortcut);
        // A function must exist and must fit the key: one for turning on a key that turns, one for
        // pressing on a button. An unknown id gives undefined and fails.
        if (action?.kind !== ActionKind.FUNCTION) continue;
        const config = functions.get(action.id);
        expect(config && getBuiltInFunctionConfigKeyType(config), key).toBe(turns ? 'rot' : 'key');
      }
    }
  }
});

/** The functions and shortcuts of a key, one for each direction. */
function getActions({ tableMapping }: Preset, keyId: number): (number | string)[] {
  const { button, rotate } = tableMapping?.keyConfigMap[keyId] ?? {};
  // Looks at button and rotate alike, so callers need not know the kind of key. Directions without
  // an action or shortcut vanish through the empty array.
  return [button, rotate]
    .flatMap(group => [group?.forward, group?.reverse])
    .flatMap(action => (action?.kind === ActionKind.FUNCTION ? action.id : action?.shortcut || []));
}

it('has no double press on a key that is pressed twice in a row anyway', () => {
  const pressedInARow =
    /Undo|Redo|Hold(Alt|Ctrl|Shift)|Space$|Delete|[Ff]lag|Label$|PlayPause|SplitClip|AddEdit$|Auto(Settings|Tone)|ResetSlider/;
  const ids = getFunctions('win')
    .filter(({ textId = '' }) => pressedInARow.test(textId))
    .map(({ id }) => id);
  const doublePresses = morvaneKeys.filter(({ name }) => name.endsWith(' X2'));
  // Finds for each used double press the single key of the same name without X2, and reports it if
  // it holds one of these functions. With Undo on the single key, two quick steps back would
  // otherwise count as the double press.
  const found = [...presets].flatMap(([name, preset]) =>
    doublePresses
      .filter(({ id }) => getActions(preset, id).length > 0)
      .map(key => morvaneKeys.findIndex(single => `${single.name} X2` === key.name))
      .filter(id => getActions(preset, id).some(action => ids.includes(Number(action))))
      .map(id => `${morvaneKeys[id]?.name} of preset ${name}`),
  );
  expect(found).toEqual([]);
});

describe.each(['331', '201', '004', '501'])('on controller %s, each preset', productId => {
  const getKeys = (id: string) =>
    morvaneProductIdToSupportedKeyInfoMap.get(id)?.supportedKeys ?? [];
  const supportedKeys = getKeys(productId);
  /** The trackball counts by its two directions. */
  const controls = morvaneKeys.filter(({ name }) => !/^BALL$|\+| X2/.test(name));

  it('gives every control something to do', () => {
    // Looks only at controls that this model has. Combinations and double presses do not count as
    // controls.
    const idle = [...presets].flatMap(([name, preset]) =>
      controls
        .filter(({ id }) => supportedKeys.includes(id) && getActions(preset, id).length === 0)
        .map(key => `${key.name} of preset ${name}`),
    );
    expect(idle).toEqual([]);
  });

  it('can do all that the controls of the common model do', () => {
    const lacking = [...presets].flatMap(([name, preset]) => {
      // Takes all keys of the model, also combinations and double presses, so an action may have
      // moved to one of these. Only an action that is found nowhere is reported.
      const present = supportedKeys.flatMap(id => getActions(preset, id));
      return controls
        .filter(({ id }) => getKeys('331').includes(id))
        .filter(({ id }) => getActions(preset, id).some(action => !present.includes(action)))
        .map(key => `${key.name} of preset ${name}`);
    });
    expect(lacking).toEqual([]);
  });
});
