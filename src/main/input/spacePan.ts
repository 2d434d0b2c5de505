import { colorPickWindows } from '../picker/window/registry';
import { sendToPage } from '../shell/bridge';

let spacePanActive = false;

/** The user holds Space to move the workspace under the pointer. */
export function isColorPickSpacePanActive(): boolean {
  return spacePanActive;
}

export function setColorPickSpacePanActive(active: boolean): void {
  if (active === spacePanActive) return;
  spacePanActive = active;
  for (const { window } of colorPickWindows.values()) {
    sendToPage(window.page, 'ColorPickSpacePanChanged', active);
  }
}
