import { clamp } from '../../../../common/color/clamp';
import type { Point, Size } from '../../../../common/geometry';
import type { ComponentDragSourceKind } from './componentDragData';

type Bounds = Pick<DOMRect, 'left' | 'top' | 'right' | 'bottom'>;

/**
 * A new component has to be dragged into the workspace; for one that lies there, which only moves up
 * and down, it is enough that it overlaps.
 */
export function shouldAcceptColorPickerComponentDrop(
  sourceKind: ComponentDragSourceKind,
  pointer: Point,
  dragged: { top: number; bottom: number },
  { left, top, right, bottom }: Bounds,
): boolean {
  if (sourceKind === 'workspace') return dragged.bottom > top && dragged.top < bottom;
  return pointer.x >= left && pointer.x <= right && pointer.y >= top && pointer.y <= bottom;
}

/** Inside the panel, at its left and top edge when too large for it. */
export function getColorPickerConstrainedDragOverlayPosition(
  desired: Point,
  size: Size,
  panel: Bounds | null,
): Point {
  if (!panel) return desired;
  return {
    x: clamp(desired.x, panel.left, Math.max(panel.left, panel.right - size.width)),
    y: clamp(desired.y, panel.top, Math.max(panel.top, panel.bottom - size.height)),
  };
}

/** Cuts off what of a large overlay sticks out of the panel. */
export function getColorPickerDragOverlayClipPath(
  position: Point,
  size: Size,
  panel: Bounds | null,
  radius: number,
): string {
  const right = panel ? Math.max(0, position.x + size.width - panel.right) : 0;
  const bottom = panel ? Math.max(0, position.y + size.height - panel.bottom) : 0;
  return right || bottom ? `inset(0 ${right}px ${bottom}px 0 round ${radius}px)` : 'none';
}
