import { isSamePoint, type Point } from '../../common/geometry';
import { desktop } from '../../desktop/current';
import type { Timer } from '../../desktop/desktop';
import type { ColorPickWindowEntry } from '../picker/window/registry';
import { logger } from '../shell/logger';
import { readDragLayout } from './dragPlacement';
import {
  beginColorPickWindowPenResizeCapture,
  beginColorPickWindowsInkResizeCapture,
  drainColorPickWindowsInkResizeEvents,
  endColorPickWindowPenResizeCapture,
  endColorPickWindowsInkResizeCapture,
  getColorPickLegacyPenResizeSample,
  isColorPickLegacyPenTipDown,
} from './penInput';
import {
  type PenWindowDragSample,
  type PenWindowDragTrack,
  stepColorPickPenWindowDrag,
} from './penWindowDragStep';
import { isShown } from './visibleWindows';

// Windows: a page cannot move its window with a pen, so the window follows the pen as the native module
// sees it.

const COLOR_PICK_PEN_WINDOW_DRAG_POLL_MS = 4;
const COLOR_PICK_PEN_WINDOW_DRAG_QUIET_MS = 15_000;
/** A pen that bounces on the tablet has not been lifted. */
const COLOR_PICK_PEN_WINDOW_DRAG_TIP_RELEASE_MS = 24;
const COLOR_PICK_PEN_WINDOW_DRAG_POINTER_FINISH_GRACE_MS = 200;
const LEGACY_SAMPLE_VALID_MS = 100;

/** What the window manager does for the drag; windows are named by their id. */
export interface PenDragHost {
  /** From now on nothing but the pen moves the window. */
  begin(windowId: number): void;
  finish(windowId: number): void;
  moveTo(windowId: number, x: number, y: number, pointer: Point): void;
  isUserResizeActive(): boolean;
}

type Backend = 'window_pointer' | 'windows_ink' | 'legacy_pen';

interface PenWindowDrag {
  readonly entry: ColorPickWindowEntry;
  readonly host: PenDragHost;
  readonly backend: Backend;
  readonly startedAt: number;
  poll: Timer;
  track: PenWindowDragTrack;
  lastSampleAt: number;
  sawTipDown: boolean;
  tipReleaseAt?: number;
  legacyEventCount: number;
  lastApplied?: Point;
}

let activeDrag: PenWindowDrag | undefined;

export function getColorPickBandedPenDragWindowId(): number | null {
  return activeDrag?.entry.windowId ?? null;
}

export function isColorPickBandedPenDragFor(windowId: number): boolean {
  return activeDrag?.entry.windowId === windowId;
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
  if (activeDrag) host.finish(activeDrag.entry.windowId);

  const backend = chooseBackend(entry);
  if (!backend) {
    logger.warn('[color-pick-pen-drag] native pen position unavailable');
    return false;
  }
  const { x, y } = window.getBounds();
  const now = desktop.clock.now();
  host.begin(windowId);

  const isLegacy = backend === 'legacy_pen';
  const drag: PenWindowDrag = {
    entry,
    host,
    backend,
    startedAt: now,
    poll: desktop.clock.setInterval(() => pump(drag), COLOR_PICK_PEN_WINDOW_DRAG_POLL_MS),
    track: { originWindow: { x, y } },
    lastSampleAt: now,
    sawTipDown: isLegacy && isColorPickLegacyPenTipDown(),
    legacyEventCount: (isLegacy && getColorPickLegacyPenResizeSample()?.eventCount) || 0,
  };
  activeDrag = drag;
  logger.info(`[color-pick-pen-drag] begin windowId=${windowId} backend=${backend}`);
  return true;
}

function chooseBackend({ window }: ColorPickWindowEntry): Backend | undefined {
  if (beginColorPickWindowPenResizeCapture(window)) return 'window_pointer';
  if (beginColorPickWindowsInkResizeCapture()) return 'windows_ink';
  const hasLegacyPen = getColorPickLegacyPenResizeSample() || isColorPickLegacyPenTipDown();
  return hasLegacyPen ? 'legacy_pen' : undefined;
}

/** Ends the drag without telling the host; false when the window has none. */
export function releaseColorPickBandedPenWindowDrag(windowId: number, reason: string): boolean {
  if (!activeDrag || !isColorPickBandedPenDragFor(windowId)) return false;
  const { backend, poll } = activeDrag;
  activeDrag = undefined;
  desktop.clock.clearInterval(poll);
  if (backend === 'windows_ink') endColorPickWindowsInkResizeCapture();
  if (backend === 'window_pointer') endColorPickWindowPenResizeCapture();
  logger.info(`[color-pick-pen-drag] end windowId=${windowId} reason=${reason}`);
  return true;
}

/**
 * Whether a release that a page or the mouse hook reports is to be ignored, because the pen still holds
 * the window. A pen that was never seen touching is given a moment.
 */
export function shouldKeepColorPickBandedPenDrag(windowId: number, tipDown: boolean): boolean {
  if (!activeDrag || !isColorPickBandedPenDragFor(windowId)) return false;
  if (activeDrag.sawTipDown) return tipDown;
  const ageMs = desktop.clock.now() - activeDrag.startedAt;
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
  const ended = readSamples(drag).some(sample => applySample(drag, sample, now));
  // Moving the window may have ended the drag.
  if (activeDrag !== drag) return;
  if (ended || isPenGone(drag, now)) host.finish(windowId);
}

function readSamples(drag: PenWindowDrag): PenWindowDragSample[] {
  if (drag.backend !== 'legacy_pen') return drainColorPickWindowsInkResizeEvents();
  const sample = getColorPickLegacyPenResizeSample();
  if (!sample || sample.eventCount === drag.legacyEventCount) return [];
  if (sample.ageMs > LEGACY_SAMPLE_VALID_MS) return [];
  drag.legacyEventCount = sample.eventCount;
  return [{ eventType: 'move', pointerId: 1, x: sample.x, y: sample.y }];
}

/** Answers whether the sample ends the drag. */
function applySample(drag: PenWindowDrag, sample: PenWindowDragSample, now: number): boolean {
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

function isPenGone(drag: PenWindowDrag, now: number): boolean {
  if (isColorPickLegacyPenTipDown()) {
    drag.sawTipDown = true;
    drag.tipReleaseAt = undefined;
    return false;
  }
  if (!drag.sawTipDown) return now - drag.lastSampleAt >= COLOR_PICK_PEN_WINDOW_DRAG_QUIET_MS;
  drag.tipReleaseAt ??= now;
  return now - drag.tipReleaseAt >= COLOR_PICK_PEN_WINDOW_DRAG_TIP_RELEASE_MS;
}
