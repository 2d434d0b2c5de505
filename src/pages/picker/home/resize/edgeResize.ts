import { batch } from '@preact/signals-react';
import type {
  ColorPickUserResizeEnd,
  ColorPickUserResizeGeometry,
} from '../../../../common/picker/windowRecords';
import {
  getColorPickerPanelHeightRange,
  getColorPickerRequestedHeight,
} from '../../components/panel/panelHeight';
import {
  COLOR_PICKER_OUTER_VERTICAL_INSET,
  COLOR_PICKER_SHADOW_MARGIN,
} from '../../components/panel/panelSize';
import { fitColorPickerCenteredTabRailScreenCenter } from '../../components/tabRail/centeredTabRail';
import { COLOR_PICKER_TAB_RAIL_SAFE_INSET } from '../../components/tabRail/tabRailPosition';
import { isPenPointer } from '../../pointer/penPointer';
import { colorPickerHomeMockBridge } from '../../state/layout/pickerHomeStore';
import { width } from '../../state/window/pickerSettings';
import {
  colorPickerEdgeResizeDraggingEdge,
  colorPickerEdgeResizePinnedWindow,
  colorPickerUserResizing,
  setColorPickerEdgeResizePinnedWindow,
} from '../../state/window/windowState';
import { pickerWindow } from '../../sync/pickerWindow';
import type { Home } from '../createHome';
import { requestColorPickerFrames } from '../frames';
import { getBandHeight } from '../panel/panelGeometry';
import { standPanel } from '../panel/standPanel';
import { awaitViewportHeight } from '../panel/viewportSettlement';
import { anchorRail, moveRail } from '../rail/moveRail';
import { isTabRailCentered } from '../rail/placeTabRail';
import { fitWindow, keepResizedWindow } from '../window/requestWindowLayout';
import { selectListedTabs } from '../workspace/switchTab';

// The user drags the panel's top or bottom edge. The main process follows the pointer and tells where the
// visible part of the window is; the page draws itself there, since the native window stays as it is.

export type PanelEdge = 'top' | 'bottom';

/** The main process ends a resize sooner; this is for the case that it never says so. */
const RESIZE_LIMIT_MS = 16_000;
/** Until a hidden page has surely been drawn. */
const FRAMES_TO_HIDE = 3;

/** The heights that the shown tab's panel may have. */
export function readPanelHeightRange(home: Home) {
  const naturalHeight = readNaturalPanelHeight(home);
  return { naturalHeight, ...getColorPickerPanelHeightRange(width.value, naturalHeight) };
}

function readNaturalPanelHeight(home: Home): number {
  const { tabs } = colorPickerHomeMockBridge.getSnapshot();
  const tabCount = selectListedTabs(tabs, home.mode.shown.peek()).length;
  return getColorPickerRequestedHeight(
    width.value,
    home.mode.requested,
    home.workspace.contentHeight,
    tabCount,
  );
}

export function beginEdgeResize(home: Home, edge: PanelEdge, event: PointerEvent): void {
  const { activeTabId } = colorPickerHomeMockBridge.getSnapshot();
  const { minimum, naturalHeight } = readPanelHeightRange(home);
  colorPickerUserResizing.value = true;
  colorPickerEdgeResizeDraggingEdge.value = edge;
  colorPickerHomeMockBridge.beginTabHeightResize(activeTabId);
  const start = pickerWindow().beginUserResize({
    edge,
    pointerType: isPenPointer(event) ? 'pen' : 'mouse',
    pointerScreenY: window.screenY + event.clientY,
    minHeight: minimum + COLOR_PICKER_OUTER_VERTICAL_INSET,
    naturalHeight: naturalHeight + COLOR_PICKER_OUTER_VERTICAL_INSET,
    tabId: activeTabId,
    outerVerticalInset: COLOR_PICKER_OUTER_VERTICAL_INSET,
  });
  const isCurrent = home.resize.changes.begin();
  if (start) {
    home.resize.isCentered = isTabRailCentered(home.mode.requested);
    batch(() => {
      const hadBand = dropBand(home);
      if (home.resize.isCentered || hadBand) {
        moveRail(home, { top: COLOR_PICKER_TAB_RAIL_SAFE_INSET }, 'jump');
      }
      setColorPickerEdgeResizePinnedWindow(start);
    });
    if (start.carrierExpandPending) expandCarrier(home, isCurrent);
  }
  watchRelease(home, start !== null);
}

function dropBand(home: Home): boolean {
  const hadBand = getBandHeight(home.panel.bandTop.peek()) > 0;
  if (hadBand) standPanel(home, { bandTop: COLOR_PICKER_SHADOW_MARGIN });
  return hadBand;
}

