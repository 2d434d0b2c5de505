import { dequal } from 'dequal';
import { useLayoutEffect, useState } from 'react';
import { COLOR_PICKER_TOOLTIP_BUBBLE_GEOMETRY } from '../../state/looks/tooltipBubble';

interface BubbleLayout {
  width: number;
  /** From the bubble's left edge to that of its tail. */
  tailLeft: number;
  side: 'top' | 'bottom';
}

/** Keeps the tail under the middle of the trigger while the bubble shows. */
export function useBubbleLayout(
  trigger: HTMLElement,
  content: HTMLElement | null,
): BubbleLayout | null {
  const [layout, setLayout] = useState<BubbleLayout | null>(null);

  useLayoutEffect(() => {
    const view = trigger.ownerDocument.defaultView;
    if (!content || !view) return;
    const measure = () => {
      const next = measureBubble(trigger, content);
      if (next) setLayout(last => (dequal(last, next) ? last : next));
    };
    measure();
    // The bubble has its place, and its side, only after it was laid out once.
    const frame = view.requestAnimationFrame(measure);
    const observer = new ResizeObserver(measure);
    observer.observe(content);
    view.addEventListener('resize', measure);
    view.addEventListener('scroll', measure, true);
    return () => {
      view.cancelAnimationFrame(frame);
      observer.disconnect();
      view.removeEventListener('resize', measure);
      view.removeEventListener('scroll', measure, true);
    };
  }, [trigger, content]);

  return layout;
}

function measureBubble(trigger: HTMLElement, content: HTMLElement): BubbleLayout | null {
  const wrapper = content.parentElement;
  if (!wrapper) return null;
  const anchor = trigger.getBoundingClientRect();
  const anchorX = anchor.left + anchor.width / 2 - wrapper.getBoundingClientRect().left;
  return {
    width: content.offsetWidth,
    tailLeft: anchorX - COLOR_PICKER_TOOLTIP_BUBBLE_GEOMETRY.tailWidth / 2,
    side: content.dataset.side === 'bottom' ? 'bottom' : 'top',
  };
}
