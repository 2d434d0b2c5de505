/*
 * Decides where the tab rail stands and, for a centred rail, where the panel stands beside it.
 * `home.rail.anchor` holds the rail's centre and height on the screen; offsets inside the window
 * are worked out from it anew whenever the window is placed. New bounds and a window shown again
 * go through `centerTabRail`, which moves the panel too, while a realignment moves the rail alone.
 * A rail that is not centred is aligned by `alignTabRailToPanel`.
 */
import { batch } from '@preact/signals-react';
import type { Rectangle } from '../../../../common/geometry';
import { COLOR_PICKER_OUTER_VERTICAL_INSET } from '../../components/panel/panelSize';
import {
  getColorPickerCenteredTabRailOffsetY,
  getColorPickerCenteredTabRailPositionStyle,
} from '../../components/tabRail/centeredTabRail';
import { resolveColorPickerEffectiveTabPlacement } from '../../components/tabRail/tabPlacement';
import {
  COLOR_PICKER_TAB_EDGE_INSET,
  getColorPickerWorkTabRailVerticalStyle,
  shouldAnchorColorPickerWorkTabRailCenter,
} from '../../components/tabRail/tabRailPosition';
import type { ColorPickerLayoutMode } from '../../state/layout/homeSnapshot';
import { colorPickerHomeMockBridge } from '../../state/layout/pickerHomeStore';
import type { Home } from '../createHome';
import { resolveColorPickerCenteredPanelGeometry } from '../panel/centeredPanel';
import { scheduleColorPickerSolidRectsRefresh } from '../panel/panelPreview';
import { standPanel } from '../panel/standPanel';
import { anchorRail, moveRail } from './moveRail';

// The rail of a window that opens level with the cursor keeps its height on the screen. Any other rail
// keeps to one end of the panel.

function readPlacement(layoutMode: ColorPickerLayoutMode) {
  // The alignment is the effective one for this layout mode, which need not be the stored one; the
  // placement mode is passed on unchanged.
  const { windowMode, placementMode, tabPlacement } = colorPickerHomeMockBridge.getSnapshot();
  const placement = resolveColorPickerEffectiveTabPlacement({
    layoutMode,
    windowMode,
    placement: tabPlacement,
  });
  return { ...placement, placementMode };
}

/**
 * Outside of work no rail is centred, whatever its placement says.
 */
export function isTabRailCentered(layoutMode: ColorPickerLayoutMode): boolean {
  const { placementMode, verticalAlign } = readPlacement(layoutMode);
  return (
    layoutMode === 'work' && shouldAnchorColorPickerWorkTabRailCenter(placementMode, verticalAlign)
  );
}

/** For a window that is about to have these bounds. */
export function placeTabRailForBounds(
  home: Home,
  layoutMode: ColorPickerLayoutMode,
  bounds: Rectangle,
): void {
  // A flip under way is left alone, as it realigns the rail itself at its end.
  if (!home.rail.anchor || home.rail.stopFlip) return;
  // While `railLocks` is not 0, the panel still gets its place but the rail is not moved.
  if (isTabRailCentered(layoutMode)) centerTabRail(home, bounds, home.layout.railLocks === 0);
  else alignTabRailToPanel(home, layoutMode, bounds.height);
}

/** Puts the rail where the present placement of the window wants it. */
export function realignColorPickerTabRail(home: Home): void {
  // Ends a flip that still waits, or its callback would realign the rail a second time. The flip's
  // own callback comes through here too, which clears `stopFlip` and lets `placeTabRailForBounds`
  // work again.
  home.rail.stopFlip?.();
  if (!home.elements.rail) return;
  if (isTabRailCentered(home.mode.requested) && home.rail.anchor) {
    // May be called before the move: it waits a frame and then for the transitions, so it
    // publishes the rail's final place.
    void scheduleColorPickerSolidRectsRefresh(home);
    const { centerY, height } = home.rail.anchor;
    const place = { centerOffsetY: readRailOffset(centerY), railHeight: height };
    moveRail(home, getColorPickerCenteredTabRailPositionStyle(place), 'glide');
    return;
  }
  alignTabRailToPanel(home, home.mode.requested, window.innerHeight);
}

