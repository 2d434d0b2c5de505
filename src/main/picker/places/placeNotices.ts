import { isSamePoint, type Point, roundPoint } from '../../../common/geometry';
import {
  colorPickResidentMoveType,
  colorPickTempWindowResidentElectronType,
  WebSocketNotificationMethod,
} from '../../../common/protocol/deviceServiceTexts';
import type { ColorPickTempWindowResidentElectronData } from '../../../common/protocol/pickerMessages';
import { desktop } from '../../../desktop/current';
import type { Timer } from '../../../desktop/desktop';
import { sendWebSocketServerNotification } from '../../hub/sendToDevice';
import type { ColorPickWindowEntry } from '../../registry/pickers';
import { describeConfig, nextConfigRevision, sendConfigPayload } from '../page/configHandOver';
import { getResidentPosition, pinAt } from '../window/pinnedPlace';
import { captureWorkAnchors } from '../window/workAnchors';
import { syncColorPickLocationsFromPinnedPosition } from './rememberedPlaces';

// The device service keeps the remembered places between runs, so it hears of every new pinned place:
// once for a drag, not once for each of its steps.

const residentMoveDebounceMs = 200;

/** The last position that was scheduled or sent for a window, with its timer while it waits. */
const lastResidentMoves = new WeakMap<ColorPickWindowEntry, { position: Point; timer?: Timer }>();

/** The same position again does not restart the wait. */
export function scheduleDebouncedResidentMoveNotification(
  entry: ColorPickWindowEntry,
  place: Point,
): void {
  const position = roundPoint(place);
  // At once, since displays may change before the notice is sent.
  syncColorPickLocationsFromPinnedPosition(entry);
  const last = lastResidentMoves.get(entry);
  if (isSamePoint(last?.position, position)) return;
  desktop.clock.clearTimeout(last?.timer);
  const timer = desktop.clock.setTimeout(() => {
    lastResidentMoves.set(entry, { position });
    if (!entry.pin.isHeld) sendColorPickResidentMoveNotification(entry);
  }, residentMoveDebounceMs);
  lastResidentMoves.set(entry, { position, timer });
}

/** The device service has not heard yet where the window is pinned now. */
export function isResidentMovePending(entry: ColorPickWindowEntry): boolean {
  return lastResidentMoves.get(entry)?.timer !== undefined;
}

/** Drops a notice that still waits. */
export function invalidatePendingResidentMoveNotification(entry: ColorPickWindowEntry): void {
  desktop.clock.clearTimeout(lastResidentMoves.get(entry)?.timer);
  lastResidentMoves.delete(entry);
}

/** Pins a resident window where it stands, or at `position`, and tells the device service now. */
export function flushResidentMoveNotification(entry: ColorPickWindowEntry, position?: Point): void {
  const { window } = entry;
  if (window.isDestroyed() || !entry.config.isResident) return;
  entry.cancelLayoutAnimation?.();
  const bounds = window.getBounds();
  const place = roundPoint(position ?? bounds);
  pinAt(entry, place);
  captureWorkAnchors(entry, { ...bounds, y: place.y });
  invalidatePendingResidentMoveNotification(entry);
  lastResidentMoves.set(entry, { position: place });
  sendColorPickResidentMoveNotification(entry);
}

function sendColorPickResidentMoveNotification(entry: ColorPickWindowEntry): void {
  sendNotice(entry, colorPickResidentMoveType);
}

/** A window that followed the cursor is pinned now. */
export function sendColorPickTempWindowResidentNotification(
  entry: ColorPickWindowEntry,
  status: ColorPickTempWindowResidentElectronData['status'],
): void {
  sendNotice(entry, colorPickTempWindowResidentElectronType, { status });
}

function sendNotice(entry: ColorPickWindowEntry, type: string, data?: object): void {
  const { deviceId, windowId, window } = entry;
  if (window.isDestroyed() || window.page.isDestroyed()) return;
  const locations = syncColorPickLocationsFromPinnedPosition(entry);
  sendWebSocketServerNotification(
    deviceId,
    WebSocketNotificationMethod.WindowElectronNotification,
    {
      deviceId,
      windowId,
      type,
      data: { ...data, locations },
    },
  );
}

/** After the system itself has moved a pinned window: its page and the device service hear of it. */
export function notifyResidentPositionChange(entry: ColorPickWindowEntry, position: Point): void {
  const { window } = entry;
  if (window.isDestroyed() || window.page.isDestroyed()) return;
  nextConfigRevision(entry);
  sendConfigPayload(window, describeConfig(entry));
  scheduleDebouncedResidentMoveNotification(entry, position);
}

/** Pins the window where the user dropped it; the device service will hear of it. */
export function commitDroppedPosition(entry: ColorPickWindowEntry, position: Point): void {
  if (isSamePoint(position, getResidentPosition(entry.config))) return;
  pinAt(entry, position);
  captureWorkAnchors(entry, { ...entry.window.getBounds(), ...position });
  scheduleDebouncedResidentMoveNotification(entry, position);
}
