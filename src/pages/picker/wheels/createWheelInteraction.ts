/*
 * Supplies the rules by which a colour wheel turns points into colours, and leaves presses, drags
 * and messages to createPlaneInteraction. Points are relative to the canvas, and the hue bar, an
 * element of its own, is measured against the same corner. The look and the colour are peeked at
 * on each call, so a change in the middle of a drag counts from the next move, and nothing here
 * subscribes.
 */
import type { ReadonlySignal } from '@preact/signals-react';
import type { ColorInfo } from '../../../common/color/colorInfo';
import type { Point } from '../../../common/geometry';
import { getHueFromPoint } from '../../../workers/wheels/hueRing';
import {
  buildColorInfoFromHslUi,
  buildColorInfoFromHsvUi,
  buildColorInfoFromVhsvUi,
} from '../color/colorInfoBuilders';
import { hue, updateHue } from '../state/colors/activeColor';
import { getHueIndicatorDimensions } from '../state/looks/sectionSizes';
import { dismissColorPickerGuide } from '../sync/controller/dismissColorPickerGuide';
import { getCenterIndicatorPosition, getClampedCenterPoint } from './centerArea';
import { centerCoordinates } from './centerCoordinates';
import { checkClickArea } from './clickArea';
import {
  type ColorWheelLook,
  getLookGeometry,
  isComponentHovered,
  isPSHueRing,
} from './colorWheelLook';
import { createPlaneInteraction, type PlaneView } from './createPlaneInteraction';
import {
  getHueBarIndicatorRect,
  getHueFromBarPoint,
  isPointInHueBarHitArea,
  type MeasuredRect,
} from './hueBar';
import { applyCenterBallMove, applyCenterDrag } from './wheelEdits';

export function createWheelInteraction({
  look,
  getHueBar,
  ...view
}: PlaneView & { look: ReadonlySignal<ColorWheelLook>; getHueBar: () => Element | null }) {
  const getGeometry = () => getLookGeometry(look.peek());

  /** On the canvas; missing beside a hue ring. */
  function getHueBarRect(): MeasuredRect | undefined {
    // Measured anew on each call, so that scrolling or a changed layout cannot leave a stale place
    // behind.
    const canvas = view.getCanvas()?.getBoundingClientRect();
    const bar = getHueBar()?.getBoundingClientRect();
    if (!canvas || !bar) return undefined;
    const { width, height } = bar;
    return { left: bar.left - canvas.left, top: bar.top - canvas.top, width, height };
  }

  const getIndicatorPosition = () =>
    getCenterIndicatorPosition(look.peek().mode, getGeometry(), centerCoordinates.peek());

  // The indicator's place goes along because a press close to it takes the centre even beyond the
  // centre's edge.
  const findArea = (point: Point) =>
    checkClickArea(point, getGeometry(), look.peek().mode, getIndicatorPosition());

  function isOnHueBar(point: Point): boolean {
    const bar = getHueBarRect();
    if (!bar) return false;
    // Takes the hovered size when the wheel is hovered, so that the area that can be pressed
    // matches the larger indicator.
    const [width, height] = getHueIndicatorDimensions(
      look.peek().size,
      isComponentHovered(look.peek()),
    );
    return isPointInHueBarHitArea(
      point,
      bar,
      getHueBarIndicatorRect(bar, hue.peek(), width, height),
    );
  }

  // The style decides, not the place of the point, so a hue drag goes on when the pointer leaves
  // the ring or the bar. Undefined means that the bar is missing or has no width.
  function getHueAt(point: Point): number | undefined {
    if (look.peek().wheelStyle === 'ring') {
      return getHueFromPoint(point, getGeometry(), isPSHueRing.peek());
    }
    const bar = getHueBarRect();
    return bar && getHueFromBarPoint(point, bar);
  }

  const pickCenter = (point: Point) => applyCenterDrag(point, getGeometry(), look.peek().mode);

  return createPlaneInteraction(view, {
    getIndicatorPosition,
    getColorInfo: () => getWheelColorInfo(look.peek()),
    // The centre goes first: a point that both it and the hue bar's area would take counts as the
    // centre. In the bar layout checkClickArea never answers 'hueRing', so there the hue is found
    // through isOnHueBar alone.
    findPart(point) {
      const area = findArea(point);
      if (area === 'centerArea') return 'center';
      return area === 'hueRing' || isOnHueBar(point) ? 'hue' : undefined;
    },
    // Serves the place of the preview ring; pickCenter is given the pointer's own point.
    clampToCenter: point => getClampedCenterPoint(point, getGeometry(), look.peek().mode),
    pickHue(point) {
      const next = getHueAt(point);
      // Compared with undefined because 0 is a hue too.
      if (next !== undefined) updateHue(next);
    },
    pickCenter,
    moveCenter: (dx, dy) => applyCenterBallMove(dx, dy, look.peek().mode),
    takePlace(point) {
      // A place that hits no part of the wheel leaves the colour as it is.
      if (findArea(point)) pickCenter(point);
    },
    dismissGuide: () => dismissColorPickerGuide(view.post),
    // Every hue on the way counts as chosen.
    getDragOption: (part, isPress) => (part === 'hue' || isPress ? 'down' : 'move'),
    movesOncePerFrame: true,
  });
}

/** The colour in the space that the wheel shows, so that its numbers are kept. */
function getWheelColorInfo({ mode }: ColorWheelLook): ColorInfo {
  // Holds a pair of numbers for each space, and the mode picks the pair; a mode that is neither
  // 'hsl' nor 'vhsv' gets the HSV one.
  const color = centerCoordinates.peek();
  const h = hue.peek();
  if (mode === 'hsl') return buildColorInfoFromHslUi(h, color.saturation, color.lightness);
  return mode === 'vhsv'
    ? buildColorInfoFromVhsvUi(h, color.vhsvSaturation, color.vhsvValue)
    : buildColorInfoFromHsvUi(h, color.hsvSaturation, color.hsvValue);
}