/** The window may have been placed elsewhere since its last layout. */
export function reanchorColorPickerCenteredRailOnShow(home: Home): void {
  if (home.mode.requested !== 'work' || !home.rail.anchor || !isTabRailCentered('work')) return;
  // The page itself may not have its new height yet, and the panel would stay as low.
  const height = home.layout.lastBoundsHeight ?? window.innerHeight;
  centerTabRail(home, { y: window.screenY, height }, true);
}

function readRailOffset(screenCenterY: number): number {
  return getColorPickerCenteredTabRailOffsetY({
    screenCenterY,
    windowY: window.screenY,
    windowHeight: window.innerHeight,
  });
}

/** Rail and panel give way to each other inside the window. */
function centerTabRail(
  home: Home,
  { y, height: windowHeight }: Pick<Rectangle, 'y' | 'height'>,
  movesRail: boolean,
): void {
  // Without an anchor there is no height on the screen to keep to. A steady height already set
  // goes before the one derived from the natural window height.
  const { anchor } = home.rail;
  if (!anchor) return;
  const wantedHeight =
    home.panel.steady.peek()?.height ??
    Math.max(0, home.layout.naturalWindowHeight - COLOR_PICKER_OUTER_VERTICAL_INSET);
  // Cut to what the window holds: a wanted 400 in a window with room for 300 gives 300.
  const panelHeight = Math.min(wantedHeight, windowHeight - COLOR_PICKER_OUTER_VERTICAL_INSET);
  const { panelOffsetY, railCenterOffsetY } = resolveColorPickerCenteredPanelGeometry({
    windowHeight,
    panelHeight,
    railCenterOffsetY: getColorPickerCenteredTabRailOffsetY({
      screenCenterY: anchor.centerY,
      windowY: y,
      windowHeight,
    }),
    railHeight: anchor.height,
  });
  // The rail may have had to give way, so the anchor takes the centre it really got. With the
  // window at y 100, a height of 600 and an offset of -50 from the middle, that is 100 + 300 - 50
  // = 350.
  anchorRail(home, { ...anchor, centerY: y + windowHeight / 2 + railCenterOffsetY });
  // One batch, so that panel and rail are never rendered with only one of them moved.
  batch(() => {
    standPanel(home, {
      steady: { anchor: 'center', height: panelHeight, offsetY: panelOffsetY },
    });
    if (!movesRail) return;
    const place = { centerOffsetY: railCenterOffsetY, railHeight: anchor.height };
    moveRail(home, getColorPickerCenteredTabRailPositionStyle(place), 'jump');
  });
}

function alignTabRailToPanel(
  home: Home,
  layoutMode: ColorPickerLayoutMode,
  windowHeight: number,
): void {
  // `windowHeight` comes from the caller, because the page may not have the height of planned
  // bounds yet.
  const { placementMode, verticalAlign, cursorOffsetY } = readPlacement(layoutMode);
  const bandTop = home.panel.bandTop.peek();
  void scheduleColorPickerSolidRectsRefresh(home);
  // A pinned panel starts at `bandTop`, below any empty band, so the rail is measured from there
  // and not from the window's edge. Without a band top, the placement and the window's height
  // decide.
  const position =
    placementMode === 'pinned' && bandTop !== null
      ? { top: bandTop + COLOR_PICKER_TAB_EDGE_INSET }
      : getColorPickerWorkTabRailVerticalStyle({
          placementMode,
          verticalAlign,
          cursorOffsetY,
          railHeight: home.elements.rail?.offsetHeight ?? 0,
          windowHeight,
        });
  moveRail(home, position, 'glide');
}
