/*
 * Builds sample content for the console and sends it through the test transport.
 * `createSamplePreset` makes a new preset at each call, so a test may change one without touching
 * the next, and `showSampleData` emits the scenes, the manifests, the functions and the preset as
 * separate updates. Ids tie the parts together, so a function, macro or key that is renumbered has
 * to be changed wherever it is referred to.
 */
import { testTransport } from '../../../bridge/testTransport';
import type { BuildInSceneData } from '../../../common/preset/builtIn';
import { ActionKind, type KeyConfig } from '../../../common/preset/keyConfig';
import type { Preset } from '../../../common/preset/preset';
import type { SceneListEntry } from '../../../common/preset/sceneList';
import { morvaneKeys } from '../keys/keyTable';
import {
  clearKeyConfig,
  setKeyConfigBuiltInFunction,
  setKeyConfigShortcut,
} from '../presets/keyConfigEdits';

// A small world for tests and the workbench: one application, two presets, five functions.

const scenes: SceneListEntry[] = [
  {
    sceneId: 1,
    selectedTableId: 0,
    selected: true,
    processName: 'Adobe Photoshop',
    processFullPath: '',
    processFriendlyName: '',
    presets: [
      { tableId: 0, name: 'Painting', pluginId: 1 },
      { tableId: 20, name: 'Retouching', pluginId: 1 },
    ],
  },
];

/**
 * The tree refers to the functions by id, at different depths: 1 and 4 lie in Brushes within
 * Tools, 2 in Tools itself, 5 in View and 3 at the root.
 */
const sampleFunctions: BuildInSceneData = {
  functions: {
    1: { id: 1, keyType: 'Key', text: 'Brush tool', shortcut: { default: 'B' } },
    2: { id: 2, keyType: 'Key', text: 'Eraser', shortcut: { default: 'E' } },
    3: { id: 3, keyType: 'Key', text: 'Undo', shortcut: { default: 'Ctrl+Z' } },
    4: { id: 4, keyType: 'Rot', text: 'Brush size', shortcut: { default: '[/]' } },
    5: { id: 5, keyType: 'Rot', text: 'Zoom', shortcut: { default: 'Ctrl++/-' } },
  },
  tree: [
    {
      type: 'Category',
      key: 'tools',
      text: 'Tools',
      children: [
        {
          type: 'Category',
          key: 'brushes',
          text: 'Brushes',
          children: [
            { type: 'Function', id: 1 },
            { type: 'Function', id: 4 },
          ],
        },
        { type: 'Separator', key: 'separator-1' },
        { type: 'Function', id: 2 },
      ],
    },
    { type: 'Category', key: 'view', text: 'View', children: [{ type: 'Function', id: 5 }] },
    { type: 'Function', id: 3 },
  ],
};

function createKeyConfig(rotate: boolean): KeyConfig {
  // At the cast the object has nothing but its `keyType`, so it goes through `clearKeyConfig`
  // before it is handed out.
  const config = { keyType: rotate ? 2 : 1 } as KeyConfig;
  clearKeyConfig(config);
  return config;
}

export function createSamplePreset(): Preset {
  const keyConfigMap = Object.fromEntries(
    morvaneKeys.map(({ id, rotate }) => [id, createKeyConfig(rotate)]),
  );
  // The cast hides a missing key: an id that is not in `morvaneKeys` gives undefined here.
  const config = (id: number) => keyConfigMap[id] as KeyConfig;
  // The number behind the key is a function's id: keys 0 and 3 get the brush tool and the eraser,
  // key 4 the brush size, which is of type `Rot`.
  setKeyConfigBuiltInFunction(config(0), 1);
  setKeyConfigBuiltInFunction(config(3), 2);
  setKeyConfigBuiltInFunction(config(4), 4);
  // Key 9 gets a shortcut for each direction, key 16 only a forward one, the `X` that `tags` names
  // below.
  setKeyConfigShortcut(config(9), 'CTRL+Z', 'Forward');
  setKeyConfigShortcut(config(9), 'CTRL+SHIFT+Z', 'Reverse');
  setKeyConfigShortcut(config(16), 'X', 'Forward');
  // The macro's id is that of the single entry in `macros` below.
  config(17).button = {
    buttonMode: 1,
    forward: { kind: ActionKind.MACRO, id: 1, reverse: false },
  };
  return {
    tableId: 0,
    name: 'Painting',
    tableMapping: { keyConfigMap },
    presetConf: {
      categories: [
        { name: 'id821', items: [4, 9, 15], foldItems: [5] },
        { name: 'id822', items: [0, 3, 16, 17, 18, 19], foldItems: [] },
        { name: 'id823', items: [34, 35, 42, 28], foldItems: [26] },
      ],
    },
    presetDezuder: [
      { type: 1, items: [9] },
      { type: 5, items: [0, 3, 26] },
      { type: 7, items: [4, 5] },
      { type: 8, items: [16, 17, 18, 19] },
    ],
    macros: [{ id: 1, name: 'Flatten and save' }],
    tags: [{ shortcut: 'X', desc: 'Swap colours' }],
  };
}

/** Fills the console's stores, as the main process does when their files have been read. */
export function showSampleData(
  preset: Preset = createSamplePreset(),
  functions: BuildInSceneData = sampleFunctions,
): void {
  // Wraps the content as a file that has been read, with `isLoaded` true each time.
  const show = (key: string, saveFileName: string, saveFilePath: string, content: unknown) =>
    testTransport.emit('IpcSignalUpdated', {
      key,
      value: { saveFileName, saveFilePath, content, isLoaded: true },
    });
  show('file.scene-list', 'scene-list', 'presets', scenes);
  show('file.build-in-scene-manifests', 'scene-manifest', 'build-in', [
    { id: 'photoshop', alias: 'Ps' },
  ]);
  // The end of this key is the id given in the manifest above.
  show('file.build-in-functions.photoshop', 'photoshop', 'build-in', functions);
  show('file.preset', String(preset.tableId), 'presets', preset);
}
