import { dismissPickerMenus } from '../components/menus/closeMenus';
import { COLOR_PICKER_SHADOW_MARGIN } from '../components/panel/panelSize';
import { colorPickerHomeMockBridge } from '../state/layout/pickerHomeStore';
import { isResident } from '../state/layout/placement';
import { pickerWindow } from '../sync/pickerWindow';
import type { Home } from './createHome';
import { showHoverAtCursor } from './input/showHoverAtCursor';
import { getBandHeight } from './panel/panelGeometry';
import { standPanel } from './panel/standPanel';
import { endAdjustment } from './phases/editLayout';
import { collapsePinnedBand } from './phases/pinning';
import { realignColorPickerTabRail } from './rail/placeTabRail';
import {
  dropEdgeResize,
  finishEdgeResize,
  prepareResizeCollapse,
  takeResizeTick,
} from './resize/edgeResize';
import { resetColorPickerWorkspaceScrollTarget } from './scroll/workspaceScroll';
import { fitWindow } from './window/requestWindowLayout';

/** What the main process tells of this window. Returns what ends it. */
export function followWindow(home: Home): () => void {
  const picker = pickerWindow();
  const followSize = () => {
    home.screen.viewportHeight.value = window.innerHeight;
  };
  addEventListener('resize', followSize);
  const stops = [
    () => removeEventListener('resize', followSize),
    picker.onWindowWillHide(() => leaveScreen(home)),
    picker.onWindowDidShow(() => {
      home.screen.isOnScreen = true;
      void showHoverAtCursor();
    }),
    picker.onMorvaneHoverSync(() => void showHoverAtCursor()),
    picker.onWindowMovingChange((isMoving, bounds, workAreaChanged = false) =>
      takeMove(home, isMoving, bounds !== undefined, workAreaChanged),
    ),
    picker.onGlobalMouseDown(() => {
      // The picker goes to the cursor now, where the keyboard would lie in the painter's way.
      if (!isResident.peek()) home.numberKeyboard.dismissShown('window-move');
    }),
    picker.onPinnedPanelTopSnap(({ relayout }) => takeTopSnap(home, relayout)),
    picker.onUserResizeTick(takeResizeTick),
    picker.onUserResizeCollapsePrepare(token => prepareResizeCollapse(home, token)),
    picker.onUserResizeEnd(end => finishEdgeResize(home, end)),
  ];
  return () => {
    for (const stop of stops) stop();
    endAdjustment(home);
  };
}

/** Nothing goes on in a hidden window. */
function leaveScreen(home: Home): void {
  home.screen.isOnScreen = false;
  home.numberKeyboard.dismiss('window-hide');
  dismissPickerMenus();
  if (document.activeElement instanceof HTMLElement) document.activeElement.blur();
  colorPickerHomeMockBridge.endTabHeightResize(false);
  dropEdgeResize(home);
  resetColorPickerWorkspaceScrollTarget(home.workspace.scrollTarget, window);
  endAdjustment(home);
  collapsePinnedBand(home);
}

/** The main process has moved a pinned panel up to the edge of the screen, over its empty band. */
function takeTopSnap(home: Home, relayout: boolean): void {
  if (getBandHeight(home.panel.bandTop.peek()) === 0) return;
  standPanel(home, { bandTop: COLOR_PICKER_SHADOW_MARGIN });
  realignColorPickerTabRail(home);
  requestAnimationFrame(() => home.solidRects.publish());
  // Otherwise the user still moves the window.
  if (relayout) fitWindow(home, '固定态切 Tab 贴顶吸附后重排窗口高度失败', { force: true });
  else home.screen.hasSnappedToTop = true;
}

function takeMove(
  home: Home,
  isMoving: boolean,
  hasBounds: boolean,
  workAreaChanged: boolean,
): void {
  if (isMoving) {
    home.numberKeyboard.dismissShown('window-move');
    return;
  }
  if (!hasBounds && !workAreaChanged) return;
  const { hasSnappedToTop } = home.screen;
  home.screen.hasSnappedToTop = false;
  if (hasSnappedToTop) fitWindow(home, '固定态贴顶吸附后收口窗口高度失败', { force: true });
  else if (workAreaChanged) fitWindow(home, 'no layout for the new display', { force: true });
}
