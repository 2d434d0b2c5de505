import { batch } from '@preact/signals-react';
import { logger } from '../../../kit/logger';
import { getColorPickerCenteredTabRailPositionStyle } from '../../components/tabRail/centeredTabRail';
import type { ColorPickerLayoutMode } from '../../state/layout/homeSnapshot';
import { colorPickerHomeMockBridge } from '../../state/layout/pickerHomeStore';
import { width } from '../../state/window/pickerSettings';
import { colorPickerUserResizing } from '../../state/window/windowState';
import { pickerWindow } from '../../sync/pickerWindow';
import type { Home } from '../createHome';
import { readPanelHeight } from '../panel/panelPreview';
import { standPanel } from '../panel/standPanel';
import { anchorRail, moveRail } from '../rail/moveRail';
import {
  applyColorPickerWindowLayoutResult,
  type LayoutHandOver,
  letWorkspaceScroll,
} from './applyWindowLayoutResult';
import { planWindowLayout, type WindowLayoutPlan } from './planWindowLayout';
import {
  readPickerAnchor,
  shouldMeasureColorPickerWorkspacePickerAnchor,
} from './readPickerAnchor';
import { sameMetrics } from './sameMetrics';
import { colorPickerWindowDipSizeDiffers } from './sizeTolerance';

interface LayoutOptions {
  /** Also while the user resizes the window, and when nothing has changed. */
  force?: boolean;
  /** For another tab: a centred panel that does not grow changes at once. */
  directTabSwitchBounds?: boolean;
  /** The main process changes the window within the request. */
  atomicBounds?: boolean;
  /** A centred rail, which is on its way already, is left alone. */
  preserveWorkTabRailTransition?: boolean;
}

/**
 * Asks the main process for the window that the picker needs now, and brings window and panel there as
 * far as that takes no animation.
 */
export async function requestColorPickerWindowLayout(
  home: Home,
  mode: ColorPickerLayoutMode,
  options: LayoutOptions = {},
): Promise<void> {
  if (colorPickerUserResizing.peek() && !options.force) return;
  const isNewest = home.layout.requests.begin();
  const plan = readPlan(home, mode);
  if (plan.storedTabHeight !== undefined) {
    colorPickerHomeMockBridge.setTabHeight(plan.remembered.lastLayout.tabId, plan.storedTabHeight);
  }

  const isCenteredTabSwitch =
    options.directTabSwitchBounds === true && plan.steadyPanel?.anchor === 'center';
  const currentHeight = readPanelHeight(home);
  const growsWithTab =
    isCenteredTabSwitch &&
    plan.panelHeight > currentHeight &&
    colorPickerWindowDipSizeDiffers(plan.panelHeight, currentHeight);
  const isDirect = isCenteredTabSwitch && !growsWithTab;
  batch(() => {
    if (growsWithTab) standPanel(home, { preview: { anchor: 'center', height: currentHeight } });
    home.layout.panelJumps.value = isDirect;
    adoptPlan(home, plan, options.preserveWorkTabRailTransition === true);
  });

  const isForced = options.force || options.atomicBounds || growsWithTab;
  if (!isForced && sameMetrics(home.layout.lastMetrics, plan.metrics)) {
    // The window stays as it is, but what it holds may be another tab.
    letWorkspaceScroll(home, home.layout.lastBoundsHeight);
    return;
  }
  const handOver = { metrics: plan.metrics, isDirect, isAtomic: options.atomicBounds === true };
  if (options.preserveWorkTabRailTransition) home.layout.railLocks += 1;
  try {
    await handOverLayout(home, handOver);
  } finally {
    if (options.preserveWorkTabRailTransition) home.layout.railLocks -= 1;
    requestAnimationFrame(() => {
      if (isNewest()) home.layout.panelJumps.value = false;
    });
  }
}

/** The same for the present mode, and for whoever does not wait for the window. */
export function fitWindow(home: Home, failure: string, options?: LayoutOptions): void {
  // The first configuration lays the window out itself.
  if (!home.configuration.isKnown.peek()) return;
  requestColorPickerWindowLayout(home, home.mode.requested, options).catch(error =>
    logger.error(`[拾色器工作区布局] ${failure}`, error),
  );
}

/** The window is about to be shown anew, maybe elsewhere. */
export function forgetLastShow(home: Home): void {
  Object.assign(home.layout, { lastPlacement: null, hasBeenShown: false });
  anchorRail(home, null);
}

export function noteShown({ layout }: Home): void {
  layout.hasBeenShown = true;
}

export function keepResizedWindow(
  { layout }: Home,
  resized: Home['layout']['resizedWindow'],
): void {
  layout.resizedWindow = resized;
}

function readPlan(home: Home, mode: ColorPickerLayoutMode): WindowLayoutPlan {
  const snapshot = colorPickerHomeMockBridge.getSnapshot();
  const { panelFrame, rail } = home.elements;
  return planWindowLayout({
    mode,
    snapshot,
    width: width.peek(),
    bandTop: home.panel.bandTop.peek(),
    remembered: {
      ...home.layout,
      contentHeight: home.workspace.contentHeight,
      railAnchor: home.rail.anchor,
    },
    windowY:
      (home.layout.hasBeenShown ? undefined : snapshot.tabPlacement.windowY) ?? window.screenY,
    viewportHeight: window.innerHeight,
    panelTop: panelFrame?.getBoundingClientRect().top ?? 0,
    railTop: rail?.getBoundingClientRect().top ?? null,
    picker: shouldMeasureColorPickerWorkspacePickerAnchor(mode, home.configuration.openDirection)
      ? readPickerAnchor(home, snapshot)
      : null,
  });
}

function adoptPlan(home: Home, plan: WindowLayoutPlan, leavesRailAlone: boolean): void {
  const { railAnchor, lastLayout, lastPlacement } = plan.remembered;
  Object.assign(home.layout, { lastLayout, lastPlacement });
  anchorRail(home, railAnchor);
  keepResizedWindow(home, null);
  home.layout.naturalWindowHeight = plan.naturalWindowHeight;
  home.layout.visibleContentHeight = plan.visibleContentHeight;
  standPanel(home, { steady: plan.steadyPanel });
  if (plan.railCenterOffsetY === null || !home.rail.anchor || leavesRailAlone) return;
  const place = { centerOffsetY: plan.railCenterOffsetY, railHeight: home.rail.anchor.height };
  moveRail(home, getColorPickerCenteredTabRailPositionStyle(place), 'jump');
}

async function handOverLayout(home: Home, handOver: LayoutHandOver): Promise<void> {
  const { metrics, isAtomic } = handOver;
  home.layout.lastMetrics = metrics;
  try {
    const bounds = await (isAtomic
      ? pickerWindow().setLayoutMetrics(metrics, { applyBounds: true })
      : pickerWindow().setLayoutMetrics(metrics));
    // The main process has forgotten what it planned before a newer request.
    const isOutdated = home.layout.lastMetrics !== metrics && !isAtomic;
    if (!isOutdated) await applyColorPickerWindowLayoutResult(home, handOver, bounds);
    if (!bounds && home.layout.lastMetrics === metrics) home.layout.lastMetrics = null;
  } catch (error) {
    if (home.layout.lastMetrics === metrics) home.layout.lastMetrics = null;
    throw error;
  }
}
