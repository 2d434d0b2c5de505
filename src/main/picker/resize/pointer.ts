import { desktop } from '../../../desktop/current';
import type { DesktopWindow, Timer } from '../../../desktop/desktop';
import { capturePen, type PenCapture } from '../../input/pen/penCapture';
import { logger } from '../../shell/logger';

// Who tells where the pointer is during a resize. The mouse is followed by the global input hook; a pen
// on Windows has to be asked.

const PEN_POLL_MS = 4;

export interface ResizePointer {
  readonly backend: PenCapture['backend'] | 'legacy_mouse';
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
  const pen = desktop.os === 'win32' && pointerType === 'pen' ? capturePen(window) : undefined;
  const backend = pen?.backend ?? 'legacy_mouse';
  logger.info(
    `[color-pick-resize-input] begin pointerType=${pointerType} backend=${backend} ` +
      `pointerY=${pointerScreenY} penEventCount=${pen?.legacyEventCount ?? -1}`,
  );
  let poll: Timer;
  return {
    backend,
    follow(on) {
      if (pen) poll = desktop.clock.setInterval(() => readPen(pen, on), PEN_POLL_MS);
    },
    release() {
      desktop.clock.clearInterval(poll);
      pen?.release();
    },
  };
}

/** Only the last of several positions in a row counts. */
function readPen(pen: PenCapture, on: ResizePointerEvents): void {
  let latestY: number | undefined;
  const deliver = () => {
    if (latestY !== undefined) on.move(latestY);
    latestY = undefined;
  };
  for (const { eventType, x, y } of pen.read()) {
    if (eventType === 'up' || eventType === 'cancel') {
      deliver();
      on.end(eventType === 'up');
      return;
    }
    latestY = desktop.displays.physicalToLogical({ x, y }).y;
  }
  deliver();
  // Only this source does not tell the release itself.
  if (pen.backend === 'legacy_pen' && pen.isLifted()) on.end(true);
}
