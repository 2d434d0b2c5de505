import { setupColorPickPenActivityPoll } from '../input/clickThrough/penActivity';
import { setupColorPickDevToolsShortcut } from '../input/keys/devToolsShortcut';
import { setColorPickNumericKeyHandler } from '../input/keys/numericKeys';
import { setupNumericShortcuts } from '../input/keys/numericShortcuts';
import { setupColorPickSpaceIntercept } from '../input/keys/spaceIntercept';
import { setupColorPickSpacePan } from '../input/keys/spacePan';
import { setupColorPickInactiveWheel } from '../input/mouse/inactiveWheel';
import { setupColorPickMouseFollow } from '../input/mouse/mouseFollow';
import { setupColorPickMorvaneMousePass } from '../input/mouse/mouseHandBack';
import { setupColorPickPressureRestore } from '../input/mouse/pressureRestore';
import { shareLastPress } from '../input/mouse/shareLastPress';
import { startInputHook } from '../input/mouse/startInputHook';
import { setupColorPickPenInput } from '../input/pen/penInput';
import { setupColorPickUsageRecord } from '../input/usage/usageRecord';
import { setColorPickNumberKeyboardVisibilityListener } from '../portal/portalNotices';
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
  setupColorPickMouseFollow(placeAtCursor);
  startInputHook();
  shareLastPress();
  setupColorPickInactiveWheel();
  setupColorPickUsageRecord();
  setupColorPickSpacePan();
  watchMouseForUserResize();
  setupColorPickDevToolsShortcut();
  setupColorPickMorvaneMousePass();
  setupNumericShortcuts();
  setupColorPickSpaceIntercept();
}
