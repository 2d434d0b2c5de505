import type { Point } from '../../../../common/geometry';
import { okModeEnabled } from '../../state/colors/colorModes';
import type {
  ColorPickerHomeSnapshot,
  ColorPickerLayoutMode,
} from '../../state/layout/homeSnapshot';
import { getSizeLevel } from '../../state/looks/sizeLevel';
import { width } from '../../state/window/pickerSettings';
import { getControlledColorInfo } from '../../sync/colors/controlledColor';
import { centerCoordinates } from '../../wheels/centerCoordinates';
import type { Home } from '../createHome';
import { getColorPickerFirstComponentPickerAnchor, type PickerAnchorState } from './pickerAnchor';

/** LEFT, RIGHT and CENTER: windows that open level with the cursor, or over it. */
const LEVEL_OPEN_DIRECTIONS = [2, 3, 8];

export function shouldMeasureColorPickerWorkspacePickerAnchor(
  mode: ColorPickerLayoutMode,
  openDirection: number,
): boolean {
  return mode === 'work' && LEVEL_OPEN_DIRECTIONS.includes(openDirection);
}

/** Where the first component shows the present colour, from the window's top left corner. */
export function readPickerAnchor(
  { elements }: Home,
  { tabs, activeTabId }: ColorPickerHomeSnapshot,
): Point | null {
  const anchor = getColorPickerFirstComponentPickerAnchor(
    tabs.find(({ tabId }) => tabId === activeTabId),
    getSizeLevel(width.peek()),
    getColorPickerWorkspacePickerAnchorState(),
  );
  if (!anchor || !elements.workspace || !elements.scroller) return null;
  const { left, top } = elements.workspace.getBoundingClientRect();
  // Of a colour that is scrolled out of sight, the window would stand beside the cursor.
  const firstVisibleY = elements.scroller.getBoundingClientRect().top;
  return { x: left + anchor.x, y: Math.max(firstVisibleY, top + anchor.y) };
}

function getColorPickerWorkspacePickerAnchorState(): PickerAnchorState {
  const { labValue, oklabValue } = getControlledColorInfo();
  return {
    ...centerCoordinates.peek(),
    lab: { ...labValue, L: labValue.l },
    oklab: { ...oklabValue, L: oklabValue.l },
    okModeEnabled: okModeEnabled.peek(),
  };
}
