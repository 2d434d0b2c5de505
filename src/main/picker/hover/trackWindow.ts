import { desktop } from '../../../desktop/current';
import type { DesktopWindow, Timer, Unsubscribe } from '../../../desktop/desktop';
import { isShown } from '../../../desktop/visibleWindows';
import {
  applyColorPickIgnoreMouseEvents,
  isColorPickIgnoringMouseEvents,
  suppressColorPickIgnoreLock,
} from '../../input/clickThrough/clickThrough';
import { onColorPickMacOutsidePressRelease } from '../../input/clickThrough/macOutsidePress';
import {
  nudgeMorvaneMousePassHover,
  registerColorPickMorvaneMousePassWindow,
} from '../../input/clickThrough/mousePass';
import { registerColorPickSpaceInterceptWindow } from '../../input/keys/spaceIntercept';
import { registerColorPickDragOutsideWindow } from '../../input/mouse/dragOutside';
import {
  onColorPickInsidePressLock,
  onColorPickInsidePressRelease,
} from '../../input/mouse/insidePress';
import { nudgeMouseHoverAtCursor } from '../../input/native/syntheticMouse';
import { isCursorInColorPickSolidOrGuidePortal } from '../../input/pointer/cursorAreas';
import { onColorPickGlobalLeftMouseUp } from '../../input/pointer/pointerState';
import { clearColorPickSolidClientRects } from '../../input/pointer/solidClientRects';
import {
  notifyColorPickUsageWindowHidden,
  notifyColorPickUsageWindowVisible,
} from '../../input/usage/usageRecord';
import { getColorPickWindowEntry } from '../../registry/lookups';
import { colorPickWindows, type WindowTracker } from '../../registry/pickers';
import { sendToPage } from '../../shell/bridge';
import { trackMoves } from '../drag/followMoves';
import { clearMacWindowSnapSync } from '../drag/macSnap';
import { refreshDragHitTesting } from '../drag/refreshDragRegions';
import { clearColorPickNumericEditState } from '../focus/numericEdit';
import {
  endTextEdit,
  ensureVisibleAfterWindowsTextEdit,
  isWindowBeingRestored,
} from '../focus/textEdit';
import { abandonDrag, finishColorPickNativeWindowDrag } from '../moves/userDrag';
import { announceHover } from './announceHover';

const HOVER_POLL_MS = 250;

/** Follows the pointer in and out of a picker window, and the window's moves, until it closes. */
export function setupColorPickWindowMouseHoverTracking(window: DesktopWindow): WindowTracker {
  const { id, page } = window;
  const { clock } = desktop;
  const hover = announceHover(window);
  const moves = trackMoves(window);
  let hoverPoll: Timer;

  const onShown = () => {
    if (hoverPoll !== undefined) {
      hover.refreshHover();
      return;
    }
    hover.resetHoverSnapshot();
    hover.refreshHover();
    notifyColorPickUsageWindowVisible(id);
    sendToPage(page, 'ColorPickWindowDidShow');
    moves.scheduleDragHitTestingRefresh();
    hoverPoll = clock.setInterval(hover.refreshHover, HOVER_POLL_MS);
  };
  const onHidden = () => {
    moves.cancelDragHitTestingRefresh();
    clock.clearInterval(hoverPoll);
    hoverPoll = undefined;
    hover.forceMouseOut();
    clearMacWindowSnapSync(window);
    const entry = colorPickWindows.get(id);
    if (entry && !window.isDestroyed()) abandonDrag(entry);
    // The colour picked last is used after such a window has gone.
    const isPassing = entry?.windowMode === 'temporary' && !entry.config.isResident;
    notifyColorPickUsageWindowHidden(id, isPassing);
  };

  const stopListening = listenToInput(window, {
    pressLocked() {
      applyColorPickIgnoreMouseEvents(window, false);
      hover.refreshHover();
    },
    pressReleased() {
      const entry = getColorPickWindowEntry(id);
      if (entry) finishColorPickNativeWindowDrag(entry);
      hover.refreshHover();
    },
    primaryButtonReleased() {
      const entry = getColorPickWindowEntry(id);
      if (entry?.drag.isActive) finishColorPickNativeWindowDrag(entry);
    },
    outsidePressReleased: () => takeMouseAfterOutsidePress(window, hover.refreshHover),
  });
  window.on('show', onShown);
  window.on('hide', () => {
    if (isWindowBeingRestored(id)) return;
    if (ensureVisibleAfterWindowsTextEdit(window)) return;
    // Shown again before the event arrived.
    if (!isShown(window)) onHidden();
  });
  registerColorPickDragOutsideWindow(window);
  registerColorPickSpaceInterceptWindow(window);
  registerColorPickMorvaneMousePassWindow(window);
  window.on('closed', () => {
    stopListening();
    onHidden();
    endTextEdit(window);
    clearColorPickSolidClientRects(id);
  });

  page.on('loaded', () => {
    if (!isShown(window)) return;
    // It has missed what was said before.
    if (hoverPoll !== undefined) sendToPage(page, 'ColorPickWindowDidShow');
    onShown();
  });
  page.on('loadingStarted', () => {
    endTextEdit(window);
    clearColorPickNumericEditState(id);
  });
  page.on('lost', () => {
    endTextEdit(window);
    // Nothing is drawn any more, so nothing may take the mouse.
    clearColorPickSolidClientRects(id);
    hover.forceMouseOut();
  });
  return { ...hover, ...moves };
}

function listenToInput(
  { id }: DesktopWindow,
  on: {
    pressLocked(): void;
    pressReleased(): void;
    primaryButtonReleased(): void;
    outsidePressReleased(): void;
  },
): Unsubscribe {
  const subscriptions = [
    onColorPickInsidePressRelease(windowId => windowId === id && on.pressReleased()),
    onColorPickGlobalLeftMouseUp(on.primaryButtonReleased),
    onColorPickInsidePressLock(windowId => windowId === id && on.pressLocked()),
    onColorPickMacOutsidePressRelease(on.outsidePressReleased),
  ];
  return () => {
    for (const unsubscribe of subscriptions) unsubscribe();
  };
}

/**
 * macOS: the user has pressed beside the pickers and let go over this one. The page must find the
 * pointer, although no move has been reported to it.
 */
function takeMouseAfterOutsidePress(window: DesktopWindow, refreshHover: () => void): void {
  if (!isShown(window)) return;
  if (!isCursorInColorPickSolidOrGuidePortal(window, desktop.displays.cursor())) {
    refreshHover();
    return;
  }
  const wasIgnoring = isColorPickIgnoringMouseEvents(window.id);
  applyColorPickIgnoreMouseEvents(window, false);
  suppressColorPickIgnoreLock(48);
  refreshDragHitTesting(window);
  refreshHover();
  if (!wasIgnoring) return;
  desktop.clock.setTimeout(() => {
    if (isShown(window) && !nudgeMorvaneMousePassHover()) nudgeMouseHoverAtCursor();
  }, 32);
}
