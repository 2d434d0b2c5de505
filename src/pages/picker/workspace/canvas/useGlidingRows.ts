import { type RefObject, useLayoutEffect, useRef } from 'react';
import { COMPONENT_DRAG_MS } from './componentDragTimings';

/** While `isOn`, the rows of a list glide to the places that a render gives them, and new ones fade in. */
export function useGlidingRows(list: RefObject<HTMLElement | null>, isOn: boolean): void {
  /** Null for a row that had no place, like that of the dragged component. */
  const lastTops = useRef<ReadonlyMap<Element, number | null>>(null);

  useLayoutEffect(() => {
    const tops = new Map<Element, number | null>();
    for (const row of list.current?.children ?? []) {
      if (!(row instanceof HTMLElement)) continue;
      const top = isOn && row.offsetParent ? row.offsetTop : null;
      tops.set(row, top);
      if (top === null || !lastTops.current) continue;

      const lastTop = lastTops.current.get(row);
      if (lastTop === undefined) {
        row.animate({ opacity: [0, 1] }, { duration: COMPONENT_DRAG_MS });
      } else if (lastTop !== null && lastTop !== top) {
        // From where it is seen now: it may still be on an earlier way, which ends here.
        const start = lastTop - top + readTranslateY(row);
        row.animate({ translate: [`0 ${start}px`, '0 0'] }, { duration: COMPONENT_DRAG_MS });
      }
    }
    lastTops.current = tops;
  });
}

function readTranslateY(element: Element): number {
  return Number.parseFloat(getComputedStyle(element).translate.split(' ')[1] ?? '0');
}
