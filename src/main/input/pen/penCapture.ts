import { desktop } from '../../../desktop/current';
import type { DesktopWindow } from '../../../desktop/desktop';
import type { PenEvent } from '../../../desktop/nativeModule';
import {
  beginColorPickWindowPenResizeCapture,
  beginColorPickWindowsInkResizeCapture,
  drainColorPickWindowsInkResizeEvents,
  endColorPickWindowPenResizeCapture,
  endColorPickWindowsInkResizeCapture,
  getColorPickLegacyPenResizeSample,
  isColorPickLegacyPenTipDown,
} from './penInput';

// Windows: follows a pen that drags a window or its edge, by the best source there is. The legacy one
// knows only the newest position and whether the tip is down.

const LEGACY_SAMPLE_VALID_MS = 100;
/** A pen that bounces on the tablet has not been lifted. */
const TIP_RELEASE_MS = 24;

type PenBackend = 'window_pointer' | 'windows_ink' | 'legacy_pen';

/** In physical pixels. */
export type PenSample = Pick<PenEvent, 'eventType' | 'pointerId' | 'x' | 'y'>;

export interface PenCapture {
  readonly backend: PenBackend;
  /** False when only the legacy source is left, and that has never seen a pen. */
  readonly isUsable: boolean;
  /** How many positions the legacy source had by the start. */
  readonly legacyEventCount?: number;
  /** What the pen did since the last call, oldest first. */
  read(): PenSample[];
  /** The tip has touched since the start. */
  hasTouched(): boolean;
  /** The tip has touched and is up again; to be asked at each poll. */
  isLifted(): boolean;
  release(): void;
}

export function capturePen(window: DesktopWindow): PenCapture {
  const backend = chooseBackend(window);
  const isLegacy = backend === 'legacy_pen';
  const legacyEventCount = isLegacy ? getColorPickLegacyPenResizeSample()?.eventCount : undefined;
  let eventCount = legacyEventCount ?? 0;
  let hasTouched = isLegacy && isColorPickLegacyPenTipDown();
  let releasedAt: number | undefined;

  function readLegacy(): PenSample[] {
    const sample = getColorPickLegacyPenResizeSample();
    if (!sample || sample.eventCount === eventCount) return [];
    if (sample.ageMs > LEGACY_SAMPLE_VALID_MS) return [];
    eventCount = sample.eventCount;
    return [{ eventType: 'move', pointerId: 1, x: sample.x, y: sample.y }];
  }

  return {
    backend,
    isUsable: !isLegacy || legacyEventCount !== undefined || hasTouched,
    legacyEventCount,
    read: isLegacy ? readLegacy : drainColorPickWindowsInkResizeEvents,
    hasTouched: () => hasTouched,
    isLifted() {
      if (isColorPickLegacyPenTipDown()) {
        hasTouched = true;
        releasedAt = undefined;
      } else if (hasTouched) {
        releasedAt ??= desktop.clock.now();
      }
      return releasedAt !== undefined && desktop.clock.now() - releasedAt >= TIP_RELEASE_MS;
    },
    release() {
      if (backend === 'window_pointer') endColorPickWindowPenResizeCapture();
      if (backend === 'windows_ink') endColorPickWindowsInkResizeCapture();
    },
  };
}

function chooseBackend(window: DesktopWindow): PenBackend {
  if (beginColorPickWindowPenResizeCapture(window)) return 'window_pointer';
  return beginColorPickWindowsInkResizeCapture() ? 'windows_ink' : 'legacy_pen';
}
