import type { Rectangle } from '../../../common/geometry';
import type { ColorPickVisiblePanel } from '../../../common/picker/windowRecords';
import { desktop } from '../../../desktop/current';
import { sendToPage } from '../../shell/bridge';
import { clearColorPickUserDragSample } from '../moves/dragSample';
import { canMoveColorPickWindow, runProgrammaticWindowMove } from '../moves/ownMoves';
import { resizeColorPickWindow } from '../window/bounds';
import { isColorPickWindowResidentActive } from '../window/lookups';
import { writeColorPickPinnedPlace } from '../window/pinnedPlace';
import type { ColorPickWindowEntry } from '../window/registry';
import {
  resolveColorPickBottomAnchoredPinCollapseBounds,
  shouldCollapseColorPickPinnedPanelTopBand,
  shouldSkipColorPickPinnedPanelTopSnapWhileDragging,
  shouldSnapColorPickPinnedPanelToTop,
} from '../window/visibleContent';
import { captureColorPickWindowWorkAnchors } from '../window/workAnchors';
import { dropDeferredColorPickLayout } from './applyLayout';

// A pinned window can be taller than its panel. These are the ways in which it loses the empty band.

/** Cuts the window down to its panel; the panel stays where it is. Answers whether there was a band. */
export function collapseColorPickWindowToVisiblePanel(
  entry: ColorPickWindowEntry,
  { panelTop, panelHeight, shadowMargin }: ColorPickVisiblePanel,
): boolean {
  const { window } = entry;
  const windowBounds = window.getBounds();
  const collapsed = resolveColorPickBottomAnchoredPinCollapseBounds({
    windowBounds,
    panelTop,
    panelHeight,
    shadowMargin,
  });
  if (!collapsed || !canMoveColorPickWindow(entry)) return false;

  dropDeferredColorPickLayout(entry);
  const { workArea } = desktop.displays.matching(windowBounds);
  runProgrammaticWindowMove(entry, () => resizeColorPickWindow(window, collapsed, workArea));
  entry.runtimeLayoutSize = { width: collapsed.width, height: collapsed.height };
  captureColorPickWindowWorkAnchors(entry, collapsed);
  if (isColorPickWindowResidentActive(entry)) writeColorPickPinnedPlace(entry, collapsed);
  return true;
}

/** A window that the user has just pinned stays exactly where it stands. */
export function freezeColorPickTemporaryPinnedVisibleBounds(entry: ColorPickWindowEntry): void {
  entry.cancelLayoutAnimation?.();
  const bounds = entry.window.getBounds();
  dropDeferredColorPickLayout(entry);
  entry.pinnedPanelTopSnapped = undefined;
  writeColorPickPinnedPlace(entry, bounds);
  captureColorPickWindowWorkAnchors(entry, bounds);
  clearColorPickUserDragSample(entry);
}

/** One notice is enough until the window is pinned anew. */
function canNotifyColorPickPinnedPanelTopSnap(entry: ColorPickWindowEntry): boolean {
  return (
    !entry.pinnedPanelTopSnapped &&
    entry.windowMode === 'temporary' &&
    isColorPickWindowResidentActive(entry) &&
    entry.visibleWorkContent !== undefined &&
    !entry.window.isDestroyed() &&
    !entry.window.page.isDestroyed()
  );
}

/** After a move: at the top of the screen a narrow band only keeps the panel away from the edge. */
export function notifyColorPickPinnedPanelTopSnap(entry: ColorPickWindowEntry): void {
  if (!canNotifyColorPickPinnedPanelTopSnap(entry)) return;
  const { window, visibleWorkContent: visibleContent } = entry;
  if (shouldSkipColorPickPinnedPanelTopSnapWhileDragging(visibleContent)) return;
  const windowBounds = window.getBounds();
  const { workArea } = desktop.displays.matching(windowBounds);
  if (!shouldSnapColorPickPinnedPanelToTop({ windowBounds, workArea, visibleContent })) return;
  sendTopSnap(entry, false);
}

/** After a layout was planned that has no room for the band. */
export function notifyColorPickPinnedPanelTopSnapForLayout(
  entry: ColorPickWindowEntry,
  plannedBounds: Rectangle,
): void {
  if (!canNotifyColorPickPinnedPanelTopSnap(entry)) return;
  const { visibleWorkContent: visibleContent } = entry;
  if (!shouldCollapseColorPickPinnedPanelTopBand({ plannedBounds, visibleContent })) return;
  sendTopSnap(entry, true);
}

function sendTopSnap(entry: ColorPickWindowEntry, relayout: boolean): void {
  entry.pinnedPanelTopSnapped = true;
  sendToPage(entry.window.page, 'ColorPickPinnedPanelTopSnap', { relayout });
}
