import type { ColorInfo } from '../../../../common/color/colorInfo';
import type { Point } from '../../../../common/geometry';
import { isHostAhead } from '../../state/colors/echoGuard';
import type { ColorPickerMessageListener } from '../../state/messages/messageBus';
import { setControlledColorInfo, setControlledColorInfoPreview } from './controlledColor';
import { notifyRestoredEditableTarget } from './editableTarget';
import {
  type ColorSelectedData,
  type ColorSelectedMouseOption,
  postColorSelected,
} from './postColorSelected';

/** What was moved: the hue (or lightness), or the point in the middle; by hand or by the controller. */
type ColorSelectedFlags = Pick<
  ColorSelectedData,
  'isDraggingHue' | 'isDraggingCenter' | 'isKnobAdjust'
>;

/** Wheels and the Lab plane call the sender after each edit. The moves of a drag are previews. */
export function createColorSelectedSender({
  post,
  getColor,
  getIndicatorPosition,
  getCanvasOffset,
  getOriginalValue,
}: {
  post: ColorPickerMessageListener;
  /** As text. */
  getColor: () => string;
  /** On the component's canvas. */
  getIndicatorPosition: () => Point;
  /** Of the canvas on the page. */
  getCanvasOffset: () => { left: number; top: number };
  /** In the space that the component edits. */
  getOriginalValue: () => ColorInfo;
}) {
  return (mouseOption: ColorSelectedMouseOption, flags: ColorSelectedFlags): void => {
    if (mouseOption === 'up' && isHostAhead()) return;
    notifyRestoredEditableTarget(post);
    const color = getColor();
    const { left, top } = getCanvasOffset();
    const { x, y } = getIndicatorPosition();
    const originalValue = getOriginalValue();
    if (mouseOption === 'move') setControlledColorInfoPreview(originalValue);
    else setControlledColorInfo(originalValue);
    postColorSelected(post, {
      color,
      x: x + left,
      y: y + top,
      mouseOption,
      originalValue,
      ...flags,
    });
  };
}
