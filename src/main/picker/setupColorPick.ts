import { desktop } from '../../desktop/current';
import { safeInputHookOn } from '../input/inputHook';
import { setColorPickNumericKeyHandler } from '../input/numericKeys';
import { setColorPickNumberKeyboardVisibilityListener } from '../input/portalNotices';
import { startInputHook } from '../input/startInputHook';
import { watchColorPickDisplays } from './displayChanges';
import { routeColorPickNumericKey, syncColorPickNumericEditHook } from './numericEdit';
import { setupPickerPageChannels } from './pageChannels';
import { setupColorPickMacSpaceDirtyTracking } from './showInactive';
import { setupSwatchFileChannels } from './swatchFiles';
import { followMouseInColorPickUserResize, releaseMouseInColorPickUserResize } from './userResize';

const PRIMARY_BUTTON = 1;

/** Switches the window manager on, once for the life of the process. */
export function setupColorPick(): void {
  watchColorPickDisplays();
  setupColorPickMacSpaceDirtyTracking();
  startInputHook();
  safeInputHookOn('mouseMove', input => {
    followMouseInColorPickUserResize(desktop.displays.physicalToLogical(input).y);
  });
  safeInputHookOn('mouseRelease', ({ button }) => {
    if (button === PRIMARY_BUTTON) releaseMouseInColorPickUserResize();
  });
  setColorPickNumericKeyHandler(routeColorPickNumericKey);
  setColorPickNumberKeyboardVisibilityListener(syncColorPickNumericEditHook);
  setupPickerPageChannels();
  setupSwatchFileChannels();
}
