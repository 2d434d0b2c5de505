import { type RefObject, useLayoutEffect, useRef } from 'react';
import { COMPONENT_DRAG_MS } from './componentDragTimings';

/** The rows of a list glide to the places that a render gives them, as long as `isOn`. */
export function useGlidingRows(list: RefObject<HTMLElement | null>, isOn: boolean): void {
  const lastTops = useRef(new Map<Element, number>());

  useLayoutEffect(() => {
    const tops = new Map<Element, number>();
    for (const row of isOn && list.current ? list.current.children : []) {
      // A hidden row has no place.
      if (!(row instanceof HTMLElement) || !row.offsetParent) continue;
      tops.set(row, row.offsetTop);
      const way = (lastTops.current.get(row) ?? row.offsetTop) - row.offsetTop;
      if (way === 0) continue;
      // Added to the rest of an earlier way, when the row is still on it.
      row.animate(
        { translate: [`0 ${way}px`, '0 0'] },
        { duration: COMPONENT_DRAG_MS, composite: 'add' },
      );
    }
    lastTops.current = tops;
  });
}
