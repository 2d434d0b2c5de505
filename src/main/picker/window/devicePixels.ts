import { colorPickDevicePixelQuantum } from '../../../common/devicePixelQuantum';
import type { Rectangle } from '../../../common/geometry';

// On displays with a fractional scale factor a window drawn between two device pixels is blurred, and
// its edges flicker when it moves. Such windows stand on multiples of a quantum.

function snapDevicePixelEdgeDown(value: number, quantum: number): number {
  return Math.floor(value / quantum) * quantum;
}

function snapDevicePixelSpan(length: number, quantum: number): number {
  return Math.max(quantum, Math.ceil(length / quantum) * quantum);
}

/** Whole logical pixels, with a size of at least 1 × 1. */
export function roundBounds(bounds: Rectangle): Rectangle {
  return {
    x: Math.round(bounds.x),
    y: Math.round(bounds.y),
    width: Math.max(1, Math.round(bounds.width)),
    height: Math.max(1, Math.round(bounds.height)),
  };
}

export function snapBoundsToDevicePixels(bounds: Rectangle, scaleFactor: number): Rectangle {
  const { x, y, width, height } = roundBounds(bounds);
  const quantum = colorPickDevicePixelQuantum(scaleFactor);
  return {
    x: snapDevicePixelEdgeDown(x, quantum),
    y: snapDevicePixelEdgeDown(y, quantum),
    width: snapDevicePixelSpan(width, quantum),
    height: snapDevicePixelSpan(height, quantum),
  };
}

/** For each step of a drag: only the position snaps, so that a drag never changes the size. */
export function resolveColorPickDragBoundsKeepingSize(
  drag: Rectangle & { scaleFactor: number },
): Rectangle {
  const { x, y, width, height } = roundBounds(drag);
  const quantum = colorPickDevicePixelQuantum(drag.scaleFactor);
  return {
    x: snapDevicePixelEdgeDown(x, quantum),
    y: snapDevicePixelEdgeDown(y, quantum),
    width,
    height,
  };
}
