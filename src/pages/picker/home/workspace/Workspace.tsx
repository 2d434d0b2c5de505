/*
 * Lays out the scrolling area that holds the tab panels, and keeps each panel mounted once its tab
 * has been shown. The scroller and workspace elements are handed to the home through refs, so that
 * code outside can measure and scroll them. Panels appear only after the configuration is known,
 * but both elements are there before that.
 */
import { useState } from 'react';
import { cn } from '../../../kit/cn';
import {
  COLOR_PICKER_WORKSPACE_CONTENT_BOTTOM_INSET,
  COLOR_PICKER_WORKSPACE_ROW_TOP_OFFSET,
  getColorPickerPanelWidth,
} from '../../components/panel/panelSize';
import { colorPickerHomeMockBridge } from '../../state/layout/pickerHomeStore';
import type { ColorPickerHomeTab } from '../../state/tabs/homeTab';
import { width } from '../../state/window/pickerSettings';
import { WorkspaceScrollIndicator } from '../../workspace/scrollIndicator/WorkspaceScrollIndicator';
import type { Home } from '../createHome';
import { resetColorPickerWorkspaceScrollTarget } from '../scroll/workspaceScroll';
import { TabPanel } from './TabPanel';

/** The components of the tabs, below the header. */
export function Workspace({
  home,
  tabs,
  shownTabId,
  reduceMotion,
  canDragWindow,
}: {
  home: Home;
  tabs: readonly ColorPickerHomeTab[];
  /**
   * While undefined, no tab is added to the visited ones, and those visited before stay hidden.
   */
  shownTabId: string | undefined;
  reduceMotion: boolean;
  canDragWindow: boolean;
}) {
  const { theme } = colorPickerHomeMockBridge.snapshot.value;
  // This one flag switches the scroller's overflow, the scroll indicator and the dragging of the
  // window by this area, which is given up while the content scrolls.
  const scrolls = home.layout.workspaceScrolls.value;
  // Tabs that were shown once stay, hidden, so that their components keep what they know.
  const [visitedTabs, setVisitedTabs] = useState<readonly string[]>([]);
  // Setting state while rendering makes React render again at once; the `includes` check ends that
  // after one extra pass. After A and then B the list is [A, B]: B is shown, A is hidden, and a
  // tab C is not drawn yet. The id of a removed tab does no more than stay in the list, as the
  // panels are made from `tabs`.
  if (shownTabId && !visitedTabs.includes(shownTabId)) setVisitedTabs([...visitedTabs, shownTabId]);

  return (
    <div
      className={cn('relative h-full shrink-0', canDragWindow && !scrolls && 'app-drag')}
      style={{
        width: getColorPickerPanelWidth(width.value),
        paddingTop: COLOR_PICKER_WORKSPACE_ROW_TOP_OFFSET,
        paddingBottom: COLOR_PICKER_WORKSPACE_CONTENT_BOTTOM_INSET,
      }}
    >
      <div data-color-picker-workspace-clip className="relative size-full overflow-hidden">
        <div
          ref={home.refs.scroller}
          className={cn(
            'size-full overflow-x-hidden [scrollbar-width:none]',
            scrolls ? 'overflow-y-auto' : 'overflow-y-hidden',
          )}
        >
          <div ref={home.refs.workspace}>
            {home.configuration.isKnown.value &&
              tabs
                .filter(({ tabId }) => tabId === shownTabId || visitedTabs.includes(tabId))
                .map(tab => (
                  <TabPanel
                    key={tab.tabId}
                    home={home}
                    tab={tab}
                    isShown={tab.tabId === shownTabId}
                    reduceMotion={reduceMotion}
                  />
                ))}
          </div>
        </div>
        {scrolls && (
          <WorkspaceScrollIndicator
            scrollRef={home.refs.scroller}
            theme={theme}
            onManualScrollStart={() =>
              resetColorPickerWorkspaceScrollTarget(home.workspace.scrollTarget, window)
            }
          />
        )}
      </div>
    </div>
  );
}
