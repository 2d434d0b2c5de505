import type { Rectangle } from '../../../common/geometry';
import {
  type ColorPickOpenDirection,
  resolveColorPickOpenDirection,
} from '../../../common/picker/openDirection';
import type { ColorPickWindowEntry } from '../../registry/pickers';

export function opensBesideCursor(direction: ColorPickOpenDirection): boolean {
  return direction === 'LEFT' || direction === 'RIGHT' || direction === 'CENTER';
}

/** What a placed window keeps between layouts: its vertical centre, or its two edges. */
function resolveWorkAnchors(
  direction: ColorPickOpenDirection,
  bounds: Rectangle,
): Pick<ColorPickWindowEntry, 'workVerticalCenterAnchorY' | 'workVerticalEdgeAnchor'> {
  return opensBesideCursor(direction)
    ? { workVerticalCenterAnchorY: bounds.y + bounds.height / 2 }
    : { workVerticalEdgeAnchor: { top: bounds.y, bottom: bounds.y + bounds.height } };
}

/** Keeps the line that stays put when the next layout changes the window's height. */
export function captureWorkAnchors(entry: ColorPickWindowEntry, bounds: Rectangle): void {
  const direction = resolveColorPickOpenDirection(entry.config.openDirection);
  const anchors = resolveWorkAnchors(direction, bounds);
  entry.workVerticalCenterAnchorY = anchors.workVerticalCenterAnchorY;
  entry.workVerticalEdgeAnchor = anchors.workVerticalEdgeAnchor;
}
