/*
 * Adds up, for each side of the window, the shadow margin and, where one is shown, the tab rail.
 */
import type { ColorPickTabPlacement } from '../../../../common/picker/windowRecords';
import type { ColorPickerSizeLevel } from '../../state/looks/sizeLevel';
import { COLOR_PICKER_TAB_RAIL_WIDTHS } from '../tabRail/tabRailSize';
import { COLOR_PICKER_SHADOW_MARGIN } from './panelSize';

/** What lies between the window's edges and its panel, beside which the number keyboard stands. */
export function getColorPickerNumberKeyboardVisibleAreaInsets(
  size: ColorPickerSizeLevel,
  railSide: ColorPickTabPlacement['side'],
  railPresent: boolean,
): { top: number; right: number; bottom: number; left: number } {
  const margin = COLOR_PICKER_SHADOW_MARGIN;
  // With a margin of 16 and no rail this is 16 too, so all sides come out alike and railSide makes
  // no difference.
  const beside = margin + (railPresent ? COLOR_PICKER_TAB_RAIL_WIDTHS[size] : 0);
  return {
    top: margin,
    right: railSide === 'right' ? beside : margin,
    bottom: margin,
    left: railSide === 'left' ? beside : margin,
  };
}
