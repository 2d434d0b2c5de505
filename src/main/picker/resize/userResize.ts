import type { Rectangle } from '../../../common/geometry';
import type {
  ColorPickUserResizeEnd,
  ColorPickUserResizeGeometry,
  ColorPickUserResizeRequest,
  ColorPickUserResizeStart,
} from '../../../common/picker/windowRecords';
import { desktop } from '../../../desktop/current';
import type { DesktopWindow, Timer, Unsubscribe } from '../../../desktop/desktop';
import { getColorPickBandedPenDragWindowId } from '../../input/penWindowDrag';
import { markPortalParentLayoutAnimation } from '../../input/portalNotices';
import { moveColorPickSolidClientRects } from '../../input/solidClientRects';
import { isShown } from '../../input/visibleWindows';
import { sendToPage } from '../../shell/bridge';
import { logger } from '../../shell/logger';
import { dropDeferredLayout } from '../layout/applyLayout';
import { SCREEN_EDGE_GAP } from '../layout/geometry';
import {
  beginProgrammaticWindowMove,
  clearPendingLayout,
  endProgrammaticWindowMove,
} from '../moves/ownMoves';
import { abandonDrag, finishColorPickNativeWindowDrag } from '../moves/userDrag';
import { placeAfterResize, readStanding, type Standing } from '../places/afterResize';
import { animateWindowVerticalBounds } from '../window/animation';
import {
  ensureWindowAlwaysOnTop,
  lockWindowSize,
  openWindowSizeLimits,
  setPositionKeepingSize,
  setWindowBounds,
  snapColorPickWindowBoundsForDisplay,
} from '../window/bounds';
import { getColorPickWindowEntry } from '../window/lookups';
import type { ColorPickWindowEntry, VisibleWorkContent } from '../window/registry';
import { captureWorkAnchors } from '../window/workAnchors';
import {
  cancelUserResizeOpacityTransition,
  runUserResizeOpacityTransition,
  setWindowOpacity,
  waitForRendererHiddenBeforeCollapse,
} from './fade';
import {
  createColorPickUserResizeEndPayload,
  enterUserResizeCarrier,
  getUserResizeExpandedCarrierBounds,
  getUserResizeFrameTransaction,
  getUserResizeStartTransaction,
  resolveUserResizeVisibleStartBounds,
  shouldSendUserResizeTick,
} from './geometry';
import { captureResizePointer, type ResizePointer } from './pointer';

// The user drags the top or bottom edge of a panel. Resizing the native window with every move would
// flicker, so the window becomes a tall transparent carrier, the page alone moves the edge inside it,
// and the carrier collapses to the panel at the end.

/** A release that is never reported ends the resize all the same. */
const USER_RESIZE_TIMEOUT_MS = 15_000;
/** A shorter way of the pointer was a click. */
const USER_RESIZE_COMMIT_THRESHOLD_PX = 6;
/** Let go at this share of the natural height, the panel takes its natural height. */
const USER_RESIZE_FULL_SNAP_RATIO = 0.9;

interface UserResizeState {
  readonly entry: ColorPickWindowEntry;
  readonly edge: 'top' | 'bottom';
  readonly tabId: string;
  readonly standing: Standing;
  readonly outerVerticalInset: number;
  readonly minHeight: number;
  readonly naturalHeight: number;
  /** The panel before the resize. */
  readonly startBounds: Rectangle;
  readonly workAreaMaxHeight: number;
  readonly startPointerY: number;
  lastDeltaY: number;
  /** The panel now. */
  lastWindowY: number;
  lastVisibleWindowHeight: number;
  /** The carrier. */
  physicalBounds: Rectangle;
  /** The carrier stretched upwards, until the page is ready for it. */
  pendingCarrierBounds: Rectangle | null;
  lastSentVisualGeometry?: ColorPickUserResizeGeometry;
  readonly pointer: ResizePointer;
  timeout?: Timer;
  stopListening?: Unsubscribe;
  /** Present while the panel snaps to its natural height. */
  stopSnap?: () => void;
  /** How earlier resizes of the window ended; the page hears of them with the end of this one. */
  readonly earlierEnds: ColorPickUserResizeEnd[];
}

