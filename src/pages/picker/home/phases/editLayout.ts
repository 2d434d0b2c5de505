/*
 * Takes the picker from working to editing its layout and back. Entering, leaving and abandoning
 * each take a fresh `isCurrent` from `home.mode.changes.begin()` and ask it after waiting, so that
 * an overtaken run stops changing the shared state. `home.mode.requested` names the goal early,
 * while `phase` follows as the steps arrive. On the way in, the window is laid out before the
 * panel widens; on the way out, the panel narrows before the window, unless windows are cut. The
 * bridge holds the edited layout, which is saved or cancelled there before the exit runs.
 */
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
  home.edit.tabToClear.value = null;
  dismissColorPickerDialog();
  clearNotice(home);
}

/**
 * Only a rail aligned to the centre is realigned here: whether it keeps its height on the screen
 * depends on the placement just changed.
 */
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
  const isCurrent = home.mode.changes.begin();
  endAdjustment(home);
  home.mode.requested = 'edit';
  batch(() => {
    home.mode.isBusy.value = true;
    home.edit.sidePanelTab.value = sidePanelTab;
    // A width in numbers to start from, still without the side panel; CSS cannot glide from an
    // automatic width.
    home.mode.panelWidth.value = getColorPickerPanelWidth(width.peek());
    home.edit.showsSidePanel.value = true;
  });
  await animationFrames(2);
  if (!isCurrent()) return;

  const { windowMode } = colorPickerHomeMockBridge.getSnapshot();
  // A flag already set stays set, so that a pin made for an edit is still undone when the edit
  // ends.
  home.mode.isPinnedForEdit ||= windowMode === 'temporary' && !isResident.peek();
  try {
    if (home.mode.isPinnedForEdit) placeWindow(home, 'pinned');
    else collapsePinnedBand(home);
    colorPickerHomeMockBridge.changeLayoutMode('edit');
    // Only the height is brought up to date here; the request below then lays out the window once,
    // for mode and height together.
    syncColorPickerWorkspaceContentHeight(home, { requestLayout: false });
    await requestColorPickerWindowLayout(home, 'edit', { atomicBounds: true });
  } catch (error) {
    logger.error('[拾色器工作区布局] 进入编辑布局失败', error);
    // An overtaken run leaves the state to the change that replaced it.
    if (isCurrent()) returnToWork(home);
    return;
  }
  if (!isCurrent()) return;
  // The window has been asked for its edit bounds by now, so the panel may widen to make room for
  // the side panel.
  batch(() => {
    home.mode.panelWidth.value = readEditPanelWidth();
    home.mode.phase.value = 'entering-edit';
  });
  // Without this frame the new width may not be rendered yet; no transition would be found, and
  // the wait would end too early.
  await animationFrames(1);
  await panelTransitionsFinished(home);
  if (!isCurrent()) return;
  batch(() => {
    home.mode.phase.value = 'edit';
    home.mode.isBusy.value = false;
  });
  swatchManagePreparing.value = false;
}

function readEditPanelWidth(): number {
  return getColorPickerPanelWidth(width.peek()) + getColorPickerEditSidePanelWidth(width.peek());
}

/** The picker has another size now. */
export function refitPanelWidth({ mode }: Home): void {
  // Null means that no edit has set a width. While an edit is being left, a new size puts the
  // width back to null.
  if (mode.panelWidth.peek() === null) return;
  mode.panelWidth.value = mode.requested === 'edit' ? readEditPanelWidth() : null;
}

/**
 * Undoes an entry that failed. `requested` changes first, because a rail realigned by
 * `followCursorAgain` is placed for the mode it names.
 */
function returnToWork(home: Home): void {
  home.mode.requested = 'work';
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

/**
 * Does nothing to a window that was not pinned for the edit; clearing the flag makes a second call
 * harmless.
 */
function followCursorAgain(home: Home): void {
  if (home.mode.isPinnedForEdit) placeWindow(home, 'follow-cursor');
  home.mode.isPinnedForEdit = false;
}

/** All that an edit has set, however it ended. */
function finishWork(home: Home): void {
  swatchManagePreparing.value = false;
  batch(() => {
    home.edit.showsSidePanel.value = false;
    home.mode.panelWidth.value = null;
    home.mode.phase.value = 'work';
    home.mode.isBusy.value = false;
  });
}

/**
 * Expects the edit to be saved or cancelled already; it changes only modes, placement and sizes.
 */
async function exitColorPickerEditLayout(home: Home): Promise<void> {
  const isCurrent = home.mode.changes.begin();
  dismissDialogs(home);
  home.mode.isBusy.value = true;
  followCursorAgain(home);
  home.mode.requested = 'work';
  colorPickerHomeMockBridge.changeLayoutMode('work');
  syncColorPickerWorkspaceContentHeight(home, { requestLayout: false });
  home.mode.phase.value = 'leaving-edit';
  // Else all of it changes behind a still picture.
  if (!areWindowsCut) {
    // The panel narrows while the window is still wide, and the window shrinks around it
    // afterwards.
    home.mode.panelWidth.value = getColorPickerPanelWidth(width.peek());
    await animationFrames(1);
    await panelTransitionsFinished(home);
    if (!isCurrent()) return;
  }
  try {
    await requestColorPickerWindowLayout(home, 'work', { atomicBounds: true });
  } catch (error) {
    logger.error('[拾色器工作区布局] the edit layout could not be left', error);
  }
  // Also reached after a failed request, or `isBusy` would stay set.
  if (isCurrent()) finishWork(home);
}

/** The device service shows the window at the cursor, where no edit can go on. */
export function abandonColorPickerEditLayout(home: Home): void {
  // No step here waits for a transition, and a new change stops an entry or exit that is still
  // under way.
  const isCurrent = home.mode.changes.begin();
  dismissDialogs(home);
  // Only the flag goes. `placeWindow` is not called, as the device service is already placing the
  // window.
  home.mode.isPinnedForEdit = false;
  home.mode.requested = 'work';
  dropLayoutEdit();
  home.mode.isStill.value = true;
  finishWork(home);
  // Drops a resize that is still running together with its preview height, so that the panel does
  // not go on towards the size of the edit.
  settleColorPickerPanelGeometry(home);
  void animationFrames(2).then(() => {
    if (isCurrent()) home.mode.isStill.value = false;
  });
}

/** The item of the header's menu. */
export function toggleEditLayout(home: Home): void {
  // `phase` is still 'work' during the first steps of an entry, so `requested` keeps a second
  // click from starting another. From 'entering-edit' on a click discards the edit, and during
  // 'leaving-edit' it does nothing.
  const phase = home.mode.phase.peek();
  if (phase === 'work') {
    if (home.mode.requested === 'work') void enterColorPickerEditLayout(home);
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
  while (home.workspace.dragSession.peek()) await animationFrames(1);
  // Read after the wait, since the edit may have been left in the meantime.
  if (home.mode.phase.peek() !== 'edit') return;
  // A refused save leaves the edit open under a notice.
  if (!colorPickerHomeMockBridge.saveLayoutEdit()) {
    showNotice(home, 'ColorPick.id4925');
    return;
  }
  clearNotice(home);
  void exitColorPickerEditLayout(home);
}
