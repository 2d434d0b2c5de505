import { clamp } from '../../../../common/color/clamp';
import { COLOR_PICKER_SHADOW_MARGIN } from '../../components/panel/panelSize';
import { COLOR_PICKER_TAB_EDGE_INSET } from '../../components/tabRail/tabRailPosition';

// A window that opens around the cursor may be taller than its panel, since the tab rail keeps its
// place on the screen. The panel then leaves the middle of the window as far as the rail needs it to.

const notNegative = (length: number) => Math.max(0, length);

/** The panel's top in the window: in the middle, unless the rail would stick out of the panel. */
export function getColorPickerCenteredPanelTop(layout: {
  windowHeight: number;
  panelHeight: number;
  railTop: number;
  railHeight: number;
  outerInset?: number;
  safeInset?: number;
}): number {
  const windowHeight = notNegative(layout.windowHeight);
  const panelHeight = notNegative(layout.panelHeight);
  const railHeight = notNegative(layout.railHeight);
  const outerInset = notNegative(layout.outerInset ?? COLOR_PICKER_SHADOW_MARGIN);
  const safeInset = notNegative(layout.safeInset ?? COLOR_PICKER_TAB_EDGE_INSET);
  const { railTop } = layout;

  const lowest = Math.max(outerInset, windowHeight - outerInset - panelHeight);
  const least = Math.max(outerInset, railTop + railHeight + safeInset - panelHeight);
  const most = Math.min(lowest, railTop - safeInset);
  if (least > most) return railTop + railHeight / 2 <= windowHeight / 2 ? outerInset : lowest;
  return clamp((windowHeight - panelHeight) / 2, least, most);
}

/** Both offsets are those from the middle of the window. */
export function resolveColorPickerCenteredPanelGeometry(layout: {
  windowHeight: number;
  panelHeight: number;
  railCenterOffsetY: number;
  railHeight: number;
  outerInset?: number;
  safeInset?: number;
}): { panelOffsetY: number; railCenterOffsetY: number } {
  const windowHeight = notNegative(layout.windowHeight);
  const panelHeight = notNegative(layout.panelHeight);
  const railHeight = notNegative(layout.railHeight);
  const safeInset = notNegative(layout.safeInset ?? COLOR_PICKER_TAB_EDGE_INSET);
  const { railCenterOffsetY, outerInset } = layout;

  const railTop = windowHeight / 2 + railCenterOffsetY - railHeight / 2;
  const top = getColorPickerCenteredPanelTop({
    windowHeight,
    panelHeight,
    railTop,
    railHeight,
    outerInset,
    safeInset,
  });
  const leastRailTop = top + safeInset;
  const mostRailTop = Math.max(leastRailTop, top + panelHeight - railHeight - safeInset);
  return {
    panelOffsetY: top - (windowHeight - panelHeight) / 2,
    railCenterOffsetY:
      clamp(railTop, leastRailTop, mostRailTop) + railHeight / 2 - windowHeight / 2,
  };
}

/** Where the window's middle has to lie so that the first component's colour is under the cursor. */
export function getColorPickerInitialCenteredWindowCenterY({
  cursorScreenY,
  activePanelHeight,
  pickerCenterOffsetY,
  currentPanelTop,
}: {
  cursorScreenY: number;
  activePanelHeight: number;
  /** Absent when there is no such component. */
  pickerCenterOffsetY?: number;
  currentPanelTop: number;
}): number {
  if (pickerCenterOffsetY === undefined) return cursorScreenY;
  const belowPanelTop = pickerCenterOffsetY - currentPanelTop;
  return cursorScreenY - belowPanelTop + notNegative(activePanelHeight) / 2;
}

export function resolveColorPickerCenteredWorkHeights({
  activePanelHeight,
  outerVerticalInset,
  railMinimumWindowHeight,
}: {
  activePanelHeight: number;
  outerVerticalInset: number;
  railMinimumWindowHeight: number;
}): { visiblePanelHeight: number; windowHeight: number } {
  const visiblePanelHeight = notNegative(activePanelHeight);
  return {
    visiblePanelHeight,
    windowHeight: Math.max(
      visiblePanelHeight + notNegative(outerVerticalInset),
      notNegative(railMinimumWindowHeight),
    ),
  };
}
