import { batch } from '@preact/signals-react';
import { logger } from '../../../kit/logger';
import { areWindowsCut } from '../../../kit/platform';
import { dismissColorPickerDialog } from '../../components/dialogs/dialogWindow';
import {
  getColorPickerEditSidePanelWidth,
  getColorPickerPanelWidth,
} from '../../components/panel/panelSize';
import { swatchManagePreparing } from '../../state/cards/libraryView';
import { colorPickerHomeMockBridge } from '../../state/layout/pickerHomeStore';
import { isResident } from '../../state/layout/placement';
import { width } from '../../state/window/pickerSettings';
import type { EditSidePanelTab } from '../../swatches/editPanel/sidePanelTabs';
import type { Home } from '../createHome';
import { animationFrames } from '../frames';
import { clearNotice, showNotice } from '../notice';
import { settleColorPickerPanelGeometry } from '../panel/panelPreview';
import { panelTransitionsFinished } from '../panel/panelTransitions';
import { realignColorPickerTabRail } from '../rail/placeTabRail';
import { requestColorPickerWindowLayout } from '../window/requestWindowLayout';
import { syncColorPickerWorkspaceContentHeight } from '../workspace/contentHeight';
import { collapsePinnedBand } from './pinning';

// Window, panel and side panel change together, in steps that wait for each other.

/** The controller lets go of what it adjusts. */
export function endAdjustment({ adjustmentSession, interactionPort }: Home): void {
  adjustmentSession.active = false;
  interactionPort.resetInteractionSessions();
}

function dismissDialogs(home: Home): void {
  home.tabToClear.value = null;
  dismissColorPickerDialog();
  clearNotice(home);
}

function placeWindow(home: Home, placementMode: 'follow-cursor' | 'pinned'): void {
  colorPickerHomeMockBridge.changeTemporaryPlacement(placementMode);
  const { tabPlacement } = colorPickerHomeMockBridge.getSnapshot();
  if (tabPlacement.verticalAlign === 'center') realignColorPickerTabRail(home);
}

/** A window that follows the cursor stays where it is while its layout is edited. */
export async function enterColorPickerEditLayout(
  home: Home,
  sidePanelTab: EditSidePanelTab = 'component',
): Promise<void> {
  const isCurrent = home.layoutModeChanges.begin();
  endAdjustment(home);
  home.requestedMode = 'edit';
  batch(() => {
    home.isBusy.value = true;
    home.sidePanelTab.value = sidePanelTab;
    home.panelWidth.value = getColorPickerPanelWidth(width.peek());
    home.showsSidePanel.value = true;
  });
  await animationFrames(2);
  if (!isCurrent()) return;

  const { windowMode } = colorPickerHomeMockBridge.getSnapshot();
  home.isPinnedForEdit = windowMode === 'temporary' && !isResident.peek();
  try {
    if (home.isPinnedForEdit) placeWindow(home, 'pinned');
    else collapsePinnedBand(home);
    colorPickerHomeMockBridge.changeLayoutMode('edit');
    syncColorPickerWorkspaceContentHeight(home, { requestLayout: false });
    await requestColorPickerWindowLayout(home, 'edit', { atomicBounds: true });
  } catch (error) {
    logger.error('[拾色器工作区布局] 进入编辑布局失败', error);
    if (isCurrent()) returnToWork(home);
    return;
  }
  if (!isCurrent()) return;
  batch(() => {
    home.panelWidth.value = readEditPanelWidth();
    home.phase.value = 'entering-edit';
  });
  await animationFrames(1);
  await panelTransitionsFinished(home);
  if (!isCurrent()) return;
  batch(() => {
    home.phase.value = 'edit';
    home.isBusy.value = false;
  });
  swatchManagePreparing.value = false;
}

export function readEditPanelWidth(): number {
  return getColorPickerPanelWidth(width.peek()) + getColorPickerEditSidePanelWidth(width.peek());
}

function returnToWork(home: Home): void {
  home.requestedMode = 'work';
  dropLayoutEdit();
  followCursorAgain(home);
  finishWork(home);
}

/** An edit left open would keep out the layouts that the device service sends later. */
function dropLayoutEdit(): void {
  if (colorPickerHomeMockBridge.getSnapshot().layoutMode === 'work') return;
  colorPickerHomeMockBridge.cancelLayoutEdit();
  colorPickerHomeMockBridge.changeLayoutMode('work');
}

function followCursorAgain(home: Home): void {
  if (home.isPinnedForEdit) placeWindow(home, 'follow-cursor');
  home.isPinnedForEdit = false;
}

/** All that an edit has set, however it ended. */
function finishWork(home: Home): void {
  swatchManagePreparing.value = false;
  batch(() => {
    home.showsSidePanel.value = false;
    home.panelWidth.value = null;
    home.phase.value = 'work';
    home.isBusy.value = false;
  });
}

async function exitColorPickerEditLayout(home: Home): Promise<void> {
  const isCurrent = home.layoutModeChanges.begin();
  dismissDialogs(home);
  home.isBusy.value = true;
  followCursorAgain(home);
  home.requestedMode = 'work';
  colorPickerHomeMockBridge.changeLayoutMode('work');
  syncColorPickerWorkspaceContentHeight(home, { requestLayout: false });
  home.phase.value = 'leaving-edit';
  // Else all of it changes behind a still picture.
  if (!areWindowsCut) {
    home.panelWidth.value = getColorPickerPanelWidth(width.peek());
    await animationFrames(1);
    await panelTransitionsFinished(home);
    if (!isCurrent()) return;
  }
  try {
    await requestColorPickerWindowLayout(home, 'work', { atomicBounds: true });
  } catch (error) {
    logger.error('[拾色器工作区布局] 退出编辑布局失败', error);
  }
  if (isCurrent()) finishWork(home);
}

/** The device service shows the window at the cursor, where no edit can go on. */
export function abandonColorPickerEditLayout(home: Home): void {
  const isCurrent = home.layoutModeChanges.begin();
  dismissDialogs(home);
  home.isPinnedForEdit = false;
  home.requestedMode = 'work';
  dropLayoutEdit();
  home.isStill.value = true;
  finishWork(home);
  settleColorPickerPanelGeometry(home);
  void animationFrames(2).then(() => {
    if (isCurrent()) home.isStill.value = false;
  });
}

/** The item of the header's menu. */
export function toggleEditLayout(home: Home): void {
  const phase = home.phase.peek();
  if (phase === 'work') {
    if (home.requestedMode === 'work') void enterColorPickerEditLayout(home);
  } else if (phase !== 'leaving-edit') {
    discardLayoutEdit(home);
  }
}

export function discardLayoutEdit(home: Home): void {
  colorPickerHomeMockBridge.cancelLayoutEdit();
  void exitColorPickerEditLayout(home);
}

export async function saveLayoutEdit(home: Home): Promise<void> {
  // What was dropped just now counts, though it still flies into its gap.
  while (home.dragSession.peek()) await animationFrames(1);
  if (home.phase.peek() !== 'edit') return;
  if (!colorPickerHomeMockBridge.saveLayoutEdit()) {
    showNotice(home, 'ColorPick.id4925');
    return;
  }
  clearNotice(home);
  void exitColorPickerEditLayout(home);
}
