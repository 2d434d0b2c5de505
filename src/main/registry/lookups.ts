import type { Rectangle, Size } from '../../common/geometry';
import { getColorPickGuidePortalWindowKey } from '../../common/portalKeys';
import { desktop } from '../../desktop/current';
import type { DesktopPage, DesktopWindow } from '../../desktop/desktop';
import { getPortalWindowByKey } from '../portal/portalWindows';
import { type ColorPickWindowEntry, colorPickWindows } from './pickers';

/** The window stays at its pinned place. */
export function isResidentActive(entry: ColorPickWindowEntry): boolean {
  return entry.config.isResident === true && !entry.pin.isHeld;
}

/** The window is moved or grown while its layout is being edited. */
export function isTemporaryColorPickEditing(entry: ColorPickWindowEntry): boolean {
  return entry.windowMode === 'temporary' && entry.layout.editExpansion !== undefined;
}

export function getRuntimeSize({ layout, config }: ColorPickWindowEntry): Size {
  const { width, height } = layout.size ?? config;
  return { width, height };
}

/** Also while the window is still closing: nobody may count on it any more. */
export function isGone(window: DesktopWindow): boolean {
  return window.isDestroyed() || window.isClosing();
}

/** Nothing for a window that is gone, although its entry stays until it reports that it has closed. */
export function getColorPickWindowEntry(windowId: number): ColorPickWindowEntry | undefined {
  const entry = colorPickWindows.get(windowId);
  return entry && !isGone(entry.window) ? entry : undefined;
}

/** Of a window that waits for the picker that will take it over (`life/waitingPicker`). */
export const NO_DEVICE = '';

/** What the device service means by the number of a window: one that it has created and not closed. */
export function getCreatedPicker(windowId: number): ColorPickWindowEntry | undefined {
  const entry = getColorPickWindowEntry(windowId);
  return entry?.deviceId === NO_DEVICE ? undefined : entry;
}

/** Pinned windows and those that are being edited are the user's to move; others follow the cursor. */
export function isMovedByUser(entry: ColorPickWindowEntry): boolean {
  return isResidentActive(entry) || isTemporaryColorPickEditing(entry);
}

export function syncMovable(entry: ColorPickWindowEntry): void {
  // A running drag goes on to its end.
  if (!entry.drag.isActive) entry.window.setMovable(isMovedByUser(entry));
}

export function getEntryForPage(page: DesktopPage): ColorPickWindowEntry | undefined {
  const entry = findEntry(({ window }) => window.page.id === page.id);
  return entry && getColorPickWindowEntry(entry.windowId);
}

/** The picker's own page or its guide, which reports for its picker. */
export function getEntryForPageOrGuide(page: DesktopPage): ColorPickWindowEntry | undefined {
  const entry = getEntryForPage(page);
  if (entry) return entry;
  const window = desktop.windows.ofPage(page);
  if (!window || window.isDestroyed()) return undefined;
  return findEntry(
    ({ windowId }) => getPortalWindowByKey(getColorPickGuidePortalWindowKey(windowId)) === window,
  );
}

function findEntry(
  matches: (entry: ColorPickWindowEntry) => boolean,
): ColorPickWindowEntry | undefined {
  return [...colorPickWindows.values()].find(entry => !isGone(entry.window) && matches(entry));
}

export function getWindowBounds(windowId: number): Rectangle | undefined {
  return getColorPickWindowEntry(windowId)?.window.getBounds();
}
