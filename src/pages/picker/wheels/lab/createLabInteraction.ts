/*
 * Supplies the shared plane interaction with what is particular to the Lab panel. Points are
 * turned into a and b or into L by the panel's geometry, and chooseLabCoordinates stores them in
 * the space in use. The panel's signals are read with peek, so a caller inside an effect is not
 * subscribed to them.
 */
import type { ReadonlySignal } from '@preact/signals-react';
import { clamp } from '../../../../common/color/clamp';
import type { Point } from '../../../../common/geometry';
import { ColorPickerMessageKey } from '../../state/messages/messageBus';
import { getControlledColorInfo } from '../../sync/colors/controlledColor';
import { createPlaneInteraction, type PlaneView } from '../createPlaneInteraction';
import { chooseLabCoordinates, labCoordinates, labRange } from './labCoordinates';
import {
  clampToMainCanvas,
  getLabABFromPoint,
  getLabAxisValueFromPointX,
  getLabMouseArea,
  getSelectionCirclePosition,
  isPointInLabMainCanvas,
  type LabPanelGeometry,
} from './labPanel';

/** In the units of either space, for each unit of the ball. */
const LAB_BALL_SENSITIVITY = 0.125;

export function createLabInteraction({
  geometry,
  ...view
}: PlaneView & { geometry: ReadonlySignal<LabPanelGeometry> }) {
  const getIndicatorPosition = () =>
    getSelectionCirclePosition(labCoordinates.peek(), labRange.peek(), geometry.peek());

  const pickCenter = (point: Point) =>
    chooseLabCoordinates(getLabABFromPoint(point, labRange.peek(), geometry.peek()));

  return createPlaneInteraction(view, {
    getIndicatorPosition,
    getColorInfo: getControlledColorInfo,
    // The ring around the marker counts as the centre. With a plane that ends at 216, a press at x
    // 217 still takes a marker at 210 on the same height.
    findPart(point) {
      const area = getLabMouseArea(point, geometry.peek(), getIndicatorPosition());
      if (area === 'none') return undefined;
      return area === 'lAxis' ? 'hue' : 'center';
    },
    clampToCenter: point => clampToMainCanvas(point, geometry.peek()),
    pickHue: ({ x }) =>
      chooseLabCoordinates({ L: getLabAxisValueFromPointX(x, labRange.peek(), geometry.peek()) }),
    pickCenter,
    // Adds to the present colour and stops at the range: in CIELAB a dx of 8 takes a from 10 to
    // 11, and -5000 ends at -128.
    moveCenter(dx, dy) {
      const { a, b } = labCoordinates.peek();
      const { aMin, aMax, bMin, bMax } = labRange.peek();
      chooseLabCoordinates({
        a: clamp(a + dx * LAB_BALL_SENSITIVITY, aMin, aMax),
        b: clamp(b + dy * LAB_BALL_SENSITIVITY, bMin, bMax),
      });
    },
    // Points outside the plane are dropped here, not drawn back to its edge as in a drag.
    takePlace(point) {
      const isNoPlace = point.x === 0 && point.y === 0;
      if (!isNoPlace && isPointInLabMainCanvas(point, geometry.peek())) pickCenter(point);
    },
    dismissGuide: () =>
      view.post({
        type: 'sync',
        sender: 'web',
        payload: { key: ColorPickerMessageKey.GuidanceConfirm, guideType: 'lab' },
      }),
    // Before the release only a press on the axis counts as chosen.
    getDragOption: (part, isPress) => (part === 'hue' && isPress ? 'down' : 'move'),
  });
}
