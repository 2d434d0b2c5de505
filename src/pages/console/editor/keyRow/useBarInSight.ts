import { type RefObject, useEffect } from 'react';

/** Stands on the element that the bars of its rows stay inside; its value is the room to leave at the right. */
const BOUNDS = 'data-row-bar-margin';

/**
 * Where there is no room beside a card, the bar of its rows moves over their end. It is short there, since presses
 * on the row choose its key; the row's menu has the rest.
 */
export function useBarInSight(barRef: RefObject<HTMLElement | null>): void {
  useEffect(() => {
    const row = barRef.current?.offsetParent;
    if (!row) return;
    const place = () => barRef.current && placeBar(barRef.current);
    row.addEventListener('pointerenter', place);
    row.addEventListener('focusin', place);
    return () => {
      row.removeEventListener('pointerenter', place);
      row.removeEventListener('focusin', place);
    };
  }, [barRef]);
}

function placeBar(bar: HTMLElement): void {
  const bounds = bar.closest(`[${BOUNDS}]`);
  if (!bounds) return;
  const end = bounds.getBoundingClientRect().right - Number(bounds.getAttribute(BOUNDS));
  bar.style.translate = '';
  delete bar.dataset.short;
  if (bar.getBoundingClientRect().right > end) bar.dataset.short = '';
  const { right, width } = bar.getBoundingClientRect();
  // Small windows draw the cards smaller.
  const scale = width / bar.offsetWidth;
  if (right > end) bar.style.translate = `${(end - right) / scale}px`;
}

/** Whether the bar of its row lies over the end of a text. */
export function isUnderBar(text: Element): boolean {
  const row = text.closest('[data-preset-key-config-row]');
  const bar = row?.querySelector<HTMLElement>('[data-compact-action-bar]');
  if (!bar) return false;
  // The text may hear of the pointer before the row does.
  placeBar(bar);
  const letters = document.createRange();
  letters.selectNodeContents(text);
  return bar.getBoundingClientRect().left < letters.getBoundingClientRect().right;
}
