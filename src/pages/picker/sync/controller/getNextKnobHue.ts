import type { ColorWheelStyle } from '../../../../common/picker/colorModes';

/** What decides in which direction hues grow on the wheel. */
interface WheelDirection {
  application: string | undefined;
  layoutStyle: ColorWheelStyle;
}

/** The knob turns the hue the way it lies on screen: the ring of "PS" runs the other way round. */
export function getNextKnobHue(
  hue: number,
  step: number,
  reverse: boolean,
  { application, layoutStyle }: WheelDirection,
): number {
  const isRingReversed = application === 'PS' && layoutStyle === 'ring';
  const turned = hue + (reverse === isRingReversed ? step : -step);
  return ((turned % 360) + 360) % 360;
}
