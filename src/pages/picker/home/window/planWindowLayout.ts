/*
 * Turns one reading of the picker's tabs, placement and present geometry into a plan for window,
 * panel and tab rail. The panel is measured first, then the rail gets a place on the screen, and a
 * window centred on the cursor is sized around both. The metrics for the window and the way the
 * panel stands follow from those numbers. Nothing is applied here: the caller carries the plan out
 * and has to bring its `remembered` part back with the next request, because the rail's place and
 * the fitting of a tab's height build on it.
 */
import type { Point } from '../../../../common/geometry';
import type {
  ColorPickLayoutMetrics,
  ColorPickTabPlacement,
} from '../../../../common/picker/windowRecords';
import {
  adaptColorPickerTabPanelHeight,
  getColorPickerAppliedPanelHeight,
  getColorPickerPanelMinimumHeight,
  getColorPickerRequestedHeight,
} from '../../components/panel/panelHeight';
import {
  COLOR_PICKER_OUTER_VERTICAL_INSET,
  COLOR_PICKER_SHADOW_MARGIN,
  getColorPickerEditSidePanelWidth,
  getColorPickerPanelWidth,
  getColorPickerTabRailWidth,
} from '../../components/panel/panelSize';
import {
  capColorPickerCenteredRailMinimumWindowHeight,
  getColorPickerCenteredWindowMinimumHeight,
  getColorPickerInitialTabRailScreenCenter,
} from '../../components/tabRail/centeredTabRail';
import {
  selectVisibleColorPickerTabs,
  shouldShowColorPickerTabRail,
} from '../../components/tabRail/shownTabs';
import {
  isSameColorPickTabPlacement,
  resolveColorPickerEffectiveTabPlacement,
} from '../../components/tabRail/tabPlacement';
import {
  COLOR_PICKER_TAB_EDGE_INSET,
  getColorPickerWorkTabRailCanonicalTop,
} from '../../components/tabRail/tabRailPosition';
import { getColorPickerTabRailHeight } from '../../components/tabRail/tabRailSize';
import type {
  ColorPickerHomeSnapshot,
  ColorPickerLayoutMode,
} from '../../state/layout/homeSnapshot';
import { getSizeLevel } from '../../state/looks/sizeLevel';
import type { Home, LastLayout, RailAnchor } from '../createHome';
import {
  getColorPickerInitialCenteredWindowCenterY,
  resolveColorPickerCenteredPanelGeometry,
  resolveColorPickerCenteredWorkHeights,
} from '../panel/centeredPanel';
import type { SteadyPanel } from '../panel/panelGeometry';
import { colorPickerWindowDipSizeDiffers } from './sizeTolerance';

/** What earlier layouts and events have left for the next one. */
type Remembered = Pick<
  Home['layout'],
  'hasBeenShown' | 'lastLayout' | 'lastPlacement' | 'resizedWindow'
> & { contentHeight: number; railAnchor: RailAnchor | null };

/**
 * Screen and window coordinates meet here: `windowY` is added to a value measured in the window to
 * get its place on the screen.
 */
export interface LayoutRequest {
  mode: ColorPickerLayoutMode;
  snapshot: ColorPickerHomeSnapshot;
  /** Configured width of the picker. */
  width: number;
  /**
   * Where the panel begins in a pinned window; on null the shadow margin takes its place.
   */
  bandTop: number | null;
  remembered: Remembered;
  /** Screen y of the window. */
  windowY: number;
  viewportHeight: number;
  // As they are drawn now, from the window's top left corner:
  panelTop: number;
  /** Null before the rail is drawn. */
  railTop: number | null;
  /** The colour under the first component's cursor; only for windows that open beside or over it. */
  picker: Point | null;
}

