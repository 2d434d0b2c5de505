import { clamp } from '../../../../common/color/clamp';
import type { Point, Size } from '../../../../common/geometry';
import type { ComponentDragSourceKind } from './componentDragData';

export type Bounds = Pick<DOMRect, 'left' | 'top' | 'right' | 'bottom'>;

export function isColorPickerPointWithinRect(x: number, y: number, rect: Bounds): boolean {
  return x >= rect.left && x <= rect.right && y >= rect.top && y <= rect.bottom;
}

export function getColorPickerRectIntersection(a: Bounds, b: Bounds): Bounds | null {
  const left = Math.max(a.left, b.left);
  const top = Math.max(a.top, b.top);
  const right = Math.min(a.right, b.right);
  const bottom = Math.min(a.bottom, b.bottom);
  return left < right && top < bottom ? { left, top, right, bottom } : null;
}

/**
 * A new component has to be dragged into the workspace; for one that lies there, which only moves up
 * and down, it is enough that it overlaps.
 */
export function shouldAcceptColorPickerComponentDrop(
  sourceKind: ComponentDragSourceKind,
  pointer: Point,
  dragged: { top: number; bottom: number },
  visible: Bounds | null,
): boolean {
  if (!visible) return false;
  if (sourceKind === 'palette') return isColorPickerPointWithinRect(pointer.x, pointer.y, visible);
  return dragged.bottom > visible.top && dragged.top < visible.bottom;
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
