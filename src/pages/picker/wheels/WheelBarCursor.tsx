/*
 * Moves a dot by a signal effect instead of by renders. A change of colour flows from
 * `centerCoordinates` through `getCenterIndicatorPosition` straight into the element's style.
 */
import { effect, type ReadonlySignal } from '@preact/signals-react';
import { useLayoutEffect, useRef } from 'react';
import type { ColorWheelMode } from '../../../common/picker/colorModes';
import type { ColorWheelGeometry } from '../../../workers/wheels/wheelGeometry';
import { currentColor } from '../state/colors/activeColor';
import { getCenterIndicatorPosition } from './centerArea';
import { centerCoordinates } from './centerCoordinates';
import { isComponentHovered } from './colorWheelLook';

const SIZE = 8;
const HOVERED_SIZE = 10;

/** The colour's place in the centre of a wheel with a hue bar. */
export function WheelBarCursor({
  mode,
  geometry,
  disabled,
  instanceId,
  isPreviewShown,
}: {
  mode: ColorWheelMode;
  /**
   * Must keep its identity between renders, or the effect is torn down and set up again.
   */
  geometry: ColorWheelGeometry;
  disabled: boolean;
  instanceId: string;
  /** The preview ring takes its place. */
  isPreviewShown: ReadonlySignal<boolean>;
}) {
  const ref = useRef<HTMLDivElement>(null);

  // Runs before the browser paints, so the dot, which has no position in its markup, does not show
  // unplaced. The returned disposer ends the subscription.
  useLayoutEffect(
    () =>
      effect(() => {
        // In `hsv` mode, with a square of 100 px, saturation 25 and value 80 give a point 25 px
        // right of and 20 px below its top left corner.
        const { x, y } = getCenterIndicatorPosition(mode, geometry, centerCoordinates.value);
        const size = `${isComponentHovered({ instanceId, disabled }) ? HOVERED_SIZE : SIZE}px`;
        Object.assign(ref.current?.style ?? {}, {
          display: isPreviewShown.value ? 'none' : 'block',
          left: `${x}px`,
          top: `${y}px`,
          width: size,
          height: size,
          backgroundColor: currentColor.value,
        });
      }),
    [mode, geometry, disabled, instanceId, isPreviewShown],
  );

  return (
    <div
      ref={ref}
      data-color-picker-bar-cursor=""
      aria-hidden={true}
      className="pointer-events-none absolute -translate-1/2 rounded-full border border-white shadow-[0_0_0_0.5px_rgb(0_0_0/50%)]"
    />
  );
}
