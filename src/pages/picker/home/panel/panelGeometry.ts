import { clamp } from '../../../../common/color/clamp';
import type {
  ColorPickTabPlacement,
  ColorPickUserResizeGeometry,
  ColorPickVerticalAnchor,
} from '../../../../common/picker/windowRecords';
import { COLOR_PICKER_SHADOW_MARGIN } from '../../components/panel/panelSize';
import type {
  ColorPickerLayoutMode,
  ColorPickerPlacementMode,
} from '../../state/layout/homeSnapshot';

/** The panel between two layouts, when it has a height of its own. */
export interface SteadyPanel {
  height: number;
  anchor: ColorPickVerticalAnchor;
  /** From the middle of the window; only of a centred panel. */
  offsetY: number;
}

/** The panel while its window changes size. */
export interface PanelPreview {
  anchor: ColorPickVerticalAnchor;
  /** What the panel is held at; null once it may take its steady height. */
  height: number | null;
}

/** What the panel's place in its window follows from. */
interface PanelLayout {
  viewportHeight: number;
  steady: SteadyPanel | null;
  preview: PanelPreview | null;
  bandTop: number | null;
  /** While the user drags an edge, the main process tells what part of the window shows. */
  userResize: ColorPickUserResizeGeometry | null;
}

interface PanelGeometry {
  /** Null fills the room between the margins. */
  requestedHeight: number | null;
  anchor: ColorPickVerticalAnchor;
  offsetY: number;
  /** Above the panel's room: the margin for the shadow and an empty band. */
  topInset: number;
  /** Where the panel is in the end. */
  top: number;
  height: number;
}

export function getBandHeight(bandTop: number | null): number {
  return Math.max(0, (bandTop ?? 0) - COLOR_PICKER_SHADOW_MARGIN);
}

export function resolvePanelGeometry(layout: PanelLayout): PanelGeometry {
  const { steady, preview, userResize } = layout;
  const windowHeight = userResize?.visibleWindowHeight ?? layout.viewportHeight;
  const topInset = COLOR_PICKER_SHADOW_MARGIN + (userResize ? 0 : getBandHeight(layout.bandTop));
  const room = Math.max(0, windowHeight - topInset - COLOR_PICKER_SHADOW_MARGIN);
  const requestedHeight = userResize ? null : (preview?.height ?? steady?.height ?? null);
  const anchor = preview?.anchor ?? steady?.anchor ?? 'top';
  const { height, offsetY } = containColorPickerPanelGeometry({
    physicalPanelHeight: room,
    requestedPanelHeight: requestedHeight ?? room,
    anchor,
    offsetY: steady?.offsetY ?? 0,
  });
  const free = room - height;
  const top = topInset + { top: 0, center: free / 2 + offsetY, bottom: free }[anchor];
  if (anchor !== 'center') return { requestedHeight, anchor, offsetY, topInset, top, height };
  // Half a pixel would blur all that the panel holds.
  const wholeTop = Math.round(top);
  const wholeOffsetY = wholeTop - topInset - free / 2;
  return { requestedHeight, anchor, offsetY: wholeOffsetY, topInset, top: wholeTop, height };
}

const finiteNotNegative = (length: number) => (Number.isFinite(length) ? Math.max(0, length) : 0);

/** A panel never exceeds its room, and a centred one stays inside it. */
export function containColorPickerPanelGeometry({
  physicalPanelHeight,
  requestedPanelHeight,
  anchor,
  offsetY,
}: {
  physicalPanelHeight: number;
  requestedPanelHeight: number;
  anchor: ColorPickVerticalAnchor;
  offsetY: number;
}): { height: number; offsetY: number } {
  const room = finiteNotNegative(physicalPanelHeight);
  const height = Math.min(room, finiteNotNegative(requestedPanelHeight));
  if (anchor !== 'center' || !Number.isFinite(offsetY)) return { height, offsetY: 0 };
  const free = (room - height) / 2;
  return { height, offsetY: clamp(offsetY, -free, free) };
}

/** Only a window that follows the cursor keeps its panel at the end that lies nearer to it. */
export function resolveColorPickerSteadyPanelAnchor({
  layoutMode,
  placementMode,
  verticalAlign,
}: {
  layoutMode: ColorPickerLayoutMode;
  placementMode: ColorPickerPlacementMode;
  verticalAlign: ColorPickTabPlacement['verticalAlign'];
}): ColorPickVerticalAnchor {
  return layoutMode === 'work' && placementMode === 'follow-cursor' ? verticalAlign : 'top';
}
