import type { Rectangle } from '../../../../common/geometry';
import type { ColorPickTabPlacement } from '../../../../common/picker/windowRecords';
import type { PortalPositionOptions } from '../../../../common/portalRecords';
import { COLOR_PICKER_SHADOW_MARGIN } from '../panel/panelSize';

export const GUIDE_PANEL_WIDTH = 220;
export const GUIDE_PANEL_HEIGHT = 308;
/** Between the guide and the panel. */
const GUIDE_PANEL_GAP = 4;
/** How far the guide reaches over the window's transparent margin. */
const SHADOW_INSET = COLOR_PICKER_SHADOW_MARGIN - GUIDE_PANEL_GAP;

type Side = ColorPickTabPlacement['side'];

/** The side of the picker from which the guide keeps away: that of the tab rail, if the screen allows. */
export function findGuideRailSide(
  railSide: Side,
  picker: Pick<Rectangle, 'x' | 'width'>,
  screen: Pick<Rectangle, 'x' | 'width'>,
): Side {
  const roomBesideRail = {
    right: picker.x - screen.x,
    left: screen.x + screen.width - (picker.x + picker.width),
  };
  const hasRoom = (side: Side) => roomBesideRail[side] >= GUIDE_PANEL_WIDTH - SHADOW_INSET;
  const otherSide = railSide === 'right' ? 'left' : 'right';
  return !hasRoom(railSide) && hasRoom(otherSide) ? otherSide : railSide;
}

/** Beside the panel, away from the tab rail, and level with the top of what shows of the panel. */
export function getGuidePanelPosition(
  tabPlacementSide: Side,
  visiblePanelTopOffsetY = COLOR_PICKER_SHADOW_MARGIN,
): PortalPositionOptions {
  const isLeft = tabPlacementSide === 'right';
  return {
    referenceWindow: 'parent',
    placement: 'outside',
    side: isLeft ? 'left' : 'right',
    align: 'start',
    offsetX: isLeft ? SHADOW_INSET : -SHADOW_INSET,
    offsetY: Number.isFinite(visiblePanelTopOffsetY)
      ? visiblePanelTopOffsetY
      : COLOR_PICKER_SHADOW_MARGIN,
  };
}
