import { clamp } from '../../../../common/color/clamp';
import type { ColorPickTabPlacement } from '../../../../common/picker/windowRecords';
import type { ColorPickerPlacementMode } from '../../state/layout/homeSnapshot';
import type { ColorPickerSizeLevel } from '../../state/looks/sizeLevel';
import { COLOR_PICKER_SHADOW_MARGIN } from '../panel/panelSize';
import { getColorPickerTabRailHeight } from './tabRailSize';

/** Between the rail and the top or bottom edge of the panel. */
export const COLOR_PICKER_TAB_EDGE_INSET = 24;
/** The least distance of the rail from the window's top and bottom. */
export const COLOR_PICKER_TAB_RAIL_SAFE_INSET =
  COLOR_PICKER_SHADOW_MARGIN + COLOR_PICKER_TAB_EDGE_INSET;

/** Numbers are pixels. */
export type TabRailVerticalStyle =
  | { readonly top: number | string; readonly bottom?: undefined }
  | { readonly bottom: number | string; readonly top?: undefined };

type VerticalAlign = ColorPickTabPlacement['verticalAlign'];

const atTop: TabRailVerticalStyle = { top: COLOR_PICKER_TAB_RAIL_SAFE_INSET };
const atBottom: TabRailVerticalStyle = { bottom: COLOR_PICKER_TAB_RAIL_SAFE_INSET };

/** Below the middle of the window by `offset` pixels, or above it. */
export function topFromMiddle(offset: number): string {
  if (offset === 0) return '50%';
  return `calc(50% ${offset < 0 ? '-' : '+'} ${Math.abs(offset)}px)`;
}

/** Where the rail stands until the window's layout has been worked out. */
export function getColorPickerTabRailPositionStyle(
  placement: Readonly<ColorPickTabPlacement>,
  tabCount: number,
  size: ColorPickerSizeLevel,
): TabRailVerticalStyle & { readonly left?: number; readonly right?: number } {
  const horizontal = { [placement.side]: COLOR_PICKER_SHADOW_MARGIN };
  if (placement.verticalAlign === 'top') return { ...horizontal, ...atTop };
  if (placement.verticalAlign === 'bottom') return { ...horizontal, ...atBottom };
  const height = getColorPickerTabRailHeight(tabCount, size);
  const wanted = Math.round(placement.cursorOffsetY - height / 2);
  const lowest = `calc(100% - ${height + COLOR_PICKER_SHADOW_MARGIN}px)`;
  return { ...horizontal, top: `clamp(${COLOR_PICKER_SHADOW_MARGIN}px, ${wanted}px, ${lowest})` };
}

interface TabRailInWindow {
  verticalAlign: VerticalAlign;
  /** Where a centred rail wants its middle, from the window's top. */
  cursorOffsetY: number;
  railHeight: number;
  windowHeight: number;
}

/** The rail's top while working; a window too short for the rail keeps the distance at its top. */
export function getColorPickerWorkTabRailCanonicalTop({
  verticalAlign,
  cursorOffsetY,
  railHeight,
  windowHeight,
}: TabRailInWindow): number {
  const inset = COLOR_PICKER_TAB_RAIL_SAFE_INSET;
  const lowest = Math.max(inset, windowHeight - railHeight - inset);
  if (verticalAlign === 'top') return inset;
  if (verticalAlign === 'bottom') return Math.round(lowest);
  return clamp(Math.round(cursorOffsetY - railHeight / 2), inset, lowest);
}

/** A rail at the bottom keeps to the bottom edge when the window's height changes. */
export function getColorPickerWorkTabRailVerticalStyle({
  placementMode,
  ...rail
}: TabRailInWindow & { placementMode: ColorPickerPlacementMode }): TabRailVerticalStyle {
  if (shouldAnchorColorPickerWorkTabRailBottom(placementMode, rail.verticalAlign)) return atBottom;
  if (shouldAnchorColorPickerWorkTabRailCenter(placementMode, rail.verticalAlign)) {
    return { top: getColorPickerWorkTabRailCanonicalTop(rail) };
  }
  return atTop;
}

function shouldAnchorColorPickerWorkTabRailBottom(
  placementMode: ColorPickerPlacementMode,
  verticalAlign: VerticalAlign,
): boolean {
  return placementMode === 'follow-cursor' && verticalAlign === 'bottom';
}

export function shouldAnchorColorPickerWorkTabRailCenter(
  placementMode: ColorPickerPlacementMode,
  verticalAlign: VerticalAlign,
): boolean {
  return placementMode === 'follow-cursor' && verticalAlign === 'center';
}

/**
 * Whether a rail that changes its anchor is first put where it already stands by the other anchor.
 * `currentBottom` is its distance from the window's bottom, when it has one.
 */
export function shouldInsertColorPickerTabRailFlipIntermediate(
  toTopAnchor: boolean,
  currentBottom: number | null | undefined,
): boolean {
  return toTopAnchor || currentBottom === null || currentBottom === undefined;
}
