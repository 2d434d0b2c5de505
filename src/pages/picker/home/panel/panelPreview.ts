import { batch } from '@preact/signals-react';
import type { Rectangle } from '../../../../common/geometry';
import type { ColorPickApplyLayoutOptions } from '../../../../common/picker/windowRecords';
import { logger } from '../../../kit/logger';
import { COLOR_PICKER_SHADOW_MARGIN } from '../../components/panel/panelSize';
import { colorPickerHomeMockBridge } from '../../state/layout/pickerHomeStore';
import { pickerWindow } from '../../sync/pickerWindow';
import type { Home } from '../createHome';
import { animationFrames } from '../frames';
import { setRailJumps } from '../rail/moveRail';
import { colorPickerWindowDipSizeDiffers } from '../window/sizeTolerance';
import { getBandHeight } from './panelGeometry';
import { panelTransitionsFinished } from './panelTransitions';
import { standPanel } from './standPanel';
import { awaitViewportHeight } from './viewportSettlement';

// The native window and its page never change in the same frame. So a window that grows does it first,
// around a panel that keeps its height; one that shrinks does it last, when the panel is there already.

/** Brings the window to bounds that the main process has planned, and the panel with it. */
export async function runColorPickerPanelResizePreview(
  home: Home,
  bounds: Rectangle,
): Promise<void> {
  const isCurrent = home.panel.changes.begin();
  const { innerWidth, innerHeight } = window;
  const changesHeight = colorPickerWindowDipSizeDiffers(innerHeight, bounds.height);
  const growsTaller = changesHeight && bounds.height > innerHeight;
  const growsWider =
    bounds.width > innerWidth && colorPickerWindowDipSizeDiffers(innerWidth, bounds.width);
  if (changesHeight && !growsTaller && !growsWider) {
    await shrinkPanelBeforeWindow(home, bounds, isCurrent);
    return;
  }
  if (growsTaller) holdPanel(home);
  await animationFrames(1);
  if (isCurrent()) await applyAndSettle(home, bounds, isCurrent);
}

async function shrinkPanelBeforeWindow(
  home: Home,
  bounds: Rectangle,
  isCurrent: () => boolean,
): Promise<void> {
  const anchor = holdPanel(home);
  await animationFrames(1);
  if (!isCurrent()) return;
  standPanel(home, { preview: { anchor, height: readTargetHeight(home, bounds.height) } });
  await panelTransitionsFinished(home);
  if (!isCurrent()) return;
  if (anchor === 'bottom') {
    // Shrunk from above, the window would move; it does so once nobody looks.
    void applyColorPickerPendingWindowBounds(bounds, { defer: true });
    settleColorPickerPanelGeometry(home);
  } else {
    await applyAndSettle(home, bounds, isCurrent);
  }
}

async function applyAndSettle(
  home: Home,
  bounds: Rectangle,
  isCurrent: () => boolean,
): Promise<void> {
  const isApplied = await applyColorPickerPendingWindowBounds(bounds);
  if (!isApplied || !isCurrent() || !isPanelHeld(home)) return;
  await awaitColorPickerViewportSettlement(home, bounds, isCurrent);
}

/** It keeps its height until the window has its own. */
export function isPanelHeld({ panel }: Home): boolean {
  return (panel.preview.peek()?.height ?? null) !== null;
}

/** Keeps the panel as high as it is, at the end of the window where it belongs. */
function holdPanel(home: Home) {
  const { placementMode, tabPlacement } = colorPickerHomeMockBridge.getSnapshot();
  const anchor = placementMode === 'follow-cursor' ? tabPlacement.verticalAlign : 'top';
  const height = home.panel.preview.peek()?.height ?? readPanelHeight(home);
  standPanel(home, { preview: { anchor, height } });
  return anchor;
}

/** As it is drawn now, which may be on its way to another height. */
export function readPanelHeight({ elements, panel }: Home): number {
  return elements.panelFrame?.getBoundingClientRect().height ?? panel.geometry.peek().height;
}

/** What the panel gets in a window of this height. */
export function readTargetHeight({ panel }: Home, windowHeight: number): number {
  const inset = 2 * COLOR_PICKER_SHADOW_MARGIN + getBandHeight(panel.bandTop.peek());
  return Math.min(panel.steady.peek()?.height ?? Infinity, windowHeight - inset);
}

/** False when the window could not be brought there. */
async function applyColorPickerPendingWindowBounds(
  bounds: Rectangle,
  options?: ColorPickApplyLayoutOptions,
): Promise<boolean> {
  try {
    await pickerWindow().applyLayoutBounds(bounds, { animate: false, ...options });
    return true;
  } catch (error) {
    logger.error('[拾色器工作区布局] 应用窗体落位失败', error);
    return false;
  }
}

/** Lets go of the panel once the page knows of its window's new height. */
async function awaitColorPickerViewportSettlement(
  home: Home,
  bounds: Rectangle,
  isCurrent: () => boolean,
): Promise<void> {
  await awaitViewportHeight(bounds.height, isCurrent);
  if (!isCurrent()) return;
  const preview = home.panel.preview.peek();
  if (!preview) return;
  const isOnItsWay = preview.height !== readTargetHeight(home, bounds.height);
  standPanel(home, { preview: { ...preview, height: null } });
  await (isOnItsWay ? panelTransitionsFinished(home) : animationFrames(1));
  if (!isCurrent()) return;
  releasePanel(home);
  await animationFrames(2);
  home.solidRects.publish();
}

function releasePanel(home: Home): void {
  batch(() => {
    standPanel(home, { preview: null });
    setRailJumps(home, home.panel.steady.peek() !== null);
  });
}

/** Puts the panel to its steady place at once; what was still to come for it is dropped. */
export function settleColorPickerPanelGeometry(home: Home): void {
  home.panel.changes.stop();
  releasePanel(home);
}

/** Once all that moves in the window has arrived; a later call starts the wait anew. */
export async function scheduleColorPickerSolidRectsRefresh(home: Home): Promise<void> {
  const isNewest = home.solidRects.refreshes.begin();
  await animationFrames(1);
  await panelTransitionsFinished(home);
  if (isNewest()) home.solidRects.publish();
}
