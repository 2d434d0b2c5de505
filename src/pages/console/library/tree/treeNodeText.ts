import type { BuiltInTreeNode } from '../../../../common/preset/builtIn';
import { type BuiltInFunctions, getBuiltInFunctionConfigByTreeNode } from './treeNodes';

/** `translate` returns an id that it does not know as it is. */
export function getBuiltInTreeNodeDisplayText(
  node: BuiltInTreeNode,
  functions: BuiltInFunctions,
  translate: (textId: string) => string,
): string {
  const config = getBuiltInFunctionConfigByTreeNode(functions, node);
  const textId = config?.textId || node.textId;
  if (!textId) return config?.textValue || config?.text || node.textValue || node.text || '';
  const text = translate(textId);
  // "idBrush" speaks for itself, "id1703" does not.
  return text === textId ? textId.replace(/^id(?=\D)/, '') : text;
}
