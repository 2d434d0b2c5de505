import { perDesktop } from '../../../desktop/current';
import { colorPickWindows } from '../../registry/pickers';
import { sendToPage } from '../../shell/bridge';
import { safeInputHookOn } from '../native/safeInputHookOn';

const pan = perDesktop(() => ({ isActive: false }));

export function setupColorPickSpacePan(): void {
  safeInputHookOn('keyDown', ({ code, modifiers }) => {
    const isAlone = !Object.values(modifiers).includes(true);
    if (code === 'Space') setColorPickSpacePanActive(isAlone);
  });
  safeInputHookOn('keyUp', ({ code }) => {
    if (code === 'Space') setColorPickSpacePanActive(false);
  });
}

/** The user holds Space to move the workspace under the pointer. */
export function isColorPickSpacePanActive(): boolean {
  return pan.isActive;
}

export function setColorPickSpacePanActive(active: boolean): void {
  if (active === pan.isActive) return;
  pan.isActive = active;
  for (const { window } of colorPickWindows.values()) {
    sendToPage(window.page, 'ColorPickSpacePanChanged', active);
  }
}
