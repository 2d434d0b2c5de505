import type { Rectangle } from '../../../common/geometry';
import type {
  ColorPickUserResizeGeometry,
  ColorPickUserResizeRequest,
  ColorPickUserResizeStart,
} from '../../../common/picker/windowRecords';
import { desktop, perDesktop } from '../../../desktop/current';
import { isShown } from '../../../desktop/visibleWindows';
import { safeInputHookOn } from '../../input/native/safeInputHookOn';
import { LEFT_MOUSE_BUTTON } from '../../input/pointer/pointerState';
import { markPortalParentLayoutAnimation } from '../../portal/portalNotices';
import { getColorPickWindowEntry } from '../../registry/lookups';
import type { ColorPickWindowEntry } from '../../registry/pickers';
import { sendToPage } from '../../shell/bridge';
import { logger } from '../../shell/logger';
import { dropDeferredLayout } from '../layout/applyLayout';
import {
  beginProgrammaticWindowMove,
  clearPendingLayout,
  endProgrammaticWindowMove,
} from '../moves/ownMoves';
import { getColorPickBandedPenDragWindowId } from '../moves/penWindowDrag';
import { abandonDrag, finishColorPickNativeWindowDrag } from '../moves/userDrag';
import { placeAfterResize } from '../places/afterResize';
import { animateWindowVerticalBounds } from '../window/animation';
import {
  ensureWindowAlwaysOnTop,
  lockWindowSize,
  openWindowSizeLimits,
  setPositionKeepingSize,
  setWindowBounds,
  snapColorPickWindowBoundsForDisplay,
} from '../window/bounds';
import { changeAroundPanel } from '../window/changeAroundPanel';
import { keepVisibleContent } from '../window/windowLayout';
import { captureWorkAnchors } from '../window/workAnchors';
import {
  createColorPickUserResizeEndPayload,
  getCarrierBounds,
  getPanelGeometry,
  getStretchedCarrierBounds,
  shouldSendUserResizeTick,
  withoutEmptyParts,
} from './carrierGeometry';
import { keepEndsBack, tellEnds } from './endNotices';
import {
  cancelUserResizeOpacityTransition,
  runUserResizeOpacityTransition,
  setWindowOpacity,
} from './fade';
import { readStart, type UserResize } from './readStart';

// The user drags the top or bottom edge of a panel. Resizing the native window with every move would
// flicker, so the window becomes a tall transparent carrier, the page alone moves the edge inside it,
// and the carrier collapses to the panel at the end.

/** A release that is never reported ends the resize all the same. */
const USER_RESIZE_TIMEOUT_MS = 15_000;
/** A shorter way of the pointer was a click. */
const USER_RESIZE_COMMIT_THRESHOLD_PX = 6;
/** Let go at this share of the natural height, the panel takes its natural height. */
const USER_RESIZE_FULL_SNAP_RATIO = 0.9;

const userResize = perDesktop(() => ({
  /** One resize at a time in the whole process. */
  active: undefined as UserResize | undefined,
}));

/** Answers where the page is to draw its panel now; nothing when the window cannot be resized. */
export function beginUserResize(
  entry: ColorPickWindowEntry,
  request: ColorPickUserResizeRequest,
): ColorPickUserResizeStart | null {
  const { window } = entry;
  if (!isShown(window)) return null;
  finishAnyPenDrag();
  // A drag of this window is over, although its end may never have been reported.
  abandonDrag(entry);
  const earlierEnds = keepEndsBack(entry, () => {
    endUserResize(false);
    // A resize that still fades has not collapsed its carrier yet.
    cancelUserResizeOpacityTransition(window, true);
  });
  entry.cancelLayoutAnimation?.();

  const windowBounds = window.getBounds();
  const resize = readStart(entry, request, earlierEnds);
  const { startBounds, edge, naturalHeight, pointer } = resize;
  const display = desktop.displays.matching(startBounds);
  clearPendingLayout(entry);
  dropDeferredLayout(entry);
  beginProgrammaticWindowMove(entry);
  markPortalParentLayoutAnimation(window, true);
  userResize.active = resize;
  entry.isResizeCarrier = true;
  try {
    cancelUserResizeOpacityTransition(window, false);
    setWindowOpacity(window, 0);
    becomeCarrier(resize, getCarrierBounds(startBounds, display));
  } catch (error) {
    logger.error('[color-pick] user resize could not begin:', error);
    userResize.active = undefined;
    pointer.release();
    endCarrierMove(entry);
    setWindowOpacity(window, 1);
    tellEnds(entry, earlierEnds);
    return null;
  }

  const { visibleContent } = entry.layout;
  keepVisibleContent(entry, withoutEmptyParts(visibleContent, windowBounds, resize));
  if (edge === 'top' && naturalHeight > startBounds.height) {
    resize.pendingCarrierBounds = getStretchedCarrierBounds(resize.physicalBounds, display);
    // The page need not hide first.
    if (desktop.windows.areCut) expandUserResizeCarrier(entry);
  }
  resize.timeout = desktop.clock.setTimeout(() => finish(resize, true), USER_RESIZE_TIMEOUT_MS);
  resize.stopListening = window.on('closed', () => finish(resize, false));
  pointer.follow({
    move: screenY => followPointer(resize, screenY),
    end: commit => finish(resize, commit),
  });
  // It has moved on since the press.
  if (pointer.backend === 'legacy_mouse') followPointer(resize, desktop.displays.cursor().y);
  runUserResizeOpacityTransition(window, () => {}, { windowAlreadyHidden: true });
  return {
    ...getPanelGeometry(resize),
    carrierExpandPending: resize.pendingCarrierBounds !== null,
  };
}

