import type { Rectangle } from '../../../common/geometry';
import {
  type ColorPickOpenDirection,
  resolveColorPickOpenDirection,
} from '../../../common/picker/openDirection';
import type { ColorPickWindowEntry, WorkAnchors } from '../../registry/pickers';

export function opensBesideCursor(direction: ColorPickOpenDirection): boolean {
  return direction === 'LEFT' || direction === 'RIGHT' || direction === 'CENTER';
}

/** What a placed window keeps between layouts: its vertical centre, or its two edges. */
function resolveWorkAnchors(direction: ColorPickOpenDirection, bounds: Rectangle): WorkAnchors {
  return opensBesideCursor(direction)
    ? { centerY: bounds.y + bounds.height / 2 }
    : { edges: edgesOf(bounds) };
}

/** Keeps the line that stays put when the next layout changes the window's height. */
export function captureWorkAnchors(entry: ColorPickWindowEntry, bounds: Rectangle): void {
  const direction = resolveColorPickOpenDirection(entry.config.openDirection);
  entry.workAnchors = resolveWorkAnchors(direction, bounds);
}

export function captureWorkEdges({ workAnchors }: ColorPickWindowEntry, bounds: Rectangle): void {
  workAnchors.edges = edgesOf(bounds);
}

/** The bottom edge stays as it was captured. */
export function captureWorkTop({ workAnchors }: ColorPickWindowEntry, bounds: Rectangle): void {
  const { top, bottom } = edgesOf(bounds);
  workAnchors.edges = { top, bottom: workAnchors.edges?.bottom ?? bottom };
}

function edgesOf({ y, height }: Rectangle): { top: number; bottom: number } {
  return { top: y, bottom: y + height };
}
