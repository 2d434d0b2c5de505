import { logger } from '../../../kit/logger';
import { pickerWindow } from '../../sync/pickerWindow';
import { dispatchColorPickerPointerHoverSync } from '../../sync/pointerInput/dispatchPointerHoverSync';

/** The cursor rests, and what lies under it is new: the page learns that only from a move. */
export async function showHoverAtCursor(): Promise<void> {
  try {
    const point = await pickerWindow().getCursorClientPoint();
    if (point) dispatchColorPickerPointerHoverSync(point.x, point.y);
  } catch (error) {
    logger.warn('[color-pick] cursor unknown:', error);
  }
}