function finishAnyPenDrag(): void {
  const windowId = getColorPickBandedPenDragWindowId();
  const dragged = windowId === null ? undefined : getColorPickWindowEntry(windowId);
  if (dragged) finishColorPickNativeWindowDrag(dragged, 'pen');
}

/** Answers where the page is to draw its panel in the window that the window system has really made. */
function becomeCarrier(resize: UserResize, bounds: Rectangle): ColorPickUserResizeGeometry {
  const { window } = resize.entry;
  const carrier = snapColorPickWindowBoundsForDisplay(bounds);
  openWindowSizeLimits(window, carrier);
  changeAroundPanel(window, () => setWindowBounds(window, carrier));
  resize.physicalBounds = window.getBounds();
  resize.lastSentVisualGeometry = getPanelGeometry(resize);
  return resize.lastSentVisualGeometry;
}

function endCarrierMove(entry: ColorPickWindowEntry): void {
  entry.isResizeCarrier = undefined;
  markPortalParentLayoutAnimation(entry.window, false);
  endProgrammaticWindowMove(entry);
}

/** For a panel that is to grow beyond the top of its carrier; nothing when there is no need. */
export function expandUserResizeCarrier(
  entry: ColorPickWindowEntry,
): ColorPickUserResizeGeometry | null {
  const resize = userResize.active;
  if (resize?.entry !== entry || resize.stopSnap || entry.window.isDestroyed()) return null;
  const { pendingCarrierBounds } = resize;
  if (!pendingCarrierBounds) return null;
  resize.pendingCarrierBounds = null;
  return becomeCarrier(resize, pendingCarrierBounds);
}

/** The mouse is followed wherever it is; a pen reports itself. */
export function watchMouseForUserResize(): void {
  const resizeByMouse = () =>
    userResize.active?.pointer.backend === 'legacy_mouse' ? userResize.active : undefined;
  safeInputHookOn('mouseMove', input => {
    const resize = resizeByMouse();
    if (resize) followPointer(resize, desktop.displays.physicalToLogical(input).y);
  });
  safeInputHookOn('mouseRelease', ({ button }) => {
    if (button === LEFT_MOUSE_BUTTON && resizeByMouse()) endUserResize(true);
  });
}

function followPointer(resize: UserResize, screenY: number): void {
  if (resize !== userResize.active || resize.stopSnap) return;
  if (!isShown(resize.entry.window)) {
    finish(resize, false);
    return;
  }
  const { edge, startBounds, minHeight, naturalHeight, workAreaMaxHeight } = resize;
  resize.lastDeltaY = screenY - resize.startPointerY;
  const growth = edge === 'top' ? -resize.lastDeltaY : resize.lastDeltaY;
  const wanted = Math.min(workAreaMaxHeight, Math.max(minHeight, startBounds.height + growth));
  movePanelEdge(resize, Math.round(Math.min(naturalHeight, wanted)));
}

