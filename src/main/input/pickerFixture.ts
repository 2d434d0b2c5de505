import type { Rectangle } from '../../common/geometry';
import { normalizeColorPickConfig } from '../../common/picker/windowConfig';
import type { RecordingDesktop } from '../../desktop/recording/createRecordingDesktop';
import type { RecordedWindow } from '../../desktop/recording/recordedWindow';
import { attachPortalWindowTracking } from '../portal/portalTracking';
import { getPortalWindowOpenHandlerResponse } from '../portal/portalWindowOptions';
import { type ColorPickWindowEntry, registerPicker, type WindowTracker } from '../registry/pickers';

const idleTracker: WindowTracker = {
  cancelMoving() {},
  dragBegun() {},
  finishMoving() {},
  expectSnap() {},
  markMoving() {},
  setPointerHoverReported() {},
  refreshHover() {},
  announceLeave() {},
  forceMouseOut() {},
};

/** For tests: a visible picker window in the registry, as far as input cares about it. */
export function addTestPicker(
  system: RecordingDesktop,
  bounds: Rectangle,
): ColorPickWindowEntry & { window: RecordedWindow } {
  const window = system.windows.create({ ...bounds, focusable: false });
  window.page.setWindowOpenHandler(getPortalWindowOpenHandlerResponse);
  attachPortalWindowTracking(window);
  const config = normalizeColorPickConfig();
  const entry = registerPicker({ window, tracker: idleTracker, deviceId: 'knob', config });
  return Object.assign(entry, { window });
}

/** The picker's page opens a portal window under that key and it stands there, visible. */
export async function openTestPortal(
  system: RecordingDesktop,
  opener: RecordedWindow,
  key: string,
  bounds: Rectangle,
): Promise<RecordedWindow> {
  const portal = opener.page.openWindow(`portal-window-${key}`, { page: 'portal' });
  if (!portal) throw new Error(`The portal window ${key} was refused`);
  portal.setBounds(bounds);
  portal.showInactive();
  await system.clock.advance(50);
  return portal;
}
