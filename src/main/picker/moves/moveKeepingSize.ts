import type { Point, Rectangle, Size } from '../../../common/geometry';
import { getRuntimeSize } from '../../registry/lookups';
import type { ColorPickWindowEntry, VisibleWorkContent } from '../../registry/pickers';
import { setPositionKeepingSize } from '../window/bounds';
import { captureWorkAnchors } from '../window/workAnchors';
import { runProgrammaticWindowMove } from './ownMoves';

/**
 * Moves a window on the system's behalf, inside `workArea` if given, and anchors its layout there.
 * Answers where it stands now, or nothing when the user holds the window.
 */
export function moveKeepingSize(
  entry: ColorPickWindowEntry,
  { x, y }: Point,
  options: { size?: Size; workArea?: Rectangle; visibleContent?: VisibleWorkContent } = {},
): Point | undefined {
  const { workArea, visibleContent, size = getRuntimeSize(entry) } = options;
  let placed: Point | undefined;
  runProgrammaticWindowMove(entry, () => {
    placed = setPositionKeepingSize(entry.window, x, y, size, workArea, visibleContent);
    captureWorkAnchors(entry, { ...size, ...placed });
  });
  return placed;
}
