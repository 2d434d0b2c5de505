import { BuildInTreeNodeType, type BuiltInTreeNode } from '../../../../common/preset/builtIn';
import type { BuiltInKeyType } from '../../presets/keyConfigReads';
import {
  type BuiltInFunctions,
  getBuiltInFunctionConfigByTreeNode,
  getBuiltInTreeNodeId,
  suitsKeyType,
} from './treeNodes';

type Nodes = readonly BuiltInTreeNode[];

/** The part of the tree that suits a key, and where everything in it stands. */
export interface BuiltInPanelTreeContext {
  visibleTree: Nodes;
  /** From the top level down to the node itself. */
  nodeIdToPathMap: ReadonlyMap<string, Nodes>;
  nodeIdToVisibleChildrenMap: ReadonlyMap<string, Nodes>;
}

const NO_NODES: Nodes = [];

/** Leaves out functions for other keys, and the categories that hold nothing else. */
export function createBuiltInPanelTreeContext(
  tree: Nodes,
  functions: BuiltInFunctions,
  keyType: BuiltInKeyType | null,
): BuiltInPanelTreeContext {
  const nodeIdToPathMap = new Map<string, Nodes>();
  const nodeIdToVisibleChildrenMap = new Map<string, Nodes>();

  const isVisible = (node: BuiltInTreeNode, parents: Nodes): boolean => {
    if (node.type === BuildInTreeNodeType.Separator) return true;
    const id = getBuiltInTreeNodeId(node);
    const path = [...parents, node];
    if (node.type === BuildInTreeNodeType.Category) {
      const children = listVisible(node.children ?? NO_NODES, path);
      if (children.length === 0) return false;
      nodeIdToVisibleChildrenMap.set(id, children);
    } else {
      const config = getBuiltInFunctionConfigByTreeNode(functions, node);
      if (!config || !suitsKeyType(config, keyType)) return false;
    }
    nodeIdToPathMap.set(id, path);
    return true;
  };
  const listVisible = (nodes: Nodes, parents: Nodes) =>
    normalizeBuiltInTreeSeparators(nodes.filter(node => isVisible(node, parents)));

  return { visibleTree: listVisible(tree, NO_NODES), nodeIdToPathMap, nodeIdToVisibleChildrenMap };
}

/** Separators stand between other nodes, one at a time; of a run the last stays. */
export function normalizeBuiltInTreeSeparators(nodes: Nodes): Nodes {
  const normalized: BuiltInTreeNode[] = [];
  let separator: BuiltInTreeNode | undefined;
  for (const node of nodes) {
    if (node.type === BuildInTreeNodeType.Separator) {
      separator = node;
      continue;
    }
    if (separator && normalized.length > 0) normalized.push(separator);
    separator = undefined;
    normalized.push(node);
  }
  return normalized;
}

export function getBuiltInPanelVisibleChildren(
  { nodeIdToVisibleChildrenMap }: BuiltInPanelTreeContext,
  nodeId: string | undefined,
): Nodes {
  return (nodeId && nodeIdToVisibleChildrenMap.get(nodeId)) || NO_NODES;
}

/** The categories to open for a node to be seen, outermost first. */
export function getBuiltInPanelExpandedPath(
  context: BuiltInPanelTreeContext,
  nodeId: string | null,
): readonly string[] {
  const path = (nodeId && context.nodeIdToPathMap.get(nodeId)) || NO_NODES;
  return path
    .map(getBuiltInTreeNodeId)
    .filter(id => getBuiltInPanelVisibleChildren(context, id).length > 0);
}
