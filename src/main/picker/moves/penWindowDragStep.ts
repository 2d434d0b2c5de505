import type { Point } from '../../../common/geometry';
import type { PenSample } from '../../input/pen/penCapture';
import { resolveColorPickTopBandedDragPosition } from '../window/visibleContent';

/** Where the window and the pen were when the drag began; the pen is unknown until its first sample. */
export interface PenWindowDragTrack {
  originWindow: Point;
  originPen?: Point;
  pointerId?: number;
}

interface PenWindowDragStep {
  track: PenWindowDragTrack;
  /** The window's new corner, if the sample moves it. */
  position?: Point;
  done: boolean;
}

/** The window moves as far as the pen has moved since its first sample. */
export function stepColorPickPenWindowDrag(
  track: PenWindowDragTrack,
  { eventType, pointerId, x, y }: PenSample,
  layout: { bandOffsetY: number; workAreaTop: number },
): PenWindowDragStep {
  if (eventType === 'cancel') return { track, done: true };
  const done = eventType === 'up';
  if (!Number.isFinite(x) || !Number.isFinite(y)) return { track, done };
  const { originWindow, originPen } = track;
  if (track.pointerId !== undefined && track.pointerId !== pointerId) return { track, done: false };
  if (!originPen) return { track: { originWindow, originPen: { x, y }, pointerId }, done };
  const position = resolveColorPickTopBandedDragPosition({
    x: originWindow.x + (x - originPen.x),
    y: originWindow.y + (y - originPen.y),
    ...layout,
  });
  return { track, position, done };
}
