import { type RefObject, useLayoutEffect } from 'react';
import { scrollToMiddle } from '../../ui/scrollList';
import type { AnchorTarget } from './createFunctionsPanel';

/** On each list that scrolls. */
export const scrollContainerAttributes = { 'data-built-in-function-scroll': 'true' };

/** Scrolls a row into the middle of its list when it is the target. */
export function useBuiltInFunctionItemAnchor(
  elementRef: RefObject<HTMLElement | null>,
  nodeId: string,
  anchorTarget: AnchorTarget | null,
  onAnchorHandled: (target: AnchorTarget) => void,
): void {
  useLayoutEffect(() => {
    const row = elementRef.current;
    if (!row || anchorTarget?.nodeId !== nodeId) return;
    const list = row.closest('[data-built-in-function-scroll]');
    if (list) scrollToMiddle(list, row);
    onAnchorHandled(anchorTarget);
  }, [elementRef, nodeId, anchorTarget, onAnchorHandled]);
}
