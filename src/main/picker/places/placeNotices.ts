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
import { nextConfigRevision, sendConfigPayload } from '../page/configHandOver';
import { getColorPickWindowEntry } from '../window/lookups';
import { getResidentPosition, pinAt } from '../window/pinnedPlace';
import type { ColorPickWindowEntry } from '../window/registry';
import { captureWorkAnchors } from '../window/workAnchors';
import { syncColorPickLocationsFromPinnedPosition } from './rememberedPlaces';

// The device service keeps the remembered places between runs, so it hears of every new pinned place:
// once for a drag, not once for each of its steps.

const residentMoveDebounceMs = 200;

/** The last position that was scheduled or sent for a window, with its timer while it waits. */
const lastResidentMoveByWindowId = new Map<number, { position: Point; timer?: Timer }>();

/** The same position again does not restart the wait. */
export function scheduleDebouncedResidentMoveNotification(
  windowId: number,
  x: number,
  y: number,
): void {
  const position = roundPoint({ x, y });
  const last = lastResidentMoveByWindowId.get(windowId);
  if (isSamePoint(last?.position, position)) return;
  desktop.clock.clearTimeout(last?.timer);
  const timer = desktop.clock.setTimeout(() => {
    lastResidentMoveByWindowId.set(windowId, { position });
    const entry = getColorPickWindowEntry(windowId);
    if (entry && !entry.residentHold) sendColorPickResidentMoveNotification(entry);
  }, residentMoveDebounceMs);
  lastResidentMoveByWindowId.set(windowId, { position, timer });
}

/** The device service has not heard yet where the window is pinned now. */
export function isResidentMovePending(windowId: number): boolean {
  return lastResidentMoveByWindowId.get(windowId)?.timer !== undefined;
}

/** Drops a notice that still waits; also called when the window goes. */
export function invalidatePendingResidentMoveNotification(windowId: number): void {
  desktop.clock.clearTimeout(lastResidentMoveByWindowId.get(windowId)?.timer);
  lastResidentMoveByWindowId.delete(windowId);
}

/** Pins a resident window where it stands, or at `position`, and tells the device service now. */
export function flushResidentMoveNotification(entry: ColorPickWindowEntry, position?: Point): void {
  const { window, windowId } = entry;
  if (window.isDestroyed() || !entry.config.isResident) return;
  entry.cancelLayoutAnimation?.();
  const bounds = window.getBounds();
  const place = roundPoint(position ?? bounds);
  pinAt(entry, place);
  captureWorkAnchors(entry, { ...bounds, y: place.y });
  invalidatePendingResidentMoveNotification(windowId);
  lastResidentMoveByWindowId.set(windowId, { position: place });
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
  const { deviceId, windowId, windowMode, window, config, tabPlacement } = entry;
  if (window.isDestroyed() || window.page.isDestroyed()) return;
  sendConfigPayload(window, {
    context: { deviceId, windowId, windowMode },
    config,
    tabPlacement,
    revision: nextConfigRevision(entry),
  });
  scheduleDebouncedResidentMoveNotification(windowId, position.x, position.y);
}

/** Pins the window where the user dropped it; the device service will hear of it. */
export function commitDroppedPosition(entry: ColorPickWindowEntry, position: Point): void {
  if (isSamePoint(position, getResidentPosition(entry.config))) return;
  pinAt(entry, position);
  captureWorkAnchors(entry, { ...entry.window.getBounds(), ...position });
  scheduleDebouncedResidentMoveNotification(entry.windowId, position.x, position.y);
}
