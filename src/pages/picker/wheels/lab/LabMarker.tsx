/*
 * Shows the present colour as one marker on the plane and one on the lightness axis. The two style
 * functions turn colour, range and look into a place, a size and a fill, and LabMarker writes them
 * straight to its element from a signal effect.
 */
import { effect } from '@preact/signals-react';
import { type CSSProperties, useLayoutEffect, useRef } from 'react';
import type { Point } from '../../../../common/geometry';
import { currentColor } from '../../state/colors/activeColor';
import { getHueIndicatorDimensions, getLABLayout } from '../../state/looks/sectionSizes';
import { isComponentHovered } from '../colorWheelLook';
import { labCoordinates, labLightness, labRange } from './labCoordinates';
import type { LabLook } from './labLook';
import { getLAxisIndicatorPosition, getSelectionCirclePosition } from './labPanel';

const CURSOR_SIZE = 9;
const HOVERED_CURSOR_SIZE = 11;

/** Marks the present colour. What `getStyle` reads moves it without rendering anything. */
export function LabMarker({
  getStyle,
  cornerRadius,
  ...attributes
}: {
  getStyle: () => CSSProperties;
  cornerRadius: number;
  'data-color-picker-lab-cursor'?: '';
}) {
  const ref = useRef<HTMLDivElement>(null);
  // The stop function that effect returns serves as React's cleanup. A getStyle written inline is
  // new at each rendering of its owner, so the effect then starts again.
  useLayoutEffect(
    () =>
      effect(() => {
        // Without an element the styles go to a throwaway object, but getStyle still runs and the
        // signals it reads stay subscribed.
        Object.assign(ref.current?.style ?? {}, getStyle());
      }),
    [getStyle],
  );
  return (
    <div
      {...attributes}
      ref={ref}
      aria-hidden={true}
      className="pointer-events-none absolute -translate-1/2 border border-white shadow-[0_0_0_0.5px_rgb(0_0_0/50%)]"
      style={{ borderRadius: cornerRadius }}
    />
  );
}

/** On the plane. */
export function getLabCursorStyle(look: LabLook): CSSProperties {
  const layout = getLABLayout(look.size);
  const size = isComponentHovered(look) ? HOVERED_CURSOR_SIZE : CURSOR_SIZE;
  const place = getSelectionCirclePosition(labCoordinates.value, labRange.value, layout);
  return getMarkerStyle(place, size, size);
}

/** On the lightness axis. */
export function getLAxisIndicatorStyle(look: LabLook): CSSProperties {
  const layout = getLABLayout(look.size);
  const place = getLAxisIndicatorPosition(labLightness.value, labRange.value, layout);
  return getMarkerStyle(place, ...getHueIndicatorDimensions(look.size, isComponentHovered(look)));
}

/**
 * The point is the marker's middle, since its class shifts it back by half its size. A cursor that
 * grows from 9 to 11 thus stays centred.
 */
const getMarkerStyle = ({ x, y }: Point, width: number, height: number): CSSProperties => ({
  left: `${x}px`,
  top: `${y}px`,
  width: `${width}px`,
  height: `${height}px`,
  backgroundColor: currentColor.value,
});
