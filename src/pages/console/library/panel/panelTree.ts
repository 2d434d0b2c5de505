/*
 * Derives everything the panel shows from two sources, the current scene's function data and the
 * selected key. The key gives the key type, which with the tree and the functions gives the
 * filtered tree context. Nothing is written here: the signals recompute when a source changes.
 */
import { computed } from '@preact/signals-react';
import type { BuiltInTreeNode } from '../../../../common/preset/builtIn';
import { translateName } from '../../../kit/translations';
import { buildInFunctionCurrentScene } from '../../presets/builtInData';
import { selectedPresetKeyId, UNSELECTED_PRESET_KEY_ID } from '../../presets/selectedKey';
import {
  currentSelectedPresetKeyBuildInFunctionId,
  currentSelectedPresetKeyBuildInFunctionKeyType,
} from '../../presets/selectedKeyConfig';
import { createBuiltInPanelTreeContext } from '../tree/panelTreeContext';
import { type BuiltInFunctions, createBuiltInFunctionNodeId } from '../tree/treeNodes';
import { getBuiltInTreeNodeDisplayText } from '../tree/treeNodeText';

// What the panel shows follows from the host application and the selected key alone.

const NO_TREE: readonly BuiltInTreeNode[] = [];
/**
 * Shared constants keep the fallback the same object each time, so signals that depend on it see
 * no change.
 */
const NO_FUNCTIONS: BuiltInFunctions = {};

export const builtInTree = computed(() => buildInFunctionCurrentScene.value.tree ?? NO_TREE);
export const builtInFunctions = computed(
  () => buildInFunctionCurrentScene.value.functions ?? NO_FUNCTIONS,
);

/**
 * Stays true when the selection moves from one key to another, so what depends on it alone does
 * not recompute.
 */
export const hasSelectedKey = computed(
  () => selectedPresetKeyId.value !== UNSELECTED_PRESET_KEY_ID,
);
/** Null without a selected key: then the functions for all keys are there. */
export const shownKeyType = computed(() =>
  hasSelectedKey.value ? (currentSelectedPresetKeyBuildInFunctionKeyType.value ?? 'key') : null,
);
/**
 * Rebuilt whole for new data or another key type; between two keys of one type the same maps stay.
 */
export const panelTreeContext = computed(() =>
  createBuiltInPanelTreeContext(builtInTree.value, builtInFunctions.value, shownKeyType.value),
);

/** The function that the selected key holds. */
export const selectedFunctionNodeId = computed(() => {
  const functionId = currentSelectedPresetKeyBuildInFunctionId.value;
  // Only null means no function; an id of 0 still gets a node id.
  return functionId === null ? null : createBuiltInFunctionNodeId(functionId);
});

/**
 * Reads `.value`, so a computed that calls it, such as the panel's search results, runs again when
 * the functions change.
 */
export function getNodeText(node: BuiltInTreeNode): string {
  return getBuiltInTreeNodeDisplayText(node, builtInFunctions.value, translateName);
}
