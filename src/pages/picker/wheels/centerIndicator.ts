/*
 * Draws the marker of the chosen colour onto a canvas as two filled discs, one over the other.
 */
import type { Point } from '../../../common/geometry';

const OUTER_RADIUS = 4.5;
const INNER_RADIUS = 3.5;
/**
 * Hovering enlarges the outer radius from 4.5 to 5.4 and the inner one from 3.5 to 4.375.
 */
const HOVERED_OUTER_SCALE = 6 / 5;
const HOVERED_INNER_SCALE = 5 / 4;

/** A dot of the colour with a white ring, and a thin dark line around it. */
export function drawCenterIndicator(
  context: CanvasRenderingContext2D,
  { x, y }: Point,
  color: string,
  isHovered: boolean,
): void {
  const drawDisc = (radius: number, scale: number, lineWidth: number, lineColor: string) => {
    context.beginPath();
    context.arc(x, y, radius * scale, 0, 2 * Math.PI);
    context.fillStyle = color;
    context.fill();
    context.lineWidth = lineWidth * scale;
    context.strokeStyle = lineColor;
    context.stroke();
  };
  // The larger disc comes first, or its fill would cover the white ring.
  drawDisc(OUTER_RADIUS, isHovered ? HOVERED_OUTER_SCALE : 1, 0.5, 'rgb(0 0 0 / 50%)');
  drawDisc(INNER_RADIUS, isHovered ? HOVERED_INNER_SCALE : 1, 1, '#ffffff');
}