export interface WindowLayoutPlan {
  metrics: ColorPickLayoutMetrics;
  /**
   * Null when the panel needs no height of its own, that is, in a window that is not pinned and
   * whose anchor is the top.
   */
  steadyPanel: SteadyPanel | null;
  panelHeight: number;
  naturalWindowHeight: number;
  /**
   * Null unless the window is higher than its panel needs by more than the tolerance.
   */
  visibleContentHeight: number | null;
  /** How far a centred rail's middle is to lie below the window's; null for any other rail. */
  railCenterOffsetY: number | null;
  /** The tab's stored height, when it has to change to fit. */
  storedTabHeight?: number;
  /**
   * Belongs into the next request; `lastLayout` is always set here, while a request may still come
   * without one.
   */
  remembered: Pick<Remembered, 'lastPlacement' | 'railAnchor'> & {
    lastLayout: LastLayout;
  };
}

/** What room the picker needs, and how the panel and its tab rail will stand in it. */
export function planWindowLayout(request: LayoutRequest): WindowLayoutPlan {
  const { mode, snapshot, panelTop, picker } = request;
  const { placementMode, tabPlacement } = snapshot;
  const size = measurePanel(request);
  const { panelHeight } = size;

  const placement = resolveColorPickerEffectiveTabPlacement({
    layoutMode: mode,
    windowMode: snapshot.windowMode,
    placement: tabPlacement,
  });
  // Placement at the cursor counts in work mode only, so edit mode gets neither a centred nor a
  // pinned window.
  const followsCursor = mode === 'work' && placementMode === 'follow-cursor';
  const isCentered = followsCursor && placement.verticalAlign === 'center';
  const isPinned = mode === 'work' && placementMode === 'pinned';

  // The rail has to be placed before the window is planned, since a centred window takes its
  // height from where the rail stands.
  const rail =
    size.railHeight === null
      ? null
      : placeRail(request, placement, size.railHeight, isCentered ? picker : null);
  const centered = isCentered
    ? planCenteredWindow(
        panelHeight,
        findWindowCenterY(request, placement, panelHeight),
        rail,
        request.remembered.resizedWindow?.height ?? null,
      )
    : null;

  /** Of a window that is no higher than its panel needs. */
  const visibleHeight = panelHeight + COLOR_PICKER_OUTER_VERTICAL_INSET;
  // A pinned window reaches from its own top to the panel's lower shadow: with a band top of 40
  // and a panel of 300 it is 340 high plus the margin.
  const pinnedPanelTop = request.bandTop ?? COLOR_PICKER_SHADOW_MARGIN;
  let contentHeight = centered?.windowHeight ?? visibleHeight;
  if (isPinned) contentHeight = pinnedPanelTop + panelHeight + COLOR_PICKER_SHADOW_MARGIN;
  const offsetY = centered?.panelOffsetY ?? 0;
  // The tolerance check ignores direction, so the first comparison is needed too. For a visible
  // height of 400, a window of 401 is not taller, but one of 402 is.
  const isTaller =
    contentHeight > visibleHeight && colorPickerWindowDipSizeDiffers(contentHeight, visibleHeight);

  // Window 500, panel 300 and offset 20 give (500 - 300) / 2 + 20 = 120.
  const newPanelTop = isCentered
    ? (contentHeight - panelHeight) / 2 + offsetY
    : COLOR_PICKER_SHADOW_MARGIN;
  // The picker was measured with the panel where it is drawn now, so its y moves along with the
  // panel: y 150 under a panel top of 30 becomes 240 under a new top of 120.
  const metrics: ColorPickLayoutMetrics = {
    contentWidth: size.contentWidth,
    contentHeight,
    layoutMode: mode,
    minContentHeight: size.minimumPanelHeight + COLOR_PICKER_OUTER_VERTICAL_INSET,
    pickerCenterOffset: picker ? { x: picker.x, y: picker.y + newPanelTop - panelTop } : undefined,
  };
  // Pinned comes first because such a window can be taller as well, yet its visible part begins at
  // the band and is as high as the bare panel.
  if (isPinned) {
    metrics.visibleContentHeight = panelHeight;
    metrics.visibleContentOffsetY = pinnedPanelTop;
    metrics.visibleContentAnchor = 'top';
  } else if (isTaller) {
    metrics.visibleContentHeight = visibleHeight;
    metrics.visibleContentOffsetY = offsetY;
    metrics.visibleContentAnchor = isCentered ? 'center' : 'bottom';
  }

  const anchor = followsCursor ? placement.verticalAlign : 'top';
  // A pinned panel keeps its height although its anchor is the top.
  const keepsOwnHeight = isPinned || anchor !== 'top';
  return {
    metrics,
    steadyPanel: keepsOwnHeight ? { height: panelHeight, anchor, offsetY } : null,
    panelHeight,
    naturalWindowHeight: size.naturalPanelHeight + COLOR_PICKER_OUTER_VERTICAL_INSET,
    visibleContentHeight: isTaller ? visibleHeight : null,
    railCenterOffsetY: centered?.railCenterOffsetY ?? null,
    storedTabHeight: size.storedTabHeight,
    remembered: {
      railAnchor: centered ? centered.rail : rail,
      lastPlacement: placement,
      lastLayout: size.lastLayout,
    },
  };
}

