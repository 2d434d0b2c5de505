import { type RefObject, useEffect } from 'react';

/** Stands on the element that the bars of its rows stay inside; its value is the room to leave at the right. */
const BOUNDS = 'data-row-bar-margin';

/** Where there is no room beside a card, the bar of its rows moves over their end. */
export function useBarInSight(barRef: RefObject<HTMLElement | null>): void {
  useEffect(() => {
    const bar = barRef.current;
    const bounds = bar?.closest(`[${BOUNDS}]`);
    const row = bar?.offsetParent;
    if (!bar || !bounds || !row) return;
    const place = () => {
      bar.style.translate = '';
      const { right, width } = bar.getBoundingClientRect();
      const end = bounds.getBoundingClientRect().right - Number(bounds.getAttribute(BOUNDS));
      // Small windows draw the cards smaller.
      const scale = width / bar.offsetWidth;
      if (right > end) bar.style.translate = `${(end - right) / scale}px`;
    };
    row.addEventListener('pointerenter', place);
    row.addEventListener('focusin', place);
    return () => {
      row.removeEventListener('pointerenter', place);
      row.removeEventListener('focusin', place);
    };
  }, [barRef]);
}
