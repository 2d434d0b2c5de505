import { isSamePoint, type Point } from '../../../common/geometry';
import { desktop, perDesktop } from '../../../desktop/current';
import type { Timer } from '../../../desktop/desktop';
import { isShown } from '../../../desktop/visibleWindows';
import { capturePen, type PenCapture, type PenSample } from '../../input/pen/penCapture';
import type { ColorPickWindowEntry } from '../../registry/pickers';
import { logger } from '../../shell/logger';
import { readDragLayout } from './dragPlacement';
import { type PenWindowDragTrack, stepColorPickPenWindowDrag } from './penWindowDragStep';

// Windows: a page cannot move its window with a pen, so the window follows the pen as the native module
// sees it.

const COLOR_PICK_PEN_WINDOW_DRAG_POLL_MS = 4;
const COLOR_PICK_PEN_WINDOW_DRAG_QUIET_MS = 15_000;
const COLOR_PICK_PEN_WINDOW_DRAG_POINTER_FINISH_GRACE_MS = 200;

/** What the window manager does for the drag; windows are named by their id. */
export interface PenDragHost {
  /** From now on nothing but the pen moves the window. */
  begin(windowId: number): void;
  finish(windowId: number): void;
  moveTo(windowId: number, x: number, y: number, pointer: Point): void;
  isUserResizeActive(): boolean;
}

interface PenWindowDrag {
  readonly entry: ColorPickWindowEntry;
  readonly host: PenDragHost;
  readonly pen: PenCapture;
  readonly startedAt: number;
  poll: Timer;
  track: PenWindowDragTrack;
  lastSampleAt: number;
  lastApplied?: Point;
}

const penDrag = perDesktop(() => ({ active: undefined as PenWindowDrag | undefined }));

export function getColorPickBandedPenDragWindowId(): number | null {
  return penDrag.active?.entry.windowId ?? null;
}

export function isColorPickBandedPenDragFor(windowId: number): boolean {
  return penDrag.active?.entry.windowId === windowId;
}

/** Answers whether the pen moves the window from now on. */
export function beginColorPickBandedPenWindowDrag(
  entry: ColorPickWindowEntry,
  host: PenDragHost,
): boolean {
  const { window, windowId } = entry;
  if (desktop.os !== 'win32' || !isShown(window)) return false;
  if (host.isUserResizeActive()) return false;
  if (isColorPickBandedPenDragFor(windowId)) return true;
  if (penDrag.active) host.finish(penDrag.active.entry.windowId);

  const pen = capturePen(window);
  if (!pen.isUsable) {
    logger.warn('[color-pick-pen-drag] native pen position unavailable');
    return false;
  }
  const { x, y } = window.getBounds();
  const now = desktop.clock.now();
  host.begin(windowId);

  const drag: PenWindowDrag = {
    entry,
    host,
    pen,
    startedAt: now,
    poll: desktop.clock.setInterval(() => pump(drag), COLOR_PICK_PEN_WINDOW_DRAG_POLL_MS),
    track: { originWindow: { x, y } },
    lastSampleAt: now,
  };
  penDrag.active = drag;
  logger.info(`[color-pick-pen-drag] begin windowId=${windowId} backend=${pen.backend}`);
  return true;
}

/** Ends the drag without telling the host; false when the window has none. */
export function releaseColorPickBandedPenWindowDrag(windowId: number, reason: string): boolean {
  if (!penDrag.active || !isColorPickBandedPenDragFor(windowId)) return false;
  const { pen, poll } = penDrag.active;
  penDrag.active = undefined;
  desktop.clock.clearInterval(poll);
  pen.release();
  logger.info(`[color-pick-pen-drag] end windowId=${windowId} reason=${reason}`);
  return true;
}

/**
 * Whether a release that a page or the mouse hook reports is to be ignored, because the pen still holds
 * the window. A pen that was never seen touching is given a moment.
 */
export function shouldKeepColorPickBandedPenDrag(windowId: number, tipDown: boolean): boolean {
  if (!penDrag.active || !isColorPickBandedPenDragFor(windowId)) return false;
  if (penDrag.active.pen.hasTouched()) return tipDown;
  const ageMs = desktop.clock.now() - penDrag.active.startedAt;
  return ageMs < COLOR_PICK_PEN_WINDOW_DRAG_POINTER_FINISH_GRACE_MS;
}

function pump(drag: PenWindowDrag): void {
  const { entry, host } = drag;
  const { window, windowId } = entry;
  if (window.isDestroyed()) {
    releaseColorPickBandedPenWindowDrag(windowId, 'window-destroyed');
    return;
  }
  if (!window.isVisible()) {
    host.finish(windowId);
    return;
  }
  const now = desktop.clock.now();
  const ended = drag.pen.read().some(sample => applySample(drag, sample, now));
  // Moving the window may have ended the drag.
  if (penDrag.active !== drag) return;
  if (ended || isPenGone(drag, now)) host.finish(windowId);
}

/** Answers whether the sample ends the drag. */
function applySample(drag: PenWindowDrag, sample: PenSample, now: number): boolean {
  const point = desktop.displays.physicalToLogical({ x: sample.x, y: sample.y });
  const layout = readDragLayout(drag.entry, point);
  const { track, position, done } = stepColorPickPenWindowDrag(
    drag.track,
    { ...sample, ...point },
    layout,
  );
  drag.track = track;
  drag.lastSampleAt = now;
  if (position && !isSamePoint(position, drag.lastApplied)) {
    drag.lastApplied = position;
    drag.host.moveTo(drag.entry.windowId, position.x, position.y, point);
  }
  return done;
}

function isPenGone({ pen, lastSampleAt }: PenWindowDrag, now: number): boolean {
  if (pen.isLifted()) return true;
  return !pen.hasTouched() && now - lastSampleAt >= COLOR_PICK_PEN_WINDOW_DRAG_QUIET_MS;
}
