import type { Rectangle } from '../../../../common/geometry';
import type { ColorPickLayoutMetrics } from '../../../../common/picker/windowRecords';
import { logger } from '../../../kit/logger';
import { areWindowsCut } from '../../../kit/platform';
import { shouldEnableColorPickerWorkspaceScroll } from '../../components/panel/panelHeight';
import { COLOR_PICKER_OUTER_VERTICAL_INSET } from '../../components/panel/panelSize';
import { pickerWindow } from '../../sync/pickerWindow';
import type { Home } from '../createHome';
import {
  isPanelHeld,
  readTargetHeight,
  runColorPickerPanelResizePreview,
  scheduleColorPickerSolidRectsRefresh,
  settleColorPickerPanelGeometry,
} from '../panel/panelPreview';
import { placeTabRailForBounds } from '../rail/placeTabRail';
import { revealDropPlaceholder } from '../scroll/revealDropPlaceholder';
import { colorPickerWindowDipSizeDiffers } from './sizeTolerance';

export interface LayoutHandOver {
  metrics: ColorPickLayoutMetrics;
  /** The panel has changed at once and the window is to follow so. */
  isDirect: boolean;
  /** The main process has changed the window already. */
  isAtomic: boolean;
}

/** How the window comes to the bounds that the main process has planned for it. */
type BoundsApplication = 'done' | 'at-once' | 'none' | 'with-panel' | 'glide';

export function chooseBoundsApplication(change: {
  isAtomic: boolean;
  isDirect: boolean;
  isOnScreen: boolean;
  /** The window keeps its place around a panel that has a height of its own. */
  isRetained: boolean;
  sizeChanges: boolean;
  panelIsHeld: boolean;
}): BoundsApplication {
  const { isRetained, sizeChanges, panelIsHeld } = change;
  if (change.isAtomic) return 'done';
  if (change.isDirect || !change.isOnScreen) return 'at-once';
  // The still picture of a cut window has to be taken before the panel shows anything new.
  if (sizeChanges || panelIsHeld) return areWindowsCut ? 'at-once' : 'with-panel';
  return isRetained ? 'none' : 'glide';
}

/** `bounds` is null while the window is gone, or is resized by the user. */
export async function applyColorPickerWindowLayoutResult(
  home: Home,
  { metrics, isDirect, isAtomic }: LayoutHandOver,
  bounds: Rectangle | null,
): Promise<void> {
  letWorkspaceScroll(home, bounds?.height ?? null);
  if (!bounds) return;
  home.layout.lastBoundsHeight = bounds.height;
  placeTabRailForBounds(home, metrics.layoutMode, bounds);

  const isCentered = home.panel.steady.peek()?.anchor === 'center';
  const application = chooseBoundsApplication({
    isAtomic,
    isDirect,
    isOnScreen: home.screen.isOnScreen,
    isRetained: isCentered || metrics.visibleContentHeight !== undefined,
    sizeChanges:
      colorPickerWindowDipSizeDiffers(window.innerWidth, bounds.width) ||
      colorPickerWindowDipSizeDiffers(window.innerHeight, bounds.height),
    panelIsHeld: isPanelHeld(home),
  });
  switch (application) {
    case 'done':
      settleColorPickerPanelGeometry(home);
      return;
    case 'at-once': {
      settleColorPickerPanelGeometry(home);
      const applied = applyAtOnce(bounds);
      // A window that is to be shown hears of it before the acknowledgement, whoever waits for that.
      if (home.screen.isOnScreen) await applied;
      return;
    }
    case 'none':
      // The panel alone changes, inside its window.
      void scheduleColorPickerSolidRectsRefresh(home);
      return;
    case 'with-panel':
      void runColorPickerPanelResizePreview(home, bounds);
      return;
    case 'glide':
      requestAnimationFrame(() => {
        pickerWindow()
          .applyLayoutBounds(bounds)
          .catch(error => logger.error('[拾色器工作区布局] the window could not be moved', error));
      });
  }
}

/** When its content is higher than the panel will be in a window of this height. */
export function letWorkspaceScroll(home: Home, windowHeight: number | null): void {
  const { naturalWindowHeight, workspaceScrolls } = home.layout;
  workspaceScrolls.value = shouldEnableColorPickerWorkspaceScroll(
    naturalWindowHeight - COLOR_PICKER_OUTER_VERTICAL_INSET,
    windowHeight && readTargetHeight(home, windowHeight),
  );
  if (workspaceScrolls.peek() && home.workspace.drag.showsPlaceholder) revealDropPlaceholder(home);
}

async function applyAtOnce(bounds: Rectangle): Promise<void> {
  try {
    await pickerWindow().applyLayoutBounds(bounds, { animate: false, immediate: true });
  } catch (error) {
    logger.error('[拾色器工作区布局] 直接应用 Tab 切换窗体失败', error);
  }
}
