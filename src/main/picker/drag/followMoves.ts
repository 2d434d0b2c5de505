import type { Point, Rectangle } from '../../../common/geometry';
import { desktop } from '../../../desktop/current';
import type { DesktopWindow, Timer } from '../../../desktop/desktop';
import { isColorPickLegacyPenTipDown } from '../../input/pen/penInput';
import { isColorPickPrimaryButtonDown } from '../../input/pointer/pointerState';
import { getColorPickWindowEntry } from '../../registry/lookups';
import type { ColorPickWindowEntry, WindowTracker } from '../../registry/pickers';
import { sendToPage } from '../../shell/bridge';
import { notifyPinnedPanelTopSnap } from '../layout/collapse';
import { rememberUserDragBounds } from '../moves/dragSample';
import {
  expectSystemMoves,
  isOwnPlacing,
  isProgrammaticWindowMove,
  noteUserPlacing,
} from '../moves/ownMoves';
import {
  abandonDrag,
  beginDrag,
  finishColorPickNativeWindowDrag,
  noteDragStep,
} from '../moves/userDrag';
import { placeResidentWindowAtRememberedPosition } from '../places/displayChanges';
import {
  endResidentDisplayCorrection,
  isResidentDisplayCorrectionActive,
} from '../places/displayCorrection';
import { invalidatePendingResidentMoveNotification } from '../places/placeNotices';
import {
  armMacWindowSnapSync,
  clearMacWindowSnapSync,
  isMacSnapExpected,
  scheduleMacWindowSnapSync,
} from './macSnap';
import { refreshDragHitTesting } from './refreshDragRegions';
import {
  commitReleasedResidentPosition,
  isMakeshift,
  type MovingNotice,
  settleWindow,
} from './settle';

const DRAG_HIT_TESTING_REFRESH_MS = 120;
/** Windows reports a few moves more after the end of a move. */
const MOVE_ENDED_SUPPRESS_MS = 32;

type WindowMoves = Pick<
  WindowTracker,
  'dragBegun' | 'cancelMoving' | 'finishMoving' | 'expectSnap' | 'markMoving'
> & { scheduleDragHitTestingRefresh(): void; cancelDragHitTestingRefresh(): void };

/** Finds the user's moves among the reported ones and follows each to its end. */
export function trackMoves(window: DesktopWindow): WindowMoves {
  const { id, page } = window;
  const { clock } = desktop;
  /** What the page was told last. */
  let moving = false;
  let hitTestingRefresh: Timer;

  const notice: MovingNotice = {
    tell(isMoving, bounds, workAreaChanged) {
      moving = isMoving;
      sendToPage(page, 'ColorPickWindowMovingChanged', isMoving, bounds, workAreaChanged);
    },
    forget() {
      moving = false;
    },
  };
  const moves: WindowMoves = {
    dragBegun(entry) {
      moves.cancelDragHitTestingRefresh();
      clearMacWindowSnapSync(window);
      // Who presses a window that does not fit at its place now chooses no other: word of that place still goes.
      if (!isMakeshift(entry, window.getBounds())) invalidatePendingResidentMoveNotification(entry);
    },
    cancelMoving() {
      if (moving) notice.tell(false);
    },
    finishMoving(force = false) {
      const entry = getColorPickWindowEntry(id);
      if (entry && !entry.pin.isHeld && (moving || force)) settleWindow(entry, notice);
    },
    expectSnap() {
      const entry = getColorPickWindowEntry(id);
      if (entry && !entry.pin.isHeld) armMacWindowSnapSync(entry);
    },
    markMoving(bounds) {
      if (bounds || !moving) notice.tell(true, bounds);
    },
    cancelDragHitTestingRefresh: () => clock.clearTimeout(hitTestingRefresh),
    scheduleDragHitTestingRefresh() {
      clock.clearTimeout(hitTestingRefresh);
      hitTestingRefresh = clock.setTimeout(() => {
        const entry = getColorPickWindowEntry(id);
        // The refresh changes the window's size, which would end an animation half-way.
        if (entry?.cancelLayoutAnimation) moves.scheduleDragHitTestingRefresh();
        else if (!entry?.drag.isActive) refreshDragHitTesting(window);
      }, DRAG_HIT_TESTING_REFRESH_MS);
    },
  };

  const rememberStep = (entry: ColorPickWindowEntry, position: Point) => {
    rememberUserDragBounds(entry, position);
    if (!isOwnPlacing(entry, position)) noteUserPlacing(entry);
    noteDragStep(entry);
  };

  const followUserMove = (entry: ColorPickWindowEntry) => {
    rememberStep(entry, window.getBounds());
    beginDrag(entry);
    // Not at the press, after which the window may stay where it is.
    moves.markMoving();
    notifyPinnedPanelTopSnap(entry);
  };

  const onMove = (entry: ColorPickWindowEntry) => {
    const primaryButtonDown = isColorPickPrimaryButtonDown();
    if (entry.pin.isHeld) {
      moves.cancelMoving();
    } else if (undoMoveAfterDisplayChange(entry, primaryButtonDown)) {
      abandonDrag(entry);
    } else {
      if (primaryButtonDown) endResidentDisplayCorrection();
      if (isProgrammaticWindowMove(entry)) moves.cancelMoving();
      else if (isMacSnapExpected(entry)) scheduleMacWindowSnapSync(entry);
      else onUnexplainedMove(entry, primaryButtonDown);
    }
  };

  const onUnexplainedMove = (entry: ColorPickWindowEntry, primaryButtonDown: boolean) => {
    // Only macOS reports no moves after the release.
    const isHeld = desktop.os === 'darwin' || primaryButtonDown || isColorPickLegacyPenTipDown();
    if (isHeld) {
      followUserMove(entry);
    } else if (entry.drag.isActive || moving) {
      rememberStep(entry, window.getBounds());
      finishColorPickNativeWindowDrag(entry);
    } else {
      commitReleasedResidentPosition(entry);
    }
  };

  const onMoveEnded = (entry: ColorPickWindowEntry) => {
    rememberStep(entry, window.getBounds());
    if (entry.drag.isActive || moving) finishColorPickNativeWindowDrag(entry);
    else commitReleasedResidentPosition(entry);
    expectSystemMoves(entry, MOVE_ENDED_SUPPRESS_MS);
  };

  const isUserMove = (entry: ColorPickWindowEntry) =>
    !entry.pin.isHeld && !isProgrammaticWindowMove(entry);

  window.on('move', () => {
    const entry = getColorPickWindowEntry(id);
    if (entry) onMove(entry);
  });
  window.on('willMove', (bounds: Rectangle) => {
    const entry = getColorPickWindowEntry(id);
    if (entry && isUserMove(entry)) rememberUserDragBounds(entry, bounds);
  });
  window.on('moveEnded', () => {
    const entry = getColorPickWindowEntry(id);
    if (entry && isUserMove(entry)) onMoveEnded(entry);
  });
  return moves;
}

/** While displays change, the window system moves pinned windows about. */
function undoMoveAfterDisplayChange(
  entry: ColorPickWindowEntry,
  primaryButtonDown: boolean,
): boolean {
  const isOurMove = entry.ownMoves.underWay > 0;
  if (!isResidentDisplayCorrectionActive() || primaryButtonDown || isOurMove) return false;
  return placeResidentWindowAtRememberedPosition(entry);
}
