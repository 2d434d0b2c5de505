import type { DesktopWindow } from '../../../desktop/desktop';
import { moveColorPickSolidClientRects } from '../../input/pointer/solidClientRects';

/**
 * Changes the bounds of a window whose panel is still seen at its old place. Until the page reports anew,
 * the pointer would seem to have left it.
 */
export function changeAroundPanel(window: DesktopWindow, change: () => void): void {
  const { y } = window.getBounds();
  change();
  if (!window.isDestroyed()) moveColorPickSolidClientRects(window.id, y - window.getBounds().y);
}
