/*
 * Shows the side panel in the workbench, once for each tab it can start with. The active tab is
 * held in local state so that the tabs can be clicked, while cancel and save do nothing.
 */
import { useState } from 'react';
import type { Specimen } from '../../../workbench/specimen';
import { PickerTooltipProvider } from '../../components/tooltip/PickerTooltipProvider';
import { EditSidePanel } from './EditSidePanel';
import type { EditSidePanelTab } from './sidePanelTabs';

/**
 * Takes the starting tab first and returns the specimen, which then receives its `look`.
 */
const inEdit =
  (firstTab: EditSidePanelTab): Specimen =>
  look => {
    const [activeTab, setActiveTab] = useState(firstTab);
    return (
      <PickerTooltipProvider>
        <section className="relative -ml-[240px] h-[486px] w-[488px]">
          <EditSidePanel
            {...look}
            activeTab={activeTab}
            onTabChange={setActiveTab}
            activeComponentCounts={new Map([['hsv-slider', 1]])}
            workspaceContentHeight={300}
            reduceMotion
            onCancel={() => {}}
            onSave={() => {}}
          />
        </section>
      </PickerTooltipProvider>
    );
  };

export const EditSidePanelComponents = inEdit('component');
export const EditSidePanelSwatches = inEdit('swatch');
