import { effect } from '@preact/signals-react';
import { dequal } from 'dequal';
import { logger } from '../../kit/logger';
import type { LayoutEdit } from '../state/layout/createHomeStore';
import { colorPickerHomeMockBridge } from '../state/layout/pickerHomeStore';
import type { EditSidePanelTab } from '../swatches/editPanel/sidePanelTabs';
import { pickerWindow } from '../sync/pickerWindow';
import type { Home } from './createHome';
import { enterColorPickerEditLayout } from './phases/editLayout';

/** Where the user is in the picker. Who starts anew in the place of a lost page gets it back. */
export interface UserPlace {
  activeTabId: string;
  edit?: {
    layout: LayoutEdit;
    addedInstances: number;
    isPinnedForEdit: boolean;
    sidePanelTab: EditSidePanelTab;
  };
}

function readUserPlace({ edit, mode, workspace }: Home): UserPlace {
  const { activeTabId } = colorPickerHomeMockBridge.snapshot.value;
  const layout = colorPickerHomeMockBridge.getLayoutEdit();
  if (!layout) return { activeTabId };
  const { addedInstances } = workspace;
  const { isPinnedForEdit } = mode;
  const sidePanelTab = edit.sidePanelTab.value;
  return { activeTabId, edit: { layout, addedInstances, isPinnedForEdit, sidePanelTab } };
}

/** Tells the main process until the returned function is called. */
export function reportUserPlace(home: Home): () => void {
  let reported: UserPlace | undefined;
  return effect(() => {
    // Before the first configuration, this page may still have to go to the place of a lost one.
    if (!home.configuration.isKnown.value) return;
    const place = readUserPlace(home);
    if (dequal(place, reported)) return;
    reported = place;
    pickerWindow()
      .updateConfig({ userPlace: place })
      .catch(error =>
        logger.error('[color-pick] the main process does not keep the place:', error),
      );
  });
}

/** The window has been told how it stands. At the cursor, no edit can go on. */
export function returnToUserPlace(home: Home, { activeTabId, edit }: UserPlace): void {
  if (edit && colorPickerHomeMockBridge.getSnapshot().placementMode !== 'follow-cursor') {
    home.workspace.addedInstances = edit.addedInstances;
    home.mode.isPinnedForEdit = edit.isPinnedForEdit;
    colorPickerHomeMockBridge.resumeLayoutEdit(edit.layout);
    void enterColorPickerEditLayout(home, edit.sidePanelTab);
  }
  colorPickerHomeMockBridge.changeTab(activeTabId);
}
