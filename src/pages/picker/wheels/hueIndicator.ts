/*
 * Paints the marker on a hue ring by stacking three rounded boxes on one centre, each smaller than
 * the one before. The canvas is first moved and turned, so that the boxes can be drawn around the
 * origin, and its state is put back at the end.
 */
import type { Point } from '../../../common/geometry';
import { getRadialHueIndicatorNodeDimensions } from '../state/looks/sectionSizes';
import type { ColorPickerSizeLevel } from '../state/looks/sizeLevel';

const CORNER_RADIUS = 2;
const OUTLINE_WIDTH = 1;
export const HUE_INDICATOR_OUTLINE_COLOR = 'rgb(0 0 0 / 30%)';

export const getHueIndicatorFill = (hue: number) => `hsl(${hue} 100% 50%)`;

interface HueIndicator {
  position: Point;
  /** Clockwise from the right, in degrees. */
  angle: number;
  hue: number;
}

/** A rounded bar across the hue ring: its hue inside a white frame, with a thin dark outline. */
export function drawHueIndicator(
  context: CanvasRenderingContext2D,
  { position, angle, hue }: HueIndicator,
  level: ColorPickerSizeLevel,
  isHovered: boolean,
): void {
  const [width, height] = getRadialHueIndicatorNodeDimensions(level, isHovered);
  const fillBox = (grow: number, color: string) => {
    const [w, h] = [width + 2 * grow, height + 2 * grow];
    context.beginPath();
    context.roundRect(-w / 2, -h / 2, w, h, CORNER_RADIUS + grow);
    context.fillStyle = color;
    context.fill();
  };
  context.save();
  context.translate(position.x, position.y);
  context.rotate((angle * Math.PI) / 180);
  fillBox(OUTLINE_WIDTH, HUE_INDICATOR_OUTLINE_COLOR);
  fillBox(0, '#ffffff');
  // A grow of -1 takes one pixel off each side and leaves a white rim: a 10 by 20 box gets a fill
  // of 8 by 18.
  fillBox(-1, getHueIndicatorFill(hue));
  context.restore();
}
