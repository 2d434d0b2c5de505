import { isResident } from '../../state/layout/placement';
import { residentHold } from '../../state/window/windowState';
import { pickerWindow } from '../pickerWindow';

/**
 * Chromium moves a window by its parts of the class "app-drag". This tells the main process when the user
 * takes hold of a pinned one, and when it is let go. Returns the function that ends it.
 */
export function reportWindowDrags(): () => void {
  let isMoving = false;

  function begin({ button, target }: MouseEvent): void {
    const area = target instanceof Element && target.closest('.app-drag, .app-no-drag');
    if (button !== 0 || !area || area.matches('.app-no-drag')) return;
    pickerWindow().raiseToFront();
    if (document.querySelector('[data-color-picker-swatch-card-renaming]')) return;
    if (!isResident.peek() || residentHold.peek()) return;
    isMoving = true;
    pickerWindow().startMove();
  }

  function finish(): void {
    if (isMoving) pickerWindow().finishMove();
    isMoving = false;
  }

  addEventListener('mousedown', begin, { capture: true });
  addEventListener('mouseup', finish, { capture: true });
  const stopWillHide = pickerWindow().onWindowWillHide(() => {
    isMoving = false;
  });
  return () => {
    removeEventListener('mousedown', begin, { capture: true });
    removeEventListener('mouseup', finish, { capture: true });
    stopWillHide();
    finish();
  };
}
