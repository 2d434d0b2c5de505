import type { Point, Rectangle, Size } from '../../common/geometry';

/**
 * The user pulls at an edge or corner ("n", "se"); `moved` is where the window would stand if it came along
 * as a whole. The opposite edge stays, also when the window can't get any smaller.
 */
export function resizeByEdge(
  { x, y, width, height }: Rectangle,
  edge: string,
  moved: Point,
  smallest: Size,
): Rectangle {
  const isWest = edge.includes('w');
  const isNorth = edge.includes('n');
  const growX = isWest ? x - moved.x : edge.includes('e') ? moved.x - x : 0;
  const growY = isNorth ? y - moved.y : edge.includes('s') ? moved.y - y : 0;
  const newWidth = Math.max(smallest.width, width + growX);
  const newHeight = Math.max(smallest.height, height + growY);
  return {
    x: isWest ? x + width - newWidth : x,
    y: isNorth ? y + height - newHeight : y,
    width: newWidth,
    height: newHeight,
  };
}
