import {
  COLOR_PICKER_SHADOW_MARGIN,
  COLOR_PICKER_TAB_RAIL_SAFE_INSET,
  type TabRailVerticalStyle,
  topFromMiddle,
} from './tabRailPosition';

/** The part of a window that its panel fills while the window is still taller than it needs to be. */
export interface VisibleWorkWindow {
  /** With the shadow margins. */
  height: number;
  anchor: 'center' | 'bottom';
  /** How far its middle lies below the window's. */
  offsetY: number;
}

/** Null when the window already fits its panel. */
export function resolvePendingVisibleWorkWindow({
  windowHeight,
  centeredPanelHeight,
  bottomAnchoredPanelHeight,
  centeredOffsetY,
}: {
  windowHeight: number;
  centeredPanelHeight?: number | null;
  bottomAnchoredPanelHeight?: number | null;
  centeredOffsetY: number;
}): VisibleWorkWindow | null {
  const panelHeight = centeredPanelHeight ?? bottomAnchoredPanelHeight ?? null;
  if (panelHeight === null) return null;
  const height = panelHeight + 2 * COLOR_PICKER_SHADOW_MARGIN;
  if (windowHeight <= height + 1) return null;
  return panelHeight === centeredPanelHeight
    ? { height, anchor: 'center', offsetY: centeredOffsetY }
    : { height, anchor: 'bottom', offsetY: 0 };
}

/** Keeps the rail of a pinned window at the top of the panel that shows. */
export function getPinnedWorkTabRailVerticalStyle({
  railHeight,
  visibleWindow: { height, anchor, offsetY },
}: {
  railHeight: number;
  visibleWindow: VisibleWorkWindow;
}): TabRailVerticalStyle {
  return anchor === 'bottom'
    ? { bottom: Math.round(height - railHeight - COLOR_PICKER_TAB_RAIL_SAFE_INSET) }
    : { top: topFromMiddle(Math.round(offsetY + COLOR_PICKER_TAB_RAIL_SAFE_INSET - height / 2)) };
}