/** Stretches the native window, which carries the visible part, upwards. For a moment that would show. */
function expandCarrier(home: Home, isCurrent: () => boolean): void {
  showPage(home, false);
  requestColorPickerFrames(FRAMES_TO_HIDE, () => {
    if (!isCurrent()) return;
    const geometry = pickerWindow().expandUserResizeCarrier();
    if (geometry && colorPickerEdgeResizePinnedWindow.peek()) {
      setColorPickerEdgeResizePinnedWindow(geometry);
    }
    showPage(home, true);
  });
}

function showPage({ elements }: Home, isShown: boolean): void {
  if (elements.root) elements.root.style.opacity = isShown ? '' : '0';
}

function watchRelease(home: Home, isFollowed: boolean): void {
  const listeners = new AbortController();
  const finish = (release?: PointerEvent) => {
    listeners.abort();
    clearTimeout(timeout);
    if (!colorPickerUserResizing.peek()) return;
    colorPickerUserResizing.value = false;
    colorPickerEdgeResizeDraggingEdge.value = null;
    pickerWindow().endUserResize(release && window.screenY + release.clientY);
    // Nobody will tell of the end of a resize that the main process has not begun.
    if (!isFollowed) finishEdgeResize(home, null);
  };
  const timeout = setTimeout(() => finish(), RESIZE_LIMIT_MS);
  addEventListener('pointerup', finish, { signal: listeners.signal });
}

/** A tick of another window position has been overtaken. */
export function takeResizeTick(geometry: ColorPickUserResizeGeometry): void {
  const current = colorPickerEdgeResizePinnedWindow.peek();
  if (current?.physicalWindowY !== geometry.physicalWindowY) return;
  setColorPickerEdgeResizePinnedWindow(geometry);
}

/** The native window is about to shrink to the panel, which would show as a jump. */
export function prepareResizeCollapse(home: Home, token: number): void {
  home.resize.changes.stop();
  showPage(home, false);
  requestColorPickerFrames(FRAMES_TO_HIDE, () =>
    pickerWindow().reportUserResizeCollapseReady(token),
  );
}

/** Without a result the tab keeps its height. */
export function finishEdgeResize(home: Home, end: ColorPickUserResizeEnd | null): void {
  const resized = colorPickerEdgeResizePinnedWindow.peek();
  const wasCentered = home.resize.isCentered;
  const panelHeight = end?.panelHeight;
  dropEdgeResize(home);
  if (end && resized) void holdUntilWindowFits(home, resized);
  dropBand(home);
  if (end && panelHeight !== undefined) {
    colorPickerHomeMockBridge.setTabHeight(end.tabId, panelHeight);
    if (wasCentered && resized) keepRailInResizedWindow(home, resized);
  }
  colorPickerHomeMockBridge.endTabHeightResize(panelHeight !== undefined);
  fitWindow(home, '边缘 resize 结束后重排窗体失败', { force: true });
}

/** The page hears a little later than the screen that its window has shrunk to the panel. */
async function holdUntilWindowFits(
  home: Home,
  resized: ColorPickUserResizeGeometry,
): Promise<void> {
  const isCurrent = home.resize.changes.begin();
  setColorPickerEdgeResizePinnedWindow({ ...resized, panelOffsetTop: 0 });
  await awaitViewportHeight(resized.visibleWindowHeight, isCurrent);
  if (isCurrent()) setColorPickerEdgeResizePinnedWindow(null);
}

/** Ends all that a resize has set on the page; also for a window that is hidden meanwhile. */
export function dropEdgeResize(home: Home): void {
  home.resize.changes.stop();
  home.resize.isCentered = false;
  batch(() => {
    colorPickerUserResizing.value = false;
    colorPickerEdgeResizeDraggingEdge.value = null;
    setColorPickerEdgeResizePinnedWindow(null);
  });
  showPage(home, true);
}

function keepRailInResizedWindow(
  home: Home,
  { windowY, visibleWindowHeight }: ColorPickUserResizeGeometry,
): void {
  const height = home.rail.anchor?.height ?? home.elements.rail?.offsetHeight ?? 0;
  const centerY = fitColorPickerCenteredTabRailScreenCenter({
    screenCenterY: home.rail.anchor?.centerY ?? windowY + visibleWindowHeight / 2,
    windowY,
    windowHeight: visibleWindowHeight,
    railHeight: height,
  });
  anchorRail(home, { centerY, height });
  keepResizedWindow(home, { y: windowY, height: visibleWindowHeight });
}

/** A double click on an edge lets the panel size itself again. */
export function resetTabHeight(home: Home): void {
  const { activeTabId } = colorPickerHomeMockBridge.getSnapshot();
  if (!colorPickerHomeMockBridge.setTabHeight(activeTabId)) return;
  fitWindow(home, '重置 Tab 自动高度失败', { force: true });
}
