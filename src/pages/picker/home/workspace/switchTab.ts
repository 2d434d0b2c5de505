/*
 * Switches the active tab and brings along what depends on it: scroll target, content height,
 * number keyboard, hovered target and, at work, the device service. A direct switch names its tab,
 * while the controller's button picks the next of the listed tabs and then takes the same path.
 * The store changes before the height is synced, because the sync measures whichever tab is active
 * by then.
 */
import {
  getNextColorPickerTabId,
  selectVisibleColorPickerTabs,
} from '../../components/tabRail/shownTabs';
import type { ColorPickerLayoutMode } from '../../state/layout/homeSnapshot';
import { colorPickerHomeMockBridge } from '../../state/layout/pickerHomeStore';
import { ColorPickerMessageKey, postColorPickerMessage } from '../../state/messages/messageBus';
import type { ColorPickerHomeTab } from '../../state/tabs/homeTab';
import { getColorPickTabIndex } from '../../state/tabs/tabConfig';
import { mouseHover } from '../../state/window/windowState';
import { setColorPickerHoveredTarget } from '../../sync/routing/setColorPickerHoveredTarget';
import type { Home } from '../createHome';
import { resetColorPickerWorkspaceScrollTarget } from '../scroll/workspaceScroll';
import { syncColorPickerWorkspaceContentHeight } from './contentHeight';

/** Empty tabs show only while there is something to drag into them. */
export function selectListedTabs(
  tabs: readonly ColorPickerHomeTab[],
  mode: ColorPickerLayoutMode,
): readonly ColorPickerHomeTab[] {
  return mode === 'work' ? selectVisibleColorPickerTabs(tabs) : tabs;
}

export function switchTab(home: Home, tabId: string): void {
  const { activeTabId, tabs, layoutMode } = colorPickerHomeMockBridge.getSnapshot();
  // A tab that is active already, or that the store does not have, is left before anything is
  // reset.
  if (tabId === activeTabId || !tabs.some(tab => tab.tabId === tabId)) return;
  resetColorPickerWorkspaceScrollTarget(home.workspace.scrollTarget, window);
  colorPickerHomeMockBridge.changeTab(tabId);
  // The flag asks for a window layout even if both tabs are equally high.
  syncColorPickerWorkspaceContentHeight(home, { tabSwitch: true });
  // Read afresh, since the snapshot above is from before the change. If another tab is active by
  // now, neither the keyboard nor the message may act for this one.
  if (colorPickerHomeMockBridge.getSnapshot().activeTabId !== tabId) return;
  home.numberKeyboard.dismiss('tab-change');
  // Hidden without a move of the pointer, the old tab's wheel would keep the controller.
  setColorPickerHoveredTarget(home.interactionPort, null);
  // While the layout is edited, the switch stays within the picker.
  if (layoutMode !== 'work') return;
  postColorPickerMessage({
    type: 'sync',
    sender: 'web',
    payload: {
      key: ColorPickerMessageKey.ModeChange,
      data: { activeTabIndex: getColorPickTabIndex(tabs, tabId) },
    },
  });
}

/** A button of the controller, which means the window under the pointer. */
export function switchToNextTab(home: Home): void {
  // Without the pointer over this window the press is not meant for it.
  if (!mouseHover.peek()) return;
  const { tabs, activeTabId } = colorPickerHomeMockBridge.getSnapshot();
  const next = getNextColorPickerTabId(selectListedTabs(tabs, home.mode.shown.peek()), activeTabId);
  if (next) switchTab(home, next);
}
