import { type RefObject, useLayoutEffect } from 'react';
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
    if (list) list.scrollTop += getMiddle(row) - getMiddle(list);
    onAnchorHandled(anchorTarget);
  }, [elementRef, nodeId, anchorTarget, onAnchorHandled]);
}

function getMiddle(element: Element): number {
  const { top, height } = element.getBoundingClientRect();
  return top + height / 2;
}
