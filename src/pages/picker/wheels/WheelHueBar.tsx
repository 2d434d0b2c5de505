/*
 * Paints a strip of all hues with an indicator that follows the `hue` signal. The effect writes
 * the indicator's style and the slider's value directly, so turning the hue renders nothing.
 */
import { effect } from '@preact/signals-react';
import { type Ref, useLayoutEffect, useRef } from 'react';
import { cn } from '../../kit/cn';
import { t } from '../../kit/translations';
import { hue } from '../state/colors/activeColor';
import { getHueIndicatorDimensions } from '../state/looks/sectionSizes';
import type { ColorPickerSizeLevel } from '../state/looks/sizeLevel';
import { isComponentHovered } from './colorWheelLook';
import { getHueIndicatorFill, HUE_INDICATOR_OUTLINE_COLOR } from './hueIndicator';

/**
 * Six equal steps of 60 degrees, as 60 / 360 is 16.67%. Red stands at both ends because 0 and 360
 * are the same hue.
 */
const HUES =
  'linear-gradient(to right, #ff0000 0%, #ffff00 16.67%, #00ff00 33.33%, #00ffff 50%, #0000ff 66.67%, #ff00ff 83.33%, #ff0000 100%)';

/** Shows the hue below the centre of a wheel. Presses on it reach the wheel, which measures it. */
export function WheelHueBar({
  height,
  disabled,
  size,
  instanceId,
  ref,
}: {
  height: number;
  disabled: boolean;
  size: ColorPickerSizeLevel;
  instanceId: string;
  /**
   * Goes to the strip itself and not to the indicator, since the strip is what gets measured.
   */
  ref: Ref<HTMLDivElement>;
}) {
  const indicatorRef = useRef<HTMLDivElement>(null);

  useLayoutEffect(
    () =>
      effect(() => {
        const indicator = indicatorRef.current;
        if (!indicator) return;
        const isHovered = isComponentHovered({ instanceId, disabled });
        // This `height` is the indicator's and hides the prop of the same name, which is the
        // strip's.
        const [width, height] = getHueIndicatorDimensions(size, isHovered);
        // A hue of 90 gives `left: 25%`; the translate class centres the indicator on that spot.
        Object.assign(indicator.style, {
          width: `${width}px`,
          height: `${height}px`,
          left: `${(hue.value / 360) * 100}%`,
          backgroundColor: getHueIndicatorFill(hue.value),
        });
        // Set by hand on the strip. The markup keeps a constant 0, which React does not write
        // again on a later render. Rounding down turns 359.9 into 359, within `aria-valuemax`.
        indicator.parentElement?.setAttribute('aria-valuenow', `${Math.floor(hue.value)}`);
      }),
    [size, instanceId, disabled],
  );

  return (
    <div
      ref={ref}
      role="slider"
      tabIndex={-1}
      aria-label={t('ColorPick.hue')}
      aria-valuemin={0}
      aria-valuemax={359}
      aria-valuenow={0}
      className={cn('relative min-w-0 flex-1 rounded-[2px]', disabled && 'pointer-events-none')}
      style={{ height, background: HUES }}
    >
      <div
        ref={indicatorRef}
        aria-hidden={true}
        className="absolute top-1/2 -translate-1/2 rounded-[2px] border border-white"
        style={{ boxShadow: `0 0 0 1px ${HUE_INDICATOR_OUTLINE_COLOR}` }}
      />
    </div>
  );
}
