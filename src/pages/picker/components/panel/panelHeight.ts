import { clamp } from '../../../../common/color/clamp';
import type { ColorPickerLayoutMode } from '../../state/layout/homeSnapshot';
import type { BySizeLevel } from '../../state/looks/sizeLevel';
import { shouldShowColorPickerTabRail } from '../tabRail/shownTabs';
import { getColorPickerTabRailHeight } from '../tabRail/tabRailSize';
import { getColorPickerEditMinimumHeight } from './editPanelHeight';
import {
  COLOR_PICKER_WORKSPACE_CONTENT_BOTTOM_INSET,
  COLOR_PICKER_WORKSPACE_ROW_TOP_OFFSET,
  getColorPickerPanelSize,
} from './panelSize';

// A panel has a natural height, which its content asks for. While working, the user may shrink it to
// half of that, and the tab remembers the height. Every width here is the picker's configured one, which
// names the size level, and not that of the panel.

const COLOR_PICKER_WORK_PANEL_MIN_HEIGHTS: BySizeLevel<number> = {
  small: 192,
  medium: 208,
  large: 224,
};

/** In whole pixels. */
export interface PanelHeightRange {
  minimum: number;
  maximum: number;
}

const workMinimum = (width: number) =>
  COLOR_PICKER_WORK_PANEL_MIN_HEIGHTS[getColorPickerPanelSize(width)];

/** What the panel needs without any content. */
function getColorPickerMinimumHeight(
  width: number,
  layoutMode: ColorPickerLayoutMode,
  tabCount = 0,
): number {
  const size = getColorPickerPanelSize(width);
  if (layoutMode !== 'work') return getColorPickerEditMinimumHeight(size);
  return shouldShowColorPickerTabRail(tabCount) ? getColorPickerTabRailHeight(tabCount, size) : 0;
}

/** The natural height. */
export function getColorPickerRequestedHeight(
  width: number,
  layoutMode: ColorPickerLayoutMode,
  contentHeight: number,
  tabCount = 0,
): number {
  return Math.max(
    getColorPickerMinimumHeight(width, layoutMode, tabCount),
    layoutMode === 'work' ? workMinimum(width) : 0,
    COLOR_PICKER_WORKSPACE_ROW_TOP_OFFSET +
      COLOR_PICKER_WORKSPACE_CONTENT_BOTTOM_INSET +
      Math.max(0, contentHeight),
  );
}

export function getColorPickerPanelHeightRange(
  width: number,
  naturalHeight: number,
): PanelHeightRange {
  const maximum = Math.max(workMinimum(width), Math.round(naturalHeight));
  return { minimum: Math.max(workMinimum(width), Math.ceil(maximum / 2)), maximum };
}

export function clampColorPickerPanelHeight(height: number, range: PanelHeightRange): number {
  const wanted = Number.isFinite(height) ? Math.round(height) : range.maximum;
  return clamp(wanted, range.minimum, range.maximum);
}

/** An edited layout always shows in full, so its panel can't be made lower. */
export function getColorPickerPanelMinimumHeight(
  width: number,
  layoutMode: ColorPickerLayoutMode,
  requestedHeight: number,
): number {
  const height = Math.max(0, Math.round(requestedHeight));
  return layoutMode === 'edit'
    ? Math.max(height, getColorPickerEditMinimumHeight(getColorPickerPanelSize(width)))
    : getColorPickerPanelHeightRange(width, height).minimum;
}

export function getColorPickerAppliedPanelHeight({
  panelWidth,
  layoutMode,
  naturalPanelHeight,
  storedPanelHeight,
}: {
  panelWidth: number;
  layoutMode: ColorPickerLayoutMode;
  naturalPanelHeight: number;
  storedPanelHeight?: number | null;
}): number {
  const range = getColorPickerPanelHeightRange(panelWidth, naturalPanelHeight);
  if (layoutMode === 'edit') {
    const size = getColorPickerPanelSize(panelWidth);
    return Math.max(range.maximum, getColorPickerEditMinimumHeight(size));
  }
  return clampColorPickerPanelHeight(storedPanelHeight ?? range.maximum, range);
}

/**
 * A tab's stored height for a new natural height; nothing lets the tab follow its content.
 * With the natural height from before a change of size, a tab shown in full stays so.
 */
export function adaptColorPickerTabPanelHeight({
  height,
  previousNaturalPanelHeight,
  currentPanelWidth,
  currentNaturalPanelHeight,
}: {
  height?: number | null;
  previousNaturalPanelHeight?: number | null;
  currentPanelWidth: number;
  currentNaturalPanelHeight: number;
}): number | undefined {
  if (!height || !Number.isFinite(height) || height < 0) return undefined;
  const range = getColorPickerPanelHeightRange(currentPanelWidth, currentNaturalPanelHeight);
  const wasFull =
    typeof previousNaturalPanelHeight === 'number' &&
    Number.isFinite(previousNaturalPanelHeight) &&
    Math.round(height) >= Math.round(previousNaturalPanelHeight) - 1;
  return wasFull ? range.maximum : clampColorPickerPanelHeight(height, range);
}

/** One pixel too much is no reason to scroll. */
export function shouldEnableColorPickerWorkspaceScroll(
  contentHeight: number,
  visibleHeight: number | null | undefined,
): boolean {
  return typeof visibleHeight === 'number' && visibleHeight + 1 < contentHeight;
}
