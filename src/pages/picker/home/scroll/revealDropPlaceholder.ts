/*
 * Brings the drop placeholder into view inside the scroller. The new position is computed from
 * screen coordinates and the height stored on the placeholder, apart from the DOM; it is applied
 * only if it differs by at least a pixel.
 */
import type { Home } from '../createHome';
import { resetColorPickerWorkspaceScrollTarget } from './workspaceScroll';

/** Scrolls as little as brings the placeholder into view at the height that it is growing to. */
export function getColorPickerScrollTopToRevealPlaceholder({
  currentScrollTop,
  viewportTop,
  viewportBottom,
  placeholderTop,
  placeholderBottom,
  targetPlaceholderHeight,
}: {
  currentScrollTop: number;
  viewportTop: number;
  viewportBottom: number;
  placeholderTop: number;
  placeholderBottom: number;
  targetPlaceholderHeight: number;
}): number {
  // Uses the larger of present and target bottom, so a placeholder that has only begun to grow
  // counts in full.
  const finalBottom = Math.max(placeholderBottom, placeholderTop + targetPlaceholderHeight);
  // The bottom goes first: at scroll 100, a final bottom of 520 in a viewport ending at 500 gives
  // 120.
  if (finalBottom > viewportBottom) return currentScrollTop + finalBottom - viewportBottom;
  if (placeholderTop >= viewportTop) return currentScrollTop;
  return Math.max(0, currentScrollTop + placeholderTop - viewportTop);
}

export function findDropPlaceholder({ elements }: Home): HTMLElement | null {
  return elements.workspace?.querySelector('[data-color-picker-drop-placeholder-height]') ?? null;
}

export function revealDropPlaceholder(home: Home): void {
  const { scroller } = home.elements;
  const placeholder = findDropPlaceholder(home);
  if (!scroller || !placeholder) return;
  const viewport = scroller.getBoundingClientRect();
  const { top, bottom } = placeholder.getBoundingClientRect();
  const scrollTop = getColorPickerScrollTopToRevealPlaceholder({
    currentScrollTop: scroller.scrollTop,
    viewportTop: viewport.top,
    viewportBottom: viewport.bottom,
    placeholderTop: top,
    placeholderBottom: bottom,
    targetPlaceholderHeight: Number(placeholder.dataset.colorPickerDropPlaceholderHeight) || 0,
  });
  if (Math.abs(scrollTop - scroller.scrollTop) < 1) return;
  // The scroll target is reset before the position is set, as in `scrollToTop`.
  resetColorPickerWorkspaceScrollTarget(home.workspace.scrollTarget, window);
  scroller.scrollTop = scrollTop;
}
