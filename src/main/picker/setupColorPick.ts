import { desktop } from '../../desktop/current';
import { safeInputHookOn } from '../input/inputHook';
import { setColorPickNumericKeyHandler } from '../input/numericKeys';
import { setColorPickNumberKeyboardVisibilityListener } from '../input/portalNotices';
import { startInputHook } from '../input/startInputHook';
import { setupSwatchFileChannels } from './files/swatchFiles';
import { routeColorPickNumericKey, syncColorPickNumericEditHook } from './focus/numericEdit';
import { setupPickerPageChannels } from './pageChannels';
import { watchColorPickDisplays } from './places/displayChanges';
import {
  followMouseInColorPickUserResize,
  releaseMouseInColorPickUserResize,
} from './resize/userResize';
import { setupColorPickMacSpaceDirtyTracking } from './window/showInactive';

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
