/*
 * Renders the nodes of one tree level as a scrolling list of rows and separators. The list picks
 * the active row by comparing ids, and each row component ties its button to dragging and to the
 * scroll anchor. The anchor props pass through the list untouched to the rows, which hand a
 * handled target back to the owner.
 */
import { useRef } from 'react';
import { BuildInTreeNodeType, type BuiltInTreeNode } from '../../../../common/preset/builtIn';
import { cn } from '../../../kit/cn';
import { getBuiltInTreeNodeId } from '../tree/treeNodes';
import {
  BuiltInFunctionOptionItem,
  BuiltInFunctionOptionSeparator,
} from './BuiltInFunctionOptionItem';
import type { AnchorTarget } from './createFunctionsPanel';
import { getNodeText } from './panelTree';
import { useBuiltInFunctionDraggable } from './useBuiltInFunctionDraggable';
import {
  scrollContainerAttributes,
  useBuiltInFunctionItemAnchor,
} from './useBuiltInFunctionItemAnchor';

interface AnchorProps {
  anchorTarget: AnchorTarget | null;
  onAnchorHandled: (target: AnchorTarget) => void;
}

export interface BuiltInFunctionListProps extends AnchorProps {
  nodes: readonly BuiltInTreeNode[];
  /**
   * The id of an open category or of a function; null marks no row.
   */
  activeId: string | null;
  onItemClick: (node: BuiltInTreeNode) => void;
  className?: string;
}

export function BuiltInFunctionList({
  nodes,
  activeId,
  onItemClick,
  className,
  ...anchor
}: BuiltInFunctionListProps) {
  return (
    <div
      {...scrollContainerAttributes}
      className={cn(
        'flex h-full flex-col gap-0.5 overflow-y-auto [scrollbar-width:none]',
        className,
      )}
    >
      {nodes.map((node, index) => {
        const id = getBuiltInTreeNodeId(node);
        return node.type === BuildInTreeNodeType.Separator ? (
          // biome-ignore lint/suspicious/noArrayIndexKey: nothing else tells separators apart
          <BuiltInFunctionOptionSeparator key={index} />
        ) : (
          <BuiltInFunctionListItem
            key={id}
            node={node}
            active={id === activeId}
            onClick={() => onItemClick(node)}
            {...anchor}
          />
        );
      })}
    </div>
  );
}

/**
 * A component of its own because the hooks below need one call per row, which the callback of map
 * cannot give them.
 */
function BuiltInFunctionListItem({
  node,
  active,
  onClick,
  anchorTarget,
  onAnchorHandled,
}: AnchorProps & { node: BuiltInTreeNode; active: boolean; onClick: () => void }) {
  const ref = useRef<HTMLButtonElement>(null);
  const text = getNodeText(node);
  const { isFunction, canDrag, guardClick } = useBuiltInFunctionDraggable(ref, node, text);
  useBuiltInFunctionItemAnchor(ref, getBuiltInTreeNodeId(node), anchorTarget, onAnchorHandled);
  // The chevron depends on children being defined, so a category with an empty array still has
  // one. An open category is active too, hence the extra isFunction test for the checkbox.
  return (
    <BuiltInFunctionOptionItem
      ref={ref}
      text={text}
      active={active}
      canDrag={canDrag}
      showChevron={node.children !== undefined}
      showCheckbox={isFunction && active}
      onClick={guardClick(onClick)}
    />
  );
}
