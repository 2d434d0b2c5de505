import { setupColorPickDevToolsShortcut } from '../input/devToolsShortcut';
import { setupColorPickDragOutsidePoll } from '../input/dragOutside';
import { setupColorPickInactiveWheel } from '../input/inactiveWheel';
import { setupColorPickMouseFollow } from '../input/mouseFollow';
import { setupColorPickMorvaneMousePass } from '../input/mouseHandBack';
import { setColorPickNumericKeyHandler } from '../input/numericKeys';
import { setupNumericShortcuts } from '../input/numericShortcuts';
import { setupColorPickPenActivityPoll } from '../input/penActivity';
import { setupColorPickPenInput } from '../input/penInput';
import { setColorPickNumberKeyboardVisibilityListener } from '../input/portalNotices';
import { setupColorPickPressureRestore } from '../input/pressureRestore';
import { setupColorPickSpaceIntercept } from '../input/spaceIntercept';
import { setupColorPickSpacePan } from '../input/spacePan';
import { startInputHook } from '../input/startInputHook';
import { setupColorPickUsageRecord } from '../input/usageRecord';
import { setupSwatchFileChannels } from './files/swatchFiles';
import { routeNumericKey, syncColorPickNumericEditHook } from './focus/numericEdit';
import { setupPickerPageChannels } from './pageChannels';
import { watchDisplays } from './places/displayChanges';
import { placeAtCursor } from './places/placement';
import { watchMouseForUserResize } from './resize/userResize';
import { setupMacSpaceDirtyTracking } from './window/showInactive';

/** Switches the window manager on, once for the life of the process. */
export function setupColorPick(): void {
  watchDisplays();
  setupMacSpaceDirtyTracking();
  setupInput();
  setColorPickNumericKeyHandler(routeNumericKey);
  setColorPickNumberKeyboardVisibilityListener(syncColorPickNumericEditHook);
  setupPickerPageChannels();
  setupSwatchFileChannels();
}

/** What listens first, hears first. */
function setupInput(): void {
  setupColorPickPressureRestore();
  setupColorPickPenInput();
  setupColorPickPenActivityPoll();
  setupColorPickDragOutsidePoll();
  setupColorPickMouseFollow(placeAtCursor);
  startInputHook();
  setupColorPickInactiveWheel();
  setupColorPickUsageRecord();
  setupColorPickSpacePan();
  watchMouseForUserResize();
  setupColorPickDevToolsShortcut();
  setupColorPickMorvaneMousePass();
  setupNumericShortcuts();
  setupColorPickSpaceIntercept();
}
