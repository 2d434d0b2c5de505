import type { Point, Rectangle, Size } from '../../../common/geometry';
import { setColorPickWindowPositionKeepingSize } from '../window/bounds';
import { getColorPickWindowRuntimeSize } from '../window/lookups';
import type { ColorPickWindowEntry, VisibleWorkContent } from '../window/registry';
import { captureColorPickWindowWorkAnchors } from '../window/workAnchors';
import { runProgrammaticWindowMove } from './ownMoves';

/**
 * Moves a window on the system's behalf, inside `workArea` if given, and anchors its layout there.
 * Answers where it stands now, or nothing when the user holds the window.
 */
export function moveColorPickWindowKeepingSize(
  entry: ColorPickWindowEntry,
  { x, y }: Point,
  options: { size?: Size; workArea?: Rectangle; visibleContent?: VisibleWorkContent } = {},
): Point | undefined {
  const { workArea, visibleContent, size = getColorPickWindowRuntimeSize(entry) } = options;
  let placed: Point | undefined;
  runProgrammaticWindowMove(entry, () => {
    placed = setColorPickWindowPositionKeepingSize(
      entry.window,
      x,
      y,
      size,
      workArea,
      visibleContent,
    );
    captureColorPickWindowWorkAnchors(entry, { ...size, ...placed });
  });
  return placed;
}