/** One resize at a time in the whole process. */
let activeUserResize: UserResizeState | undefined;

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
  const earlierEnds = endEarlierResizes(entry);
  entry.cancelLayoutAnimation?.();

  const nativeBounds = window.getBounds();
  const resize = { ...createResize(entry, request, nativeBounds), earlierEnds };
  const { startBounds, edge, naturalHeight, pointer } = resize;
  const display = desktop.displays.matching(startBounds);
  clearPendingLayout(entry);
  dropDeferredLayout(entry);
  beginProgrammaticWindowMove(entry);
  markPortalParentLayoutAnimation(window, true);
  activeUserResize = resize;
  entry.isResizeCarrier = true;
  try {
    const carrier = enterUserResizeCarrier({
      transaction: getUserResizeStartTransaction(startBounds, display),
      hide() {
        cancelUserResizeOpacityTransition(window, false);
        setWindowOpacity(window, 0);
      },
      applyBounds: bounds => applyCarrierBounds(window, bounds),
      readBounds: () => window.getBounds(),
    });
    resize.physicalBounds = carrier.physicalBounds;
    resize.lastSentVisualGeometry = carrier.visualGeometry;
  } catch (error) {
    logger.error('[color-pick] user resize could not begin:', error);
    activeUserResize = undefined;
    pointer.release();
    endCarrierMove(entry);
    setWindowOpacity(window, 1);
    tellEnds(entry, earlierEnds);
    return null;
  }

  entry.visibleWorkContent = withoutBand(entry.visibleWorkContent, nativeBounds, resize);
  const { physicalBounds } = resize;
  if (edge === 'top' && naturalHeight > startBounds.height) {
    resize.pendingCarrierBounds = getUserResizeExpandedCarrierBounds(physicalBounds, display);
    // The page need not hide first.
    if (desktop.windows.areCut) expandUserResizeCarrier(entry);
  }
  resize.timeout = desktop.clock.setTimeout(() => finish(resize, true), USER_RESIZE_TIMEOUT_MS);
  resize.stopListening = window.on('closed', () => finish(resize, false));
  pointer.follow({
    move: screenY => followPointer(resize, screenY),
    end: commit => finish(resize, commit),
  });
  runUserResizeOpacityTransition(window, () => {}, { windowAlreadyHidden: true });
  return {
    ...geometryOf(resize),
    carrierExpandPending: resize.pendingCarrierBounds !== null,
  };
}

function finishAnyPenDrag(): void {
  const windowId = getColorPickBandedPenDragWindowId();
  const dragged = windowId === null ? undefined : getColorPickWindowEntry(windowId);
  if (dragged) finishColorPickNativeWindowDrag(dragged, 'pen');
}

/** The window whose page waits for the answer to its new resize, and what it cannot hear meanwhile. */
let waiting: { entry: ColorPickWindowEntry; unheardEnds: ColorPickUserResizeEnd[] } | undefined;

/**
 * Answers how earlier resizes of the window ended. Told now, that would reach the page after the answer
 * to its new resize, and the page would take it for the end of the new one.
 */
function endEarlierResizes(entry: ColorPickWindowEntry): ColorPickUserResizeEnd[] {
  const unheardEnds: ColorPickUserResizeEnd[] = [];
  waiting = { entry, unheardEnds };
  try {
    endUserResize(false);
    // A resize that still fades has not collapsed its carrier yet.
    cancelUserResizeOpacityTransition(entry.window, true);
  } finally {
    waiting = undefined;
  }
  return unheardEnds;
}

function tellEnds({ window }: ColorPickWindowEntry, ends: ColorPickUserResizeEnd[]): void {
  for (const end of ends) sendToPage(window.page, 'ColorPickWindowUserResizeEnded', end);
}

function createResize(
  entry: ColorPickWindowEntry,
  request: ColorPickUserResizeRequest,
  nativeBounds: Rectangle,
): Omit<UserResizeState, 'earlierEnds'> {
  const { window, visibleWorkContent, deferredLayoutBounds } = entry;
  const outerVerticalInset = Math.max(0, Math.round(request.outerVerticalInset));
  const startBounds = resolveUserResizeVisibleStartBounds({
    nativeBounds,
    visibleContent: visibleWorkContent,
    deferredBounds: deferredLayoutBounds,
    outerVerticalInset,
  });
  const { workArea } = desktop.displays.matching(startBounds);
  const edge = request.edge === 'top' ? 'top' : 'bottom';
  const minHeight = Math.max(1, Math.round(request.minHeight));
  const naturalHeight = Number.isFinite(request.naturalHeight)
    ? Math.round(request.naturalHeight)
    : startBounds.height;
  const startPointerY = Number.isFinite(request.pointerScreenY)
    ? request.pointerScreenY
    : desktop.displays.cursor().y;
  return {
    entry,
    edge,
    tabId: request.tabId,
    standing: readStanding(entry),
    outerVerticalInset,
    minHeight,
    naturalHeight: Math.max(minHeight, naturalHeight),
    startBounds,
    // A panel that stands closer to the edge than the gap need not shrink for it.
    workAreaMaxHeight: Math.max(
      startBounds.height,
      edge === 'top'
        ? startBounds.y + startBounds.height - (workArea.y + SCREEN_EDGE_GAP)
        : workArea.y + workArea.height - SCREEN_EDGE_GAP - startBounds.y,
    ),
    startPointerY,
    lastDeltaY: 0,
    lastWindowY: startBounds.y,
    lastVisibleWindowHeight: startBounds.height,
    physicalBounds: startBounds,
    pendingCarrierBounds: null,
    pointer: captureResizePointer(window, request.pointerType, startPointerY),
  };
}

