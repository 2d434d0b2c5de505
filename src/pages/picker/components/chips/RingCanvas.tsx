/*
 * Puts selection rings on canvases, sharp at the screen's pixel ratio. Each component works out a
 * geometry in device pixels from its CSS size and hands it to a drawing function, again whenever
 * size, ratio or colour changes. The chip's ring is drawn only while it is visible; the capsule's
 * is drawn as soon as it is mounted.
 */
import { useLayoutEffect, useRef } from 'react';
import { useDevicePixelRatio } from '../../../kit/devicePixelRatio';
import {
  drawCapsuleRing,
  drawCircleSelectedRing,
  drawRoundedSquareSelectedRing,
  getCircleSelectedDeviceGeometry,
  getRectRingDeviceGeometry,
} from './selectedRing';

export type ColorChipShape = 'circle' | 'rounded-square';

/** The ring of a selected chip, which fades by its opacity. Most chips never need theirs drawn. */
export function ChipSelectedRingCanvas({
  size,
  shape,
  radiusCss,
  ringColor,
  opacity,
}: {
  size: number;
  shape: ColorChipShape;
  /**
   * In CSS pixels, unlike the geometry, so the ratio is passed along with it for drawing. Circles
   * ignore it.
   */
  radiusCss: number;
  ringColor: string;
  opacity: number;
}) {
  const canvasRef = useRef<HTMLCanvasElement>(null);
  const ratio = useDevicePixelRatio();
  // The canvas is laid out at the size that belongs to its device pixels, so that the browser need
  // not rescale the drawing.
  const { cssSize } = getCircleSelectedDeviceGeometry(size, ratio);
  const isShown = opacity > 0;

  // A layout effect runs before the browser paints, so a new ring does not appear empty for a
  // frame.
  useLayoutEffect(() => {
    const canvas = canvasRef.current;
    // When hidden, the last drawing stays on the canvas and can fade out. Changes made meanwhile
    // are caught up on once `isShown` turns true, as it is a dependency.
    if (!canvas || !isShown) return;
    const geometry = getCircleSelectedDeviceGeometry(size, ratio);
    if (shape === 'circle') drawCircleSelectedRing(canvas, geometry, ringColor);
    else drawRoundedSquareSelectedRing(canvas, geometry, radiusCss, ratio, ringColor);
  }, [isShown, size, ratio, shape, radiusCss, ringColor]);

  return (
    <canvas
      ref={canvasRef}
      data-color-picker-selected-ring={shape}
      data-color-picker-selected-ring-color={ringColor}
      className="shrink-0 transition-opacity duration-100 ease-out"
      style={{ width: cssSize, height: cssSize, opacity }}
    />
  );
}

/** A ring around the whole of its parent, which is `width` × `height` CSS pixels large. */
export function CapsuleRingCanvas({
  width,
  height,
  ringColor,
}: {
  width: number;
  height: number;
  ringColor: string;
}) {
  const canvasRef = useRef<HTMLCanvasElement>(null);
  const ratio = useDevicePixelRatio();

  // No visibility check here: whoever mounts this component wants the ring, and removes it by
  // unmounting.
  useLayoutEffect(() => {
    const canvas = canvasRef.current;
    if (canvas) drawCapsuleRing(canvas, getRectRingDeviceGeometry(width, height, ratio), ringColor);
  }, [width, height, ratio, ringColor]);

  return (
    <canvas
      ref={canvasRef}
      data-color-picker-color-slot-ring=""
      className="pointer-events-none absolute inset-0 size-full"
    />
  );
}