/** The middle of a centred window on the screen; at first it brings the colour under the cursor. */
function findWindowCenterY(
  { remembered, windowY, viewportHeight, panelTop, picker }: LayoutRequest,
  { cursorOffsetY }: Pick<ColorPickTabPlacement, 'cursorOffsetY'>,
  panelHeight: number,
): number {
  // A size the user has just given the window wins over the measured one, and both win over the
  // first placement at the cursor. A resized window at y 100 with height 400 has its middle at
  // 300.
  const { hasBeenShown, resizedWindow } = remembered;
  if (resizedWindow) return resizedWindow.y + resizedWindow.height / 2;
  if (hasBeenShown) return windowY + viewportHeight / 2;
  return getColorPickerInitialCenteredWindowCenterY({
    cursorScreenY: windowY + cursorOffsetY,
    activePanelHeight: panelHeight,
    pickerCenterOffsetY: picker?.y,
    currentPanelTop: panelTop,
  });
}

function measurePanel({ mode, snapshot, width, remembered }: LayoutRequest) {
  const { tabs, activeTabId } = snapshot;
  // Edit mode counts all tabs, work mode only the visible ones, so the rail can be there in one
  // mode and missing in the other.
  const tabCount = (mode === 'edit' ? tabs : selectVisibleColorPickerTabs(tabs)).length;
  const hasRail = shouldShowColorPickerTabRail(tabCount);
  const railWidth = hasRail ? getColorPickerTabRailWidth(width) : 0;
  const sideWidth = mode === 'edit' ? getColorPickerEditSidePanelWidth(width) : 0;

  const { contentHeight, lastLayout } = remembered;
  const naturalPanelHeight = getColorPickerRequestedHeight(width, mode, contentHeight, tabCount);
  // The earlier natural height is a fair base only for the same tab in work mode under another
  // size level; otherwise it would describe a different content.
  const changesSizeOfTab =
    mode === 'work' &&
    lastLayout?.layoutMode === 'work' &&
    lastLayout.tabId === activeTabId &&
    getSizeLevel(lastLayout.configWidth) !== getSizeLevel(width);
  // Edit mode finds no tab here, so a stored height neither shapes its panel nor gets rewritten.
  const tab = mode === 'work' ? tabs.find(({ tabId }) => tabId === activeTabId) : undefined;
  const fittingTabHeight = adaptColorPickerTabPanelHeight({
    height: tab?.height,
    previousNaturalPanelHeight: changesSizeOfTab ? lastLayout.naturalPanelHeight : undefined,
    currentPanelWidth: width,
    currentNaturalPanelHeight: naturalPanelHeight,
  });
  // `storedTabHeight` stays undefined for a tab without a height and for one whose height already
  // fits, which spares the caller a needless write.
  return {
    railHeight: hasRail ? getColorPickerTabRailHeight(tabCount, getSizeLevel(width)) : null,
    contentWidth:
      railWidth + getColorPickerPanelWidth(width) + sideWidth + 2 * COLOR_PICKER_SHADOW_MARGIN,
    naturalPanelHeight,
    minimumPanelHeight: getColorPickerPanelMinimumHeight(width, mode, naturalPanelHeight),
    panelHeight: getColorPickerAppliedPanelHeight({
      panelWidth: width,
      layoutMode: mode,
      naturalPanelHeight,
      storedPanelHeight: fittingTabHeight,
    }),
    storedTabHeight: tab?.height && tab.height !== fittingTabHeight ? fittingTabHeight : undefined,
    lastLayout: { tabId: activeTabId, configWidth: width, layoutMode: mode, naturalPanelHeight },
  };
}

