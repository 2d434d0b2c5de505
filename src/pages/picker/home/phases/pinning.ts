import { logger } from '../../../kit/logger';
import { COLOR_PICKER_SHADOW_MARGIN } from '../../components/panel/panelSize';
import {
  getColorPickerWorkTabRailCanonicalTop,
  getColorPickerWorkTabRailVerticalStyle,
} from '../../components/tabRail/tabRailPosition';
import { colorPickerHomeMockBridge } from '../../state/layout/pickerHomeStore';
import {
  colorPickerEdgeResizePinnedWindow,
  colorPickerUserResizing,
} from '../../state/window/windowState';
import { pickerWindow } from '../../sync/pickerWindow';
import type { Home } from '../createHome';
import { resolveColorPickerSteadyPanelAnchor } from '../panel/panelGeometry';
import { readPanelHeight, scheduleColorPickerSolidRectsRefresh } from '../panel/panelPreview';
import { standPanel } from '../panel/standPanel';
import { flipColorPickerTabRailAnchor } from '../rail/flipTabRail';
import { anchorRail, moveRail } from '../rail/moveRail';
import { realignColorPickerTabRail } from '../rail/placeTabRail';
import { fitWindow } from '../window/requestWindowLayout';

// A window that opens above the cursor has its panel at the bottom, and may be taller than that. Pinned,
// it keeps the panel where it is; the empty band above goes when nobody looks.

/** Where a panel at the bottom of a window has its top; never above the margin for the shadow. */
function getBottomPanelTop(viewportHeight: number, panelHeight: number): number {
  const top = Math.round(viewportHeight - COLOR_PICKER_SHADOW_MARGIN - panelHeight);
  return Math.max(COLOR_PICKER_SHADOW_MARGIN, top);
}

function isPanelAtBottom(): boolean {
  const { layoutMode, placementMode, tabPlacement } = colorPickerHomeMockBridge.getSnapshot();
  const anchor = resolveColorPickerSteadyPanelAnchor({
    layoutMode,
    placementMode,
    verticalAlign: tabPlacement.verticalAlign,
  });
  const isResized = colorPickerUserResizing.peek() || colorPickerEdgeResizePinnedWindow.peek();
  return anchor === 'bottom' && !isResized;
}

/** Before the window stops following the cursor: the panel stays where it is drawn. */
export function freezeColorPickerPanelForPinning(home: Home): void {
  home.panel.changes.stop();
  const height = home.panel.steady.peek()?.height ?? Math.round(readPanelHeight(home));
  const drawnTop = home.elements.panelFrame?.getBoundingClientRect().top;
  const bandTop = isPanelAtBottom()
    ? getBottomPanelTop(window.innerHeight, height)
    : Math.round(drawnTop ?? COLOR_PICKER_SHADOW_MARGIN);
  const steady = { height, anchor: 'top', offsetY: 0 } as const;
  standPanel(home, { steady, preview: null, bandTop });
  requestAnimationFrame(() => home.solidRects.publish());
}

/** Takes the empty band from the window. The panel does not move on the screen. */
export function collapsePinnedBand(home: Home): void {
  const panelTop = home.panel.bandTop.peek();
  const panelHeight = home.panel.steady.peek()?.height ?? Math.round(readPanelHeight(home));
  if (panelTop === null || panelTop <= COLOR_PICKER_SHADOW_MARGIN + 1 || panelHeight <= 0) return;
  const shadowMargin = COLOR_PICKER_SHADOW_MARGIN;
  pickerWindow().collapseVisiblePanel({ panelTop, panelHeight, shadowMargin });
  standPanel(home, { bandTop: shadowMargin });
}

/** The button in the header. */
export function toggleTemporaryPlacement(home: Home): void {
  const { placementMode, tabPlacement } = colorPickerHomeMockBridge.getSnapshot();
  if (placementMode === 'pinned') {
    unpinColorPickerTemporaryWindow(home);
    return;
  }
  freezeColorPickerPanelForPinning(home);
  colorPickerHomeMockBridge.changeTemporaryPlacement('pinned');
  fitWindow(home, 'no layout for the pinned window');
  if (tabPlacement.verticalAlign === 'bottom') flipColorPickerTabRailAnchor(home, true);
  if (tabPlacement.verticalAlign === 'center') realignColorPickerTabRail(home);
}

/** The panel of a window that follows the cursor goes to the end of it that is nearer to the cursor. */
export function releasePinnedPanel(home: Home): void {
  const { verticalAlign } = colorPickerHomeMockBridge.getSnapshot().tabPlacement;
  const steady = home.panel.steady.peek();
  standPanel(home, {
    steady:
      steady && verticalAlign !== 'top' ? { ...steady, anchor: verticalAlign, offsetY: 0 } : null,
    bandTop: null,
  });
  requestAnimationFrame(() => home.solidRects.publish());
}

function unpinColorPickerTemporaryWindow(home: Home): void {
  const { tabPlacement } = colorPickerHomeMockBridge.getSnapshot();
  const { verticalAlign, cursorOffsetY } = tabPlacement;
  releasePinnedPanel(home);

  const { rail } = home.elements;
  const railPlace = {
    verticalAlign,
    cursorOffsetY,
    railHeight: rail?.offsetHeight ?? 0,
    windowHeight: window.innerHeight,
  };
  if (rail) {
    const top = getColorPickerWorkTabRailCanonicalTop(railPlace);
    const { railHeight: height } = railPlace;
    anchorRail(home, { centerY: window.screenY + top + height / 2, height });
  }
  colorPickerHomeMockBridge.changeTemporaryPlacement('follow-cursor');
  pickerWindow()
    .setPositionByMouse()
    .catch(error =>
      logger.error('[拾色器工作区布局] the released window could not go to the cursor', error),
    );
  if (!rail) return;
  if (verticalAlign === 'bottom') {
    flipColorPickerTabRailAnchor(home, false);
    return;
  }
  const position = getColorPickerWorkTabRailVerticalStyle({
    placementMode: 'follow-cursor',
    ...railPlace,
  });
  moveRail(home, position, 'glide');
  void scheduleColorPickerSolidRectsRefresh(home);
}
