/*
 * Works out how high the components of the active tab stand together, and keeps that height in the
 * workspace state. The sum comes from the store's snapshot, the window's width and the swatch
 * cards, read without subscribing, so whoever changes one of them has to call the sync again. The
 * sync also sets the stable height on which drags build, and asks for a new window layout when the
 * height or the tab has changed.
 */
import { COLOR_PICKER_WORKSPACE_COMPONENT_GAP } from '../../components/panel/panelSize';
import type { SwatchCardRecord } from '../../state/cards/swatchCard';
import { swatchCards } from '../../state/cards/swatchCardStore';
import type { ColorPickerLayoutMode } from '../../state/layout/homeSnapshot';
import { colorPickerHomeMockBridge } from '../../state/layout/pickerHomeStore';
import { type ColorPickerSizeLevel, getSizeLevel } from '../../state/looks/sizeLevel';
import type { ColorPickerHomeTab } from '../../state/tabs/homeTab';
import { width } from '../../state/window/pickerSettings';
import { getWorkspaceComponentHeight } from '../../workspace/content/workspaceComponentHeight';
import type { Home } from '../createHome';
import { revealDropPlaceholder } from '../scroll/revealDropPlaceholder';
import { fitWindow } from '../window/requestWindowLayout';

/** Worked out, not measured: the window is to grow before anything is drawn. */
export function getColorPickerTabWorkspaceContentHeight(
  { componentInstances }: Pick<ColorPickerHomeTab, 'componentInstances'>,
  size: ColorPickerSizeLevel,
  cards: readonly SwatchCardRecord[],
  layoutMode: ColorPickerLayoutMode,
): number {
  const heights = componentInstances.map(instance =>
    getWorkspaceComponentHeight(instance, size, layoutMode, cards),
  );
  // Three components have two gaps between them. An empty tab would give -1, so the count is held
  // at 0 and the sum is 0.
  const gaps = Math.max(0, heights.length - 1) * COLOR_PICKER_WORKSPACE_COMPONENT_GAP;
  return heights.reduce((sum, height) => sum + height, gaps);
}

function measureActiveTab(): number {
  const { tabs, activeTabId, layoutMode } = colorPickerHomeMockBridge.getSnapshot();
  const tab = tabs.find(({ tabId }) => tabId === activeTabId);
  if (!tab) return 0;
  return getColorPickerTabWorkspaceContentHeight(
    tab,
    getSizeLevel(width.peek()),
    swatchCards.peek(),
    layoutMode,
  );
}

/** Takes the height of what the shown tab holds; the window follows when that has changed. */
export function syncColorPickerWorkspaceContentHeight(
  home: Home,
  options: { requestLayout?: boolean; tabSwitch?: boolean } = {},
): void {
  const height = measureActiveTab();
  const { drag } = home.workspace;
  // During a drag, and while its gap closes, the stable height must stay that of the layout before
  // the gap opened; otherwise there would be nothing right to return to.
  if (!drag.isActive && !drag.isLeaving) {
    drag.stableHeight = height;
    drag.keepsHeight = false;
  }
  // Compared before the next line overwrites the old height.
  const isChanged = height !== home.workspace.contentHeight;
  home.workspace.contentHeight = height;
  // The new height is kept even so; just the scrolling and the window request are left out.
  if (options.requestLayout === false) return;
  if (!isChanged && drag.showsPlaceholder && home.layout.workspaceScrolls.peek()) {
    revealDropPlaceholder(home);
  }
  // Another tab of the same height still has its own place for panel and rail.
  if (isChanged || options.tabSwitch) {
    fitWindow(home, '同步内容高度失败', { directTabSwitchBounds: options.tabSwitch });
  }
}
