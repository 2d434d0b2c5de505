import type { Rectangle } from '../../common/geometry';
import {
  isColorPickDialogPortalWindowKey,
  keepPortalWindowKeyPrefix,
} from '../../common/portalKeys';
import { desktop } from '../../desktop/current';
import type { Timer } from '../../desktop/desktop';
import { closePortal } from './endPortal';
import { isPortalParentLayoutAnimating } from './portalNotices';
import {
  applyPortalWindowBounds,
  computePortalWindowPosition,
  isPlacedByScreen,
} from './portalPlacement';
import type { PortalWindow } from './portalWindows';
import { raiseColorPickDialogWindow } from './raiseWindows';

/** A window counts as moving until it has stood still for so long. */
const PARENT_MOVE_HOLD_MS = 700;

/** From now on the portal window keeps its place beside the window that opened it. */
export function followParentMoves(portal: PortalWindow): void {
  const { key, window, opener } = portal;
  let holdTimer: Timer;

  const stops = [
    opener.on('willMove', bounds => {
      if (!portal.followsParentMove || window.isDestroyed()) return;
      if (portal.hidesOnParentMove && window.isVisible()) closePortal(portal);
      else moveAlong(bounds);
    }),
    opener.on('move', () => {
      if (!portal.followsParentMove || window.isDestroyed()) return;
      moveAlong();
      const isDialog = isColorPickDialogPortalWindowKey(key);
      if (desktop.os === 'win32' && isDialog && window.isVisible()) {
        raiseColorPickDialogWindow(window);
      }
    }),
    opener.on('resize', () => {
      if (portal.followsParentMove && !window.isDestroyed()) placeAgain();
    }),
  ];
  window.on('closed', () => {
    for (const stop of stops) stop();
    desktop.clock.clearTimeout(holdTimer);
  });

  function moveAlong(parentBounds?: Rectangle): void {
    if (!window.isVisible() && !portal.isHeldVisible) return;
    portal.isHeldVisible = key.startsWith(keepPortalWindowKeyPrefix);
    desktop.clock.clearTimeout(holdTimer);
    holdTimer = desktop.clock.setTimeout(endHold, PARENT_MOVE_HOLD_MS);
    // macOS moves a child window along by itself.
    const movesAlone = desktop.os === 'darwin' && window.getParent() === opener;
    if (!movesAlone || isPortalParentLayoutAnimating(opener)) placeAgain(parentBounds);
  }

  function endHold(): void {
    portal.isHeldVisible = false;
    if (portal.isHidePending) closePortal(portal);
  }

  function placeAgain(parentBounds?: Rectangle): void {
    const { position, size = window.getBounds() } = portal;
    if (!window.isVisible()) {
      if (!portal.isHeldVisible) return;
      window.show();
    }
    // What was placed by the screen stays there, and so does what was never placed.
    if (!position || isPlacedByScreen(position)) return;
    const place = computePortalWindowPosition(window, opener, position, { parentBounds, size });
    if (place) applyPortalWindowBounds(window, { ...place, ...size });
  }
}
