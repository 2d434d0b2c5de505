import type { Rectangle } from '../../../common/geometry';
import type { ColorPickVisiblePanel } from '../../../common/picker/windowRecords';
import { desktop } from '../../../desktop/current';
import { isResidentActive } from '../../registry/lookups';
import type { ColorPickWindowEntry } from '../../registry/pickers';
import { sendToPage } from '../../shell/bridge';
import { clearUserDragSample } from '../moves/dragSample';
import { canMoveWindow, runProgrammaticWindowMove } from '../moves/ownMoves';
import { resizeWindow } from '../window/bounds';
import { pinAt } from '../window/pinnedPlace';
import {
  resolveBottomAnchoredPinCollapseBounds,
  shouldCollapsePinnedPanelTopBand,
  shouldSkipPinnedPanelTopSnapWhileDragging,
  shouldSnapPinnedPanelToTop,
} from '../window/visibleContent';
import { keepLayoutSize } from '../window/windowLayout';
import { captureWorkAnchors } from '../window/workAnchors';
import { dropDeferredLayout } from './applyLayout';

// A pinned window can be taller than its panel. These are the ways in which it loses the empty band.

/** Cuts the window down to its panel; the panel stays where it is. Answers whether there was a band. */
export function collapseWindowToVisiblePanel(
  entry: ColorPickWindowEntry,
  { panelTop, panelHeight, shadowMargin }: ColorPickVisiblePanel,
): boolean {
  const { window } = entry;
  const windowBounds = window.getBounds();
  const collapsed = resolveBottomAnchoredPinCollapseBounds({
    windowBounds,
    panelTop,
    panelHeight,
    shadowMargin,
  });
  if (!collapsed || !canMoveWindow(entry)) return false;

  dropDeferredLayout(entry);
  const { workArea } = desktop.displays.matching(windowBounds);
  runProgrammaticWindowMove(entry, () => resizeWindow(window, collapsed, workArea));
  keepLayoutSize(entry, collapsed);
  captureWorkAnchors(entry, collapsed);
  if (isResidentActive(entry) && entry.pin.state !== 'displaced') pinAt(entry, collapsed);
  return true;
}

/** A window that the user has just pinned stays exactly where it stands. */
export function freezeTemporaryPinnedVisibleBounds(entry: ColorPickWindowEntry): void {
  entry.cancelLayoutAnimation?.();
  const bounds = entry.window.getBounds();
  dropDeferredLayout(entry);
  entry.pinnedPanelTopSnapped = undefined;
  pinAt(entry, bounds);
  captureWorkAnchors(entry, bounds);
  clearUserDragSample(entry);
}

/** One notice is enough until the window is pinned anew. */
function canNotifyPinnedPanelTopSnap(entry: ColorPickWindowEntry): boolean {
  return (
    !entry.pinnedPanelTopSnapped &&
    entry.windowMode === 'temporary' &&
    isResidentActive(entry) &&
    entry.layout.visibleContent !== undefined &&
    !entry.window.isDestroyed() &&
    !entry.window.page.isDestroyed()
  );
}

/** After a move: at the top of the screen a narrow band only keeps the panel away from the edge. */
export function notifyPinnedPanelTopSnap(entry: ColorPickWindowEntry): void {
  if (!canNotifyPinnedPanelTopSnap(entry)) return;
  const {
    window,
    layout: { visibleContent },
  } = entry;
  if (shouldSkipPinnedPanelTopSnapWhileDragging(visibleContent)) return;
  const windowBounds = window.getBounds();
  const { workArea } = desktop.displays.matching(windowBounds);
  if (!shouldSnapPinnedPanelToTop({ windowBounds, workArea, visibleContent })) return;
  sendTopSnap(entry, false);
}

/** After a layout was planned that has no room for the band. */
export function notifyPinnedPanelTopSnapForLayout(
  entry: ColorPickWindowEntry,
  plannedBounds: Rectangle,
): void {
  if (!canNotifyPinnedPanelTopSnap(entry)) return;
  const { visibleContent } = entry.layout;
  if (!shouldCollapsePinnedPanelTopBand({ plannedBounds, visibleContent })) return;
  sendTopSnap(entry, true);
}

function sendTopSnap(entry: ColorPickWindowEntry, relayout: boolean): void {
  entry.pinnedPanelTopSnapped = true;
  sendToPage(entry.window.page, 'ColorPickPinnedPanelTopSnap', { relayout });
}
