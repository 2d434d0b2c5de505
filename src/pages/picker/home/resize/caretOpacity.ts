import type { PanelHeightRange } from '../../components/panel/panelHeight';
import type { PanelEdge } from './edgeResize';

const DIMMED = 0.2;

/** The arrow that would lead beyond the panel's range is faint. */
export function getResizeCaretOpacity(
  edge: PanelEdge,
  height: number,
  { minimum, maximum }: PanelHeightRange,
): { up: number; down: number } {
  const shrink = height <= minimum + 1 ? DIMMED : 1;
  const grow = height >= maximum - 1 ? DIMMED : 1;
  return edge === 'top' ? { up: grow, down: shrink } : { up: shrink, down: grow };
}