/** The opposite edge stays where it is. */
function movePanelEdge(resize: UserResize, height: number): void {
  const { edge, startBounds, entry } = resize;
  const fixedBottom = startBounds.y + startBounds.height;
  resize.lastVisibleWindowHeight = height;
  resize.lastWindowY = edge === 'top' ? fixedBottom - height : startBounds.y;
  const geometry = getPanelGeometry(resize);
  if (!shouldSendUserResizeTick(resize.lastSentVisualGeometry, geometry)) return;
  resize.lastSentVisualGeometry = geometry;
  sendToPage(entry.window.page, 'ColorPickWindowUserResizeTick', geometry);
}

/** Word of the release may come sooner from the page than that of the last moves from the input hook. */
export function releaseUserResize(pointerScreenY: unknown): void {
  const isMouse = userResize.active?.pointer.backend === 'legacy_mouse';
  if (userResize.active && isMouse && Number.isFinite(pointerScreenY)) {
    followPointer(userResize.active, pointerScreenY as number);
  }
  endUserResize(true);
}

export function endUserResize(commit: boolean): void {
  if (userResize.active) finish(userResize.active, commit);
}

/** Without commit; for a window that is about to go. */
export function endUserResizeOf(entry: ColorPickWindowEntry): void {
  if (userResize.active?.entry === entry) endUserResize(false);
}

function finish(resize: UserResize, commit: boolean): void {
  if (resize !== userResize.active) return;
  const isSnapping = resize.stopSnap !== undefined;
  if (isSnapping && commit) return;
  desktop.clock.clearTimeout(resize.timeout);
  const { naturalHeight, lastVisibleWindowHeight, entry } = resize;
  const snapsFrom = Math.round(naturalHeight * USER_RESIZE_FULL_SNAP_RATIO);
  if (commit && !entry.window.isDestroyed() && lastVisibleWindowHeight >= snapsFrom) {
    animateUserResizeSnap(resize);
  } else {
    complete(resize, commit);
  }
}

function animateUserResizeSnap(resize: UserResize): void {
  const { startBounds, naturalHeight, lastVisibleWindowHeight } = resize;
  // Both may end at once, within the call.
  resize.stopSnap = () => {};
  const stopSnap = animateWindowVerticalBounds({
    from: { ...startBounds, height: lastVisibleWindowHeight },
    to: { ...startBounds, height: naturalHeight },
    apply: ({ height }) => movePanelEdge(resize, height),
    onComplete: () => complete(resize, true),
  });
  resize.stopSnap = stopSnap;
}

/** The resize is over; the window still has to collapse to its panel. */
function complete(resize: UserResize, commit: boolean): void {
  if (resize !== userResize.active) return;
  const { entry, pointer } = resize;
  const { window } = entry;
  userResize.active = undefined;
  resize.stopSnap?.();
  desktop.clock.clearTimeout(resize.timeout);
  resize.stopListening?.();
  pointer.release();

  const collapse = () => collapseCarrier(resize, commit);
  if (commit && isShown(window)) {
    // When the window's top moves, the panel inside it would jump.
    const movesTop = Math.round(resize.lastWindowY) !== resize.physicalBounds.y;
    runUserResizeOpacityTransition(window, collapse, { hidesPanel: movesTop });
    return;
  }
  cancelUserResizeOpacityTransition(window, false);
  collapse();
  setWindowOpacity(window, 1);
}

function collapseCarrier(resize: UserResize, commit: boolean): void {
  const { entry, startBounds, tabId, outerVerticalInset, naturalHeight } = resize;
  const { window } = entry;
  if (window.isDestroyed()) return;
  changeAroundPanel(window, () => {
    setPositionKeepingSize(window, startBounds.x, resize.lastWindowY, {
      width: startBounds.width,
      height: resize.lastVisibleWindowHeight,
    });
  });
  ensureWindowAlwaysOnTop(window);
  const bounds = window.getBounds();
  lockWindowSize(window, bounds);
  captureWorkAnchors(entry, bounds);
  endCarrierMove(entry);
  const isClick = Math.abs(resize.lastDeltaY) < USER_RESIZE_COMMIT_THRESHOLD_PX;
  const committed = commit && !isClick;
  placeAfterResize(entry, resize.standing, bounds, committed);

  const end = createColorPickUserResizeEndPayload({
    tabId,
    committed,
    visibleWindowHeight: bounds.height,
    naturalWindowHeight: naturalHeight,
    outerVerticalInset,
  });
  tellEnds(entry, [...resize.earlierEnds, end]);
}
