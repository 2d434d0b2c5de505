import { desktop } from '../../desktop/current';
import { safeInputHookOn } from '../input/inputHook';
import { setColorPickNumericKeyHandler } from '../input/numericKeys';
import { setColorPickNumberKeyboardVisibilityListener } from '../input/portalNotices';
import { startInputHook } from '../input/startInputHook';
import { setupSwatchFileChannels } from './files/swatchFiles';
import { routeNumericKey, syncColorPickNumericEditHook } from './focus/numericEdit';
import { setupPickerPageChannels } from './pageChannels';
import { watchDisplays } from './places/displayChanges';
import { followMouseInUserResize, releaseMouseInUserResize } from './resize/userResize';
import { setupMacSpaceDirtyTracking } from './window/showInactive';

const PRIMARY_BUTTON = 1;

/** Switches the window manager on, once for the life of the process. */
export function setupColorPick(): void {
  watchDisplays();
  setupMacSpaceDirtyTracking();
  startInputHook();
  safeInputHookOn('mouseMove', input => {
    followMouseInUserResize(desktop.displays.physicalToLogical(input).y);
  });
  safeInputHookOn('mouseRelease', ({ button }) => {
    if (button === PRIMARY_BUTTON) releaseMouseInUserResize();
  });
  setColorPickNumericKeyHandler(routeNumericKey);
  setColorPickNumberKeyboardVisibilityListener(syncColorPickNumericEditHook);
  setupPickerPageChannels();
  setupSwatchFileChannels();
}
