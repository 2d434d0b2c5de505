import { colorPickWindowIdQueryKey } from '../../../common/picker/windowIdQueryKey';
import type { ColorPickWindowConfig } from '../../../common/picker/windowRecords';
import { desktop } from '../../../desktop/current';
import { applyColorPickIgnoreMouseEvents } from '../../input/clickThrough/clickThrough';
import { attachPortalWindowTracking } from '../../portal/portalTracking';
import { getPortalWindowOpenHandlerResponse } from '../../portal/portalWindowOptions';
import type { ColorPickWindowEntry } from '../../registry/pickers';
import { setupColorPickWindowMouseHoverTracking } from '../hover/trackWindow';
import { stopColorUpdates } from '../page/colorUpdates';
import { ensureWindowAlwaysOnTop } from '../window/bounds';
import { OVERLAY_OPTIONS, raiseToFloatingLevel, showOnEveryMacSpace } from '../window/showInactive';

/**
 * A hidden window that never takes the focus from the painting application below it, stays above it
 * and lets the mouse through until its page asks for it.
 */
export function buildPickerWindow(
  config: ColorPickWindowConfig,
): Pick<ColorPickWindowEntry, 'window' | 'tracker'> {
  const { width, height, isResident } = config;
  const isMac = desktop.os === 'darwin';
  const window = desktop.windows.create({
    ...OVERLAY_OPTIONS,
    width,
    height,
    alwaysOnTop: true,
    skipTaskbar: !isMac,
    panel: isMac,
    enableLargerThanScreen: isMac,
    acceptFirstMouse: isMac,
    backgroundThrottling: false,
  });
  // A window that follows the cursor is not the user's to move.
  window.setMovable(isResident);
  if (isMac) {
    raiseToFloatingLevel(window);
    showOnEveryMacSpace(window);
  }
  if (desktop.os === 'win32') {
    ensureWindowAlwaysOnTop(window);
    window.suppressSystemMenu();
  }
  applyColorPickIgnoreMouseEvents(window, true, true);
  const tracker = setupColorPickWindowMouseHoverTracking(window);
  attachPortalWindowTracking(window);
  window.page.setWindowOpenHandler(getPortalWindowOpenHandlerResponse);
  window.page.on('loadingStarted', () => stopColorUpdates(window.id));
  window.page.on('lost', () => stopColorUpdates(window.id));
  window.page.load({ page: 'picker', query: { [colorPickWindowIdQueryKey]: String(window.id) } });
  return { window, tracker };
}
