/*
 * Lets a pointer drag scroll the workspace. A press that passes the checks stores its pointer and
 * starting position, moves of that pointer set the scroll position from them, and its release or
 * cancel clears them. The returned function removes the listeners and must run when the scroller
 * is given up.
 */
import {
  isColorPickerBlankAreaTarget,
  NO_COMPONENT_DRAG_SELECTOR,
} from '../../pointer/pickerElements';
import type { Home } from '../createHome';
import { setSpacePanDragging, spacePanActive } from '../input/spacePanState';
import { resetColorPickerWorkspaceScrollTarget } from './workspaceScroll';

/** Scrolls a workspace that is dragged by its blank parts, or by any while Space is held. */
export function followWorkspaceDragScroll(home: Home): () => void {
  const { scroller } = home.elements;
  if (!scroller) return () => {};
  let drag: { pointerId: number; startClientY: number; startScrollTop: number } | null = null;
  const stopAnimation = () =>
    resetColorPickerWorkspaceScrollTarget(home.workspace.scrollTarget, window);

  const begin = (event: PointerEvent) => {
    const { target, pointerId, clientY } = event;
    if (event.button !== 0 || !home.layout.workspaceScrolls.peek()) return;
    if (target instanceof Element && target.closest(NO_COMPONENT_DRAG_SELECTOR)) return;
    if (!spacePanActive.peek() && !isColorPickerBlankAreaTarget(target)) return;
    stopAnimation();
    event.preventDefault();
    event.stopPropagation();
    drag = { pointerId, startClientY: clientY, startScrollTop: scroller.scrollTop };
    setSpacePanDragging(true);
    // With the pointer captured, moves and the release still arrive here after it has left the
    // scroller.
    scroller.setPointerCapture(pointerId);
  };
  const move = ({ pointerId, clientY }: PointerEvent) => {
    if (drag?.pointerId !== pointerId) return;
    // Counted from the start, so errors do not add up: pressed at 300 with scroll 100, a move to
    // 260 gives 140.
    scroller.scrollTop = drag.startScrollTop - (clientY - drag.startClientY);
  };
  const end = ({ pointerId }: PointerEvent) => {
    if (drag?.pointerId !== pointerId) return;
    drag = null;
    setSpacePanDragging(false);
  };

  const listeners = new AbortController();
  const { signal } = listeners;
  // In the capture phase this runs before the handlers of the elements inside, and a press taken
  // as a drag does not reach them.
  scroller.addEventListener('pointerdown', begin, { capture: true, signal });
  scroller.addEventListener('pointermove', move, { signal });
  scroller.addEventListener('pointerup', end, { signal });
  scroller.addEventListener('pointercancel', end, { signal });
  scroller.addEventListener('wheel', stopAnimation, { capture: true, passive: true, signal });
  return () => {
    listeners.abort();
    stopAnimation();
    // Needed for a drag still under way, whose release is no longer heard.
    setSpacePanDragging(false);
  };
}
