/*
 * Works as a toggle: choosing the function that the selected key already holds clears it, choosing
 * another replaces it, and without a selected key only a hint appears. Signals are read with
 * `peek()`, so a caller that tracks signals does not come to depend on them.
 */
import { toast } from 'sonner';
import type { BuiltInTreeNode } from '../../../../common/preset/builtIn';
import { t } from '../../../kit/translations';
import {
  clearPresetKeyConfigBuiltInFunction,
  setPresetKeyConfigBuiltInFunction,
} from '../../presets/editKeyConfig';
import { selectedPresetKeyId } from '../../presets/selectedKey';
import { getBuiltInFunctionConfigByTreeNode, getBuiltInTreeNodeId } from '../tree/treeNodes';
import { builtInFunctions, hasSelectedKey, selectedFunctionNodeId } from './panelTree';

/** Gives the function to the selected key, or takes it off again. */
export function assignFunction(node: BuiltInTreeNode): void {
  const config = getBuiltInFunctionConfigByTreeNode(builtInFunctions.peek(), node);
  // A node without a config ends here, before the hint, so it changes nothing and shows nothing.
  if (!config) return;
  const keyId = selectedPresetKeyId.peek();
  if (!hasSelectedKey.peek()) {
    // The fixed id makes repeated clicks renew one toast instead of stacking several.
    toast(t('BuiltIn.dragToAssignToast'), { id: 'built-in-drag-to-assign', duration: 3000 });
  } else if (getBuiltInTreeNodeId(node) === selectedFunctionNodeId.peek()) {
    clearPresetKeyConfigBuiltInFunction(keyId);
  } else {
    setPresetKeyConfigBuiltInFunction(keyId, config.id);
  }
}