/**
 * Where the rail's middle belongs on the screen. Beside the cursor it keeps its place from layout to
 * layout; `picker` is given for a window that opens over the cursor, whose rail starts below its header.
 */
function placeRail(
  { railTop, remembered, windowY, viewportHeight }: LayoutRequest,
  placement: NonNullable<Home['layout']['lastPlacement']>,
  height: number,
  picker: Point | null,
): RailAnchor {
  const { verticalAlign, cursorOffsetY } = placement;
  const isMoved = !isSameColorPickTabPlacement(remembered.lastPlacement, placement);
  if (verticalAlign !== 'center') {
    // Above or below the centre, the rail stays where it is drawn unless the placement has changed
    // or it has not been drawn yet. Window y 200, top 50 and height 80 put its middle at 290.
    const canonicalTop = getColorPickerWorkTabRailCanonicalTop({
      verticalAlign,
      cursorOffsetY,
      railHeight: height,
      windowHeight: viewportHeight,
    });
    const top = isMoved ? canonicalTop : (railTop ?? canonicalTop);
    return { centerY: windowY + top + height / 2, height };
  }
  // The old middle survives a changed placement if the user has resized the window; only the
  // height is new, as tabs may have come or gone.
  if (remembered.railAnchor && (remembered.resizedWindow || !isMoved)) {
    return { centerY: remembered.railAnchor.centerY, height };
  }
  const cursorScreenY = windowY + cursorOffsetY;
  // The cursor's y less the picker's y is the window's top once the colour lies under the cursor:
  // 500 - 180 = 320. Margin and inset are added to that, and the rail is not to begin above the
  // sum.
  const centerY = getColorPickerInitialTabRailScreenCenter({
    cursorScreenY,
    railHeight: height,
    safeScreenTop: picker
      ? cursorScreenY - picker.y + COLOR_PICKER_SHADOW_MARGIN + COLOR_PICKER_TAB_EDGE_INSET
      : undefined,
  });
  return { centerY, height };
}

/** The window grows on both sides until the rail, which keeps its place, fits into it. */
function planCenteredWindow(
  panelHeight: number,
  centerY: number,
  rail: RailAnchor | null,
  resizedWindowHeight: number | null,
) {
  // The offset is positive for a rail below the window's middle. Without a rail the minimum is 0,
  // and the panel alone decides the height.
  const railMinimumWindowHeight = rail
    ? capColorPickerCenteredRailMinimumWindowHeight(
        getColorPickerCenteredWindowMinimumHeight({
          centerOffsetY: rail.centerY - centerY,
          railHeight: rail.height,
        }),
        resizedWindowHeight,
      )
    : 0;
  const { windowHeight: leastHeight } = resolveColorPickerCenteredWorkHeights({
    activePanelHeight: panelHeight,
    outerVerticalInset: COLOR_PICKER_OUTER_VERTICAL_INSET,
    railMinimumWindowHeight,
  });
  // Even, so that its middle is a whole pixel.
  const windowHeight = 2 * Math.ceil(leastHeight / 2);
  // A least height of 401 has become 402 by now, and without a rail the panel simply stands in the
  // middle.
  if (!rail) return { windowHeight, panelOffsetY: 0, railCenterOffsetY: null, rail };

  // This takes the rounded height, so that the offsets match the window that is really asked for.
  const { panelOffsetY, railCenterOffsetY } = resolveColorPickerCenteredPanelGeometry({
    windowHeight,
    panelHeight,
    railCenterOffsetY: rail.centerY - centerY,
    railHeight: rail.height,
  });
  // The rail's middle is worked out again from the resolved offset, so the next layout starts from
  // where the rail is put: window middle 500 and offset 40 give 540.
  return {
    windowHeight,
    panelOffsetY,
    railCenterOffsetY,
    rail: { ...rail, centerY: centerY + railCenterOffsetY },
  };
}
