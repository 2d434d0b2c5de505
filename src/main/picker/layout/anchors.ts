import type { Point, Rectangle, Size } from '../../../common/geometry';
import { resolveColorPickOpenDirection } from '../../../common/picker/openDirection';
import type {
  ColorPickLayoutMetrics,
  ColorPickVerticalAnchor,
} from '../../../common/picker/windowRecords';
import type { ColorPickWindowEntry } from '../../registry/pickers';
import { getOwnPlace, getOwnSize } from '../window/ownPlace';
import { opensBesideCursor } from '../window/workAnchors';

// A layout changes the height of a window. These rules say which edge stays put meanwhile, and from
// where the layout starts.

/** The page's word, else the edge that looks towards the cursor; beside the cursor it is the centre. */
export function resolveShrinkAnchor(
  { config, tabPlacement }: ColorPickWindowEntry,
  { layoutMode, visibleContentAnchor }: ColorPickLayoutMetrics,
): ColorPickVerticalAnchor {
  if (visibleContentAnchor) return visibleContentAnchor;
  if (layoutMode !== 'work' || config.isResident) return 'top';
  if (opensBesideCursor(resolveColorPickOpenDirection(config.openDirection))) return 'center';
  return tabPlacement.verticalAlign === 'bottom' ? 'bottom' : 'top';
}

/** A pinned window is laid out from its pinned place, wherever it stands right now. */
export function resolveLayoutOrigin(
  entry: ColorPickWindowEntry,
  pinnedPlace: Point | null,
  shrinkAnchor: ColorPickVerticalAnchor,
): Rectangle {
  const { window, workAnchors, drag, layout } = entry;
  const bounds = window.getBounds();
  if (!pinnedPlace || drag.isActive) return bounds;
  if (layout.editExpansion) return { ...getOwnSize(entry), ...getOwnPlace(entry) };
  const top = shrinkAnchor === 'top' ? workAnchors.edges?.top : undefined;
  return { ...bounds, x: pinnedPlace.x, y: top ?? pinnedPlace.y };
}

/** The screen line that the window's top or bottom edge keeps to. */
export function resolveFixedEdge(
  { workAnchors, drag, layout: { editExpansion } }: ColorPickWindowEntry,
  { visibleContentAnchor }: ColorPickLayoutMetrics,
  layout: { shrinkAnchor: ColorPickVerticalAnchor; origin: Rectangle; isPinned: boolean },
): number | undefined {
  const { shrinkAnchor, origin, isPinned } = layout;
  if (shrinkAnchor === 'center') return undefined;
  if (shrinkAnchor === 'bottom') return workAnchors.edges?.bottom;
  // What was remembered while the window was larger for editing is of no use.
  const keepsOrigin = isPinned ? editExpansion !== undefined : visibleContentAnchor === 'top';
  return drag.isActive || keepsOrigin ? origin.y : workAnchors.edges?.top;
}

export function hasWorkAreaChanged(recorded: Size | undefined, workArea: Size): boolean {
  return recorded?.width !== workArea.width || recorded.height !== workArea.height;
}
