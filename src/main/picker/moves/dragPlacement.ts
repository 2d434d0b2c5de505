import type { Point, Rectangle, Size } from '../../../common/geometry';
import { desktop } from '../../../desktop/current';
import type { DesktopWindow } from '../../../desktop/desktop';
import type { ColorPickWindowEntry } from '../../registry/pickers';
import { resolveColorPickDragBoundsKeepingSize } from '../window/devicePixels';
import { resolveColorPickTopBandedDragPosition } from '../window/visibleContent';

/** What the window manager does for one step of a drag. */
interface DragPlacementHost {
  begin(): void;
  snapBounds(bounds: Rectangle): Rectangle;
  commitBounds(bounds: Rectangle): void;
  markMoving(bounds: Rectangle): void;
}

/** Puts the window's corner there; its size stays what it was when the drag began. */
export function placeColorPickWindowDuringDrag(
  entry: ColorPickWindowEntry,
  x: number,
  y: number,
  pointer: Point | undefined,
  host: DragPlacementHost,
): void {
  host.begin();
  const size = pinDragSize(entry, host.snapBounds);
  const layout = readDragLayout(entry, pointer ?? desktop.displays.cursor());
  const position = resolveColorPickTopBandedDragPosition({ x, y, ...layout });
  const scaleFactor =
    desktop.os === 'win32' ? desktop.displays.matching({ ...position, ...size }).scaleFactor : 1;
  const bounds = resolveColorPickDragBoundsKeepingSize({ ...position, ...size, scaleFactor });

  fixWindowSize(entry.window, bounds);
  host.commitBounds(bounds);
  host.markMoving(bounds);
}

/** The next drag finds its own size. */
export function releaseDragSize(entry: ColorPickWindowEntry): void {
  entry.dragSize = undefined;
}

function pinDragSize(
  entry: ColorPickWindowEntry,
  snapBounds: DragPlacementHost['snapBounds'],
): Size {
  if (!entry.dragSize) {
    const { width, height } = snapBounds(entry.window.getBounds());
    entry.dragSize = { width, height };
  }
  return entry.dragSize;
}

/** The empty band above the panel may leave the work area, the panel may not. */
export function readDragLayout(
  { layout: { visibleContent } }: ColorPickWindowEntry,
  pointer: Point,
): { bandOffsetY: number; workAreaTop: number } {
  return {
    bandOffsetY: visibleContent?.anchor === 'top' ? visibleContent.offsetY : 0,
    workAreaTop: desktop.displays.nearestTo(pointer).workArea.y,
  };
}

function fixWindowSize(window: DesktopWindow, { width, height }: Size): void {
  const isSet = (limit: Size) => limit.width === width && limit.height === height;
  const limitsMaximum = desktop.os === 'win32';
  if (isSet(window.getMinimumSize()) && (!limitsMaximum || isSet(window.getMaximumSize()))) return;
  // The limits may never cross on their way to the new size.
  window.setMinimumSize({ width: 1, height: 1 });
  if (limitsMaximum) window.setMaximumSize({ width, height });
  window.setMinimumSize({ width, height });
}
