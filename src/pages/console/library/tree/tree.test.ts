/*
 * Tests what the panel makes of one awkward tree for each key type: which nodes stay, which
 * separators survive and which categories open around a function. The last test is separate and
 * fixes the order in which the sources of a function's name are tried.
 */
import { expect, it } from 'vitest';
import type { BuiltInFunctionConfig, BuiltInTreeNode } from '../../../../common/preset/builtIn';
import {
  createBuiltInPanelTreeContext,
  getBuiltInPanelExpandedPath,
  getBuiltInPanelVisibleChildren,
} from './panelTreeContext';
import { createBuiltInFunctionNodeId, getBuiltInTreeNodeId } from './treeNodes';
import { getBuiltInTreeNodeDisplayText } from './treeNodeText';

const category = (key: string, ...children: BuiltInTreeNode[]): BuiltInTreeNode => ({
  type: 'Category',
  key,
  children,
});
const fn = (id: number): BuiltInTreeNode => ({ type: 'Function', id });
const separator = (key: string): BuiltInTreeNode => ({ type: 'Separator', key });

const functions: Record<number, BuiltInFunctionConfig> = {
  1: { id: 1, keyType: 'Key' },
  2: { id: 2, keyType: 'Rot' },
  // For a button, as all that are not said to be for a turning key.
  3: { id: 3 },
};
/**
 * Has no entry in `functions`, so it is hidden for every key type.
 */
const unknownFunction = fn(99);

/**
 * Separators stand at both ends and in a pair, and two categories have nothing to show: "empty"
 * has no children, and "lines" is left with a lone separator, which is removed.
 */
const tree = [
  separator('first'),
  category('tools', category('brushes', fn(1), separator('a'), fn(2), separator('b'), fn(3))),
  separator('one'),
  separator('two'),
  category('buttons', fn(3), unknownFunction),
  category('empty'),
  category('lines', separator('c'), unknownFunction),
  separator('last'),
];
const contextFor = (keyType: 'key' | 'rot' | null) =>
  createBuiltInPanelTreeContext(tree, functions, keyType);
const idsOf = (nodes: readonly BuiltInTreeNode[]) => nodes.map(node => node.key ?? node.id);

// For "rot", function 3 is hidden, so "buttons" goes as well and "two" has nothing left to
// separate. For "key", function 2 goes, "a" and "b" meet, and the later one stays.
it.each([
  { keyType: null, top: ['tools', 'two', 'buttons'], brushes: [1, 'a', 2, 'b', 3] },
  { keyType: 'key', top: ['tools', 'two', 'buttons'], brushes: [1, 'b', 3] },
  { keyType: 'rot', top: ['tools'], brushes: [2] },
] as const)('shows what suits a key of type $keyType', ({ keyType, top, brushes }) => {
  const context = contextFor(keyType);
  expect(idsOf(context.visibleTree)).toEqual(top);
  // Built without children, yet it gets the id of the category in the tree.
  const id = getBuiltInTreeNodeId(category('brushes'));
  expect(idsOf(getBuiltInPanelVisibleChildren(context, id))).toEqual(brushes);
});

it('opens the categories around a function that it shows', () => {
  const pathTo = (functionId: number, keyType: 'key' | 'rot' | null = null) =>
    getBuiltInPanelExpandedPath(contextFor(keyType), createBuiltInFunctionNodeId(functionId));
  // The path also ends in the function itself, which is dropped because it has no visible
  // children.
  expect(pathTo(2)).toEqual([category('tools'), category('brushes')].map(getBuiltInTreeNodeId));
  // Function 2 is for "rot" and 99 is unknown: a hidden function has no path, so nothing opens.
  expect(pathTo(2, 'key')).toEqual([]);
  expect(pathTo(99)).toEqual([]);
  expect(getBuiltInPanelExpandedPath(contextFor(null), null)).toEqual([]);
});

// A text id wins over plain text, and the function's own over the node's: "id7" beats "id8", and
// "id8" beats "Eraser". Without a translation "idBrush" loses its "id", while "id1703" stays whole
// even with a text beside it.
it.each<[string, Partial<BuiltInFunctionConfig>, Partial<BuiltInTreeNode>]>([
  ['Pinsel', { textId: 'id7', text: 'Brush' }, { textId: 'id8' }],
  ['Radierer', { text: 'Eraser' }, { textId: 'id8' }],
  ['Brush', { textId: 'idBrush' }, {}],
  ['id1703', { textId: 'id1703', text: 'Brush' }, {}],
  ['value', { textValue: 'value', text: 'text' }, { textValue: 'node', text: 'node' }],
  ['text', { text: 'text' }, { textValue: 'node' }],
  ['node', {}, { text: 'node' }],
  ['', {}, {}],
])('names a function %j', (name, config, node) => {
  const translations: Record<string, string> = { id7: 'Pinsel', id8: 'Radierer' };
  // Gives back the id itself when there is no translation, which is how the cases without one
  // arise.
  const translate = (textId: string) => translations[textId] ?? textId;
  const named = { 1: { id: 1, ...config } };
  expect(getBuiltInTreeNodeDisplayText({ ...fn(1), ...node }, named, translate)).toBe(name);
});
