/*
 * Shows the rail beside a plain box that plays the panel, once on either side, for the workbench.
 * `rail` fixes the side and the kind of window and returns a component that takes size and theme
 * and holds the active tab, so tabs can be switched by clicking. Clearing is offered but does
 * nothing.
 */
import { useState } from 'react';
import type { Specimen } from '../../../workbench/specimen';
import { getColorPickerSurfaceBackground } from '../panel/panelSurface';
import { TabRail } from './TabRail';
import { COLOR_PICKER_TAB_RAIL_WIDTHS } from './tabRailSize';

/**
 * The id equals the title, so the '2' chosen at the start is a tab with neighbours above and
 * below.
 */
const tabs = ['1', '2', '3', '4'].map(title => ({ tabId: title, title }));
const PANEL_WIDTH = 150;

function rail(side: 'left' | 'right', resident: boolean): Specimen {
  return ({ size, theme }) => {
    const [activeTabId, setActiveTabId] = useState('2');
    // On the left the rail takes the first `railWidth` after the margin of 16, so the box must
    // start behind it to touch it.
    const railWidth = COLOR_PICKER_TAB_RAIL_WIDTHS[size];
    return (
      <div className="relative h-56 bg-[#8a8f98]">
        <section
          className="absolute top-4 h-48 rounded-2xl"
          style={{
            left: 16 + (side === 'left' ? railWidth : 0),
            width: PANEL_WIDTH,
            background: getColorPickerSurfaceBackground(resident, 'main', theme),
          }}
        />
        <TabRail
          size={size}
          theme={theme}
          tabs={tabs}
          activeTabId={activeTabId}
          placement={{ side, verticalAlign: 'top', cursorOffsetY: 0 }}
          panelVisualWidth={PANEL_WIDTH}
          editModeEnabled={true}
          resident={resident}
          reduceMotion={false}
          onTabChange={setActiveTabId}
          onClearTab={() => {}}
        />
      </div>
    );
  };
}

export const TabRailRight = rail('right', false);
export const TabRailLeft = rail('left', true);
