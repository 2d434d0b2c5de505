import { desktop } from '../../../desktop/current';
import type { DesktopWindow, Timer } from '../../../desktop/desktop';
import {
  beginColorPickWindowPenResizeCapture,
  beginColorPickWindowsInkResizeCapture,
  drainColorPickWindowsInkResizeEvents,
  endColorPickWindowPenResizeCapture,
  endColorPickWindowsInkResizeCapture,
  getColorPickLegacyPenResizeSample,
  isColorPickLegacyPenTipDown,
} from '../../input/penInput';
import { logger } from '../../shell/logger';

// Who tells where the pointer is during a resize. The mouse is followed by the global input hook; a pen
// on Windows has to be asked.

const PEN_POLL_MS = 4;
const LEGACY_PEN_SAMPLE_VALID_MS = 100;
/** A pen that bounces on the tablet has not been lifted. */
const LEGACY_PEN_RELEASE_MS = 24;

type ResizeInputBackend = 'window_pointer' | 'windows_ink' | 'legacy_pen' | 'legacy_mouse';

export interface ResizePointer {
  readonly backend: ResizeInputBackend;
  /** Reports the pen from now on; a mouse reports itself. */
  follow(on: ResizePointerEvents): void;
  release(): void;
}

interface ResizePointerEvents {
  /** In logical pixels. */
  move(screenY: number): void;
  end(commit: boolean): void;
}

export function captureResizePointer(
  window: DesktopWindow,
  pointerType: 'pen' | 'mouse',
  pointerScreenY: number,
): ResizePointer {
  const backend = chooseBackend(window, pointerType);
  const sample = backend === 'legacy_pen' ? getColorPickLegacyPenResizeSample() : null;
  logger.info(
    `[color-pick-resize-input] begin pointerType=${pointerType} backend=${backend} ` +
      `pointerY=${pointerScreenY} penEventCount=${sample?.eventCount ?? -1}`,
  );
  let poll: Timer;
  return {
    backend,
    follow(on) {
      if (backend === 'legacy_mouse') return;
      const read =
        backend === 'legacy_pen' ? readLegacyPen(on, sample?.eventCount ?? 0) : () => readPen(on);
      poll = desktop.clock.setInterval(read, PEN_POLL_MS);
    },
    release() {
      desktop.clock.clearInterval(poll);
      if (backend === 'window_pointer') endColorPickWindowPenResizeCapture();
      if (backend === 'windows_ink') endColorPickWindowsInkResizeCapture();
    },
  };
}

function chooseBackend(window: DesktopWindow, pointerType: 'pen' | 'mouse'): ResizeInputBackend {
  if (desktop.os !== 'win32' || pointerType !== 'pen') return 'legacy_mouse';
  if (beginColorPickWindowPenResizeCapture(window)) return 'window_pointer';
  return beginColorPickWindowsInkResizeCapture() ? 'windows_ink' : 'legacy_pen';
}

/** Only the last of several positions in a row counts. */
function readPen(on: ResizePointerEvents): void {
  let latestY: number | undefined;
  const deliver = () => {
    if (latestY !== undefined) on.move(latestY);
    latestY = undefined;
  };
  for (const { eventType, x, y } of drainColorPickWindowsInkResizeEvents()) {
    if (eventType === 'up' || eventType === 'cancel') {
      deliver();
      on.end(eventType === 'up');
      return;
    }
    latestY = desktop.displays.physicalToLogical({ x, y }).y;
  }
  deliver();
}

function readLegacyPen(on: ResizePointerEvents, firstEventCount: number): () => void {
  let eventCount = firstEventCount;
  let sawTipDown = isColorPickLegacyPenTipDown();
  let releasedAt: number | undefined;
  return () => {
    const sample = getColorPickLegacyPenResizeSample();
    const isNew = sample && sample.eventCount !== eventCount;
    if (isNew && sample.ageMs <= LEGACY_PEN_SAMPLE_VALID_MS) {
      eventCount = sample.eventCount;
      on.move(desktop.displays.physicalToLogical(sample).y);
    }
    if (isColorPickLegacyPenTipDown()) {
      sawTipDown = true;
      releasedAt = undefined;
    } else if (sawTipDown) {
      releasedAt ??= desktop.clock.now();
      if (desktop.clock.now() - releasedAt >= LEGACY_PEN_RELEASE_MS) on.end(true);
    }
  };
}
