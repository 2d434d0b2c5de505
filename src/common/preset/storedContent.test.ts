/*
 * Feeds damaged content to the three schemas and compares what is left. Each row holds a label,
 * the schema, the stored value and the expected reading. No row may throw, since these schemas
 * answer damage with absent fields or empty content.
 */
import { expect, it } from 'vitest';
import type { z } from 'zod';
import { builtInSchema } from './builtInSchema';
import { presetSchema } from './presetSchema';
import { sceneListSchema } from './sceneListSchema';

/**
 * Complete, with every field that has a fallback, so that reading it adds nothing and the rows can
 * expect it unchanged.
 */
const action = { kind: 1, id: -1, reverse: false };
const button = { keyType: 1, configMode: 2, button: { buttonMode: 2, forward: action } };
/**
 * Has no presets, so it is also what remains of a scene whose presets are damaged. Its
 * selectedTableId of 0 must survive and not turn into -1.
 */
const scene = {
  sceneId: 1,
  selectedTableId: 0,
  selected: true,
  processName: 'Adobe Photoshop',
  processFullPath: '',
  processFriendlyName: '',
};

it.each<[string, z.ZodType, unknown, unknown]>([
  ['a preset', presetSchema, 'text', {}],
  ['its lists', presetSchema, { name: 'Mine', tags: 'none', macros: { id: 1 } }, { name: 'Mine' }],
  [
    'a shortcut without a name',
    presetSchema,
    { tags: [{ shortcut: 'Ctrl+Z' }, null, { desc: 'Undo' }] },
    { tags: [{ shortcut: 'Ctrl+Z', desc: '' }] },
  ],
  [
    'a key',
    presetSchema,
    { tableMapping: { keyConfigMap: { 0: button, 1: null, 2: { ...button, keyType: 'A' } } } },
    { tableMapping: { keyConfigMap: { 0: button } } },
  ],
  [
    'a category without its keys',
    presetSchema,
    { presetConf: { categories: [{ name: 'id821', items: [1, 'A'] }] } },
    { presetConf: { categories: [{ name: 'id821', items: [1], foldItems: [] }] } },
  ],
  ['the scene list', sceneListSchema, { scenes: [] }, []],
  ['scenes', sceneListSchema, [null, { ...scene, presets: 'none' }, {}], [scene]],
  [
    'a preset in the list, and fields of a later release',
    sceneListSchema,
    [{ ...scene, colour: 'red', presets: [null, { tableId: 0, subPresets: 7, star: true }] }],
    [{ ...scene, colour: 'red', presets: [{ tableId: 0, name: '', pluginId: -1, star: true }] }],
  ],
  ['built-in functions', builtInSchema, { functions: null, tree: {} }, {}],
])('damaged: %s', (_what, schema, stored, read) => {
  // toEqual treats a field that is undefined like a missing one, so the expected values can leave
  // out whatever ifFitting gave up.
  expect(schema.parse(stored)).toEqual(read);
});