/** The window will end around its panel, so the empty parts beside that are gone. */
function withoutBand(
  visibleContent: VisibleWorkContent | undefined,
  nativeBounds: Rectangle,
  { startBounds, outerVerticalInset }: UserResizeState,
): VisibleWorkContent | undefined {
  if (visibleContent?.anchor === 'top' && startBounds.y !== nativeBounds.y) {
    return { ...visibleContent, offsetY: Math.round(outerVerticalInset / 2) };
  }
  return startBounds.height < nativeBounds.height - 1 ? undefined : visibleContent;
}

function applyCarrierBounds(window: DesktopWindow, bounds: Rectangle): void {
  const carrier = snapColorPickWindowBoundsForDisplay(bounds);
  openWindowSizeLimits(window, carrier);
  changeAroundPanel(window, () => setWindowBounds(window, carrier));
}

/** Until the page reports anew, the pointer would seem to have left a panel that has not moved. */
function changeAroundPanel(window: DesktopWindow, change: () => void): void {
  const { y } = window.getBounds();
  change();
  moveColorPickSolidClientRects(window.id, y - window.getBounds().y);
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
  const resize = activeUserResize;
  if (resize?.entry !== entry || resize.stopSnap || entry.window.isDestroyed()) return null;
  const { pendingCarrierBounds } = resize;
  if (!pendingCarrierBounds) return null;
  resize.pendingCarrierBounds = null;
  applyCarrierBounds(entry.window, pendingCarrierBounds);
  resize.physicalBounds = entry.window.getBounds();
  resize.lastSentVisualGeometry = geometryOf(resize);
  return resize.lastSentVisualGeometry;
}

function geometryOf(resize: UserResizeState): ColorPickUserResizeGeometry {
  return getUserResizeFrameTransaction({
    physicalBounds: resize.physicalBounds,
    windowY: resize.lastWindowY,
    visibleWindowHeight: resize.lastVisibleWindowHeight,
  }).visualGeometry;
}

/** The mouse as the input hook sees it, in logical pixels; pens report themselves. */
export function followMouseInUserResize(screenY: number): void {
  const resize = activeUserResize;
  if (resize?.pointer.backend === 'legacy_mouse') followPointer(resize, screenY);
}

export function releaseMouseInUserResize(): void {
  if (activeUserResize?.pointer.backend === 'legacy_mouse') endUserResize(true);
}

function followPointer(resize: UserResizeState, screenY: number): void {
  if (resize !== activeUserResize || resize.stopSnap) return;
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
function movePanelEdge(resize: UserResizeState, height: number): void {
  const { edge, startBounds, entry } = resize;
  const fixedBottom = startBounds.y + startBounds.height;
  resize.lastVisibleWindowHeight = height;
  resize.lastWindowY = edge === 'top' ? fixedBottom - height : startBounds.y;
  const geometry = geometryOf(resize);
  if (!shouldSendUserResizeTick(resize.lastSentVisualGeometry, geometry)) return;
  resize.lastSentVisualGeometry = geometry;
  sendToPage(entry.window.page, 'ColorPickWindowUserResizeTick', geometry);
}

export function endUserResize(commit: boolean): void {
  if (activeUserResize) finish(activeUserResize, commit);
}

/** Without commit; for a window that is about to go. */
export function endUserResizeOf(entry: ColorPickWindowEntry): void {
  if (activeUserResize?.entry === entry) endUserResize(false);
}

function finish(resize: UserResizeState, commit: boolean): void {
  if (resize !== activeUserResize) return;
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

function animateUserResizeSnap(resize: UserResizeState): void {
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
function complete(resize: UserResizeState, commit: boolean): void {
  if (resize !== activeUserResize) return;
  const { entry, pointer } = resize;
  const { window } = entry;
  activeUserResize = undefined;
  resize.stopSnap?.();
  desktop.clock.clearTimeout(resize.timeout);
  resize.stopListening?.();
  pointer.release();

  const collapse = () => collapseCarrier(resize, commit);
  if (commit && isShown(window)) {
    // When the window's top moves, the panel inside it would jump.
    const movesTop = Math.round(resize.lastWindowY) !== resize.physicalBounds.y;
    runUserResizeOpacityTransition(window, collapse, {
      ...(movesTop && { waitForRendererHidden: waitForRendererHiddenBeforeCollapse }),
    });
    return;
  }
  cancelUserResizeOpacityTransition(window, false);
  collapse();
  setWindowOpacity(window, 1);
}

function collapseCarrier(resize: UserResizeState, commit: boolean): void {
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
  placeAfterResize(entry, resize.standing, bounds);

  const isClick = Math.abs(resize.lastDeltaY) < USER_RESIZE_COMMIT_THRESHOLD_PX;
  const end = createColorPickUserResizeEndPayload({
    tabId,
    committed: commit && !isClick,
    visibleWindowHeight: bounds.height,
    naturalWindowHeight: naturalHeight,
    outerVerticalInset,
  });
  const ends = [...resize.earlierEnds, end];
  if (waiting?.entry === entry) waiting.unheardEnds.push(...ends);
  else tellEnds(entry, ends);
}
