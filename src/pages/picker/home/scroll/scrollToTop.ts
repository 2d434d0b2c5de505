import type { Home } from '../createHome';
import { resetColorPickerWorkspaceScrollTarget } from './workspaceScroll';

/** At once, also while the controller scrolls. */
export function scrollToTop({ elements, workspace }: Home): void {
  resetColorPickerWorkspaceScrollTarget(workspace.scrollTarget, window);
  if (elements.scroller) elements.scroller.scrollTop = 0;
}
