import {
  BuildInKeyType,
  BuildInTreeNodeType,
  type BuiltInFunctionConfig,
  type BuiltInTreeNode,
} from '../../../../common/preset/builtIn';
import type { BuiltInKeyType } from '../../presets/keyConfigReads';

export type BuiltInFunctions = Readonly<Record<number, BuiltInFunctionConfig>>;

export function createBuiltInFunctionNodeId(functionId: number): string {
  return `builtin-${functionId}`;
}

/** Names the node in lists and paths. */
export function getBuiltInTreeNodeId(node: BuiltInTreeNode): string {
  return isFunctionNode(node)
    ? createBuiltInFunctionNodeId(node.id)
    : `category-${node.key || node.name || 'unnamed'}`;
}

/** Only functions have one; a function without it can be neither shown nor chosen. */
export function getBuiltInFunctionConfigByTreeNode(
  functions: BuiltInFunctions,
  node: BuiltInTreeNode,
): BuiltInFunctionConfig | undefined {
  return isFunctionNode(node) ? functions[node.id] : undefined;
}

export function getBuiltInFunctionConfigKeyType({
  keyType,
}: BuiltInFunctionConfig): BuiltInKeyType {
  return keyType === BuildInKeyType.Rot ? 'rot' : 'key';
}

/** Null stands for keys of any type. */
export function suitsKeyType(config: BuiltInFunctionConfig, keyType: BuiltInKeyType | null) {
  return keyType === null || getBuiltInFunctionConfigKeyType(config) === keyType;
}

function isFunctionNode(node: BuiltInTreeNode): node is BuiltInTreeNode & { id: number } {
  return node.type === BuildInTreeNodeType.Function && typeof node.id === 'number';
}
