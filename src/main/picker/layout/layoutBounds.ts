import type { Point, Rectangle, Size } from '../../../common/geometry';
import type {
  ColorPickLayoutMetrics,
  ColorPickVerticalAnchor,
} from '../../../common/picker/windowRecords';
import type { EditLayoutExpansion, VisibleWorkContent } from '../../registry/pickers';
import { SCREEN_EDGE_GAP, withoutSideGaps } from '../window/keepInView';
import { isEditExpansionCurrent } from '../window/ownPlace';
import { resolveVisibleWorkBounds, resolveVisibleWorkContent } from '../window/visibleContent';

const WORK_MODE_MIN_HEIGHT = 192;
const EDIT_MODE_SMALL_MIN_HEIGHT = 486;

export interface LayoutInput {
  currentBounds: Rectangle;
  workArea: Rectangle;
  metrics: ColorPickLayoutMetrics;
  /** The edge, or the centre, that stays put when the height changes. Default "top". */
  shrinkAnchor?: ColorPickVerticalAnchor;
  /** Where that centre or edge was remembered; by default it is read from the current bounds. */
  centerScreenY?: number;
  edgeScreenY?: number;
}

/** The window bounds that the page's layout needs. */
export function resolveLayoutBounds(layout: LayoutInput): Rectangle {
  const { currentBounds, workArea, metrics, shrinkAnchor = 'top' } = layout;
  const isWork = metrics.layoutMode === 'work';
  const visibleContent = resolveVisiblePanel(metrics, shrinkAnchor);

  const width = Math.min(
    normalizeDimension(metrics.contentWidth),
    Math.max(1, workArea.width - 2 * SCREEN_EDGE_GAP),
  );
  const areaHeight = Math.max(1, workArea.height);
  let height = Math.min(
    Math.max(resolveMinimumHeight(metrics), normalizeDimension(metrics.contentHeight)),
    areaHeight,
  );
  if (visibleContent?.anchor === 'bottom') {
    // Growing upwards ends at the top of the work area, though never below the height of the panel.
    const bottom = layout.edgeScreenY ?? bottomOf(currentBounds);
    height = Math.min(height, Math.max(visibleContent.height, Math.round(bottom - workArea.y)));
  }

  const x = clampWindowX(workArea, width, currentBounds);
  const shrunkBy = shrinkAnchor === 'bottom' ? Math.max(0, currentBounds.height - height) : 0;
  const y = isWork ? resolveWorkTop(layout, shrinkAnchor, height) : currentBounds.y + shrunkBy;
  return keepPanelInside(layout, { x, y, width, height });
}

/** The transparent rest of the window may leave the work area. */
function keepPanelInside(
  { workArea, metrics, shrinkAnchor = 'top' }: LayoutInput,
  window: Rectangle,
): Rectangle {
  const visibleContent = resolveVisiblePanel(metrics, shrinkAnchor);
  const panel = resolveVisibleWorkBounds({ windowBounds: window, visibleContent }) ?? window;
  const movedBy = clampWindowY(workArea, panel.height, panel.y) - panel.y;
  return { ...window, y: Math.round(window.y + movedBy) };
}

/** Editing takes all of the window. */
function resolveVisiblePanel(
  metrics: ColorPickLayoutMetrics,
  shrinkAnchor: ColorPickVerticalAnchor,
): VisibleWorkContent | undefined {
  if (metrics.layoutMode !== 'work') return undefined;
  return resolveVisibleWorkContent(metrics, shrinkAnchor);
}

function resolveMinimumHeight({ minContentHeight, layoutMode }: ColorPickLayoutMetrics): number {
  if (minContentHeight && minContentHeight > 0 && Number.isFinite(minContentHeight)) {
    return Math.round(minContentHeight);
  }
  return layoutMode === 'work' ? WORK_MODE_MIN_HEIGHT : EDIT_MODE_SMALL_MIN_HEIGHT;
}

function resolveWorkTop(
  { currentBounds, centerScreenY, edgeScreenY }: LayoutInput,
  shrinkAnchor: ColorPickVerticalAnchor,
  height: number,
): number {
  switch (shrinkAnchor) {
    case 'top':
      return edgeScreenY ?? currentBounds.y;
    case 'bottom':
      return (edgeScreenY ?? bottomOf(currentBounds)) - height;
    case 'center':
      return centerScreenY === undefined
        ? currentBounds.y - roundHalfAwayFromZero((height - currentBounds.height) / 2)
        : Math.round(centerScreenY - height / 2);
  }
}

/**
 * The layout bounds, with the way back from editing: a window that still stands where editing has put
 * it returns to where it stood for work.
 */
export function resolveLayoutTransition(
  layout: LayoutInput & { editExpansion?: EditLayoutExpansion },
): { bounds: Rectangle; editExpansion?: EditLayoutExpansion } {
  const { currentBounds, workArea, editExpansion } = layout;
  const bounds = resolveLayoutBounds(layout);
  const work = isEditExpansionCurrent(currentBounds, editExpansion)
    ? { x: editExpansion.workX, y: editExpansion.workY }
    : undefined;

  if (layout.metrics.layoutMode !== 'work') {
    const { x: workX, y: workY } = work ?? currentBounds;
    return { bounds, editExpansion: { workX, workY, expandedX: bounds.x, expandedY: bounds.y } };
  }
  if (!work) return { bounds };
  const x = clampWindowX(workArea, bounds.width, { x: work.x, width: bounds.width });
  return { bounds: keepPanelInside(layout, { ...bounds, x, y: work.y }) };
}

export function getCenteredPositionInWorkArea(size: Size, workArea: Rectangle): Point {
  return {
    x: Math.round(workArea.x + (workArea.width - size.width) / 2),
    y: Math.round(workArea.y + (workArea.height - size.height) / 2),
  };
}

function bottomOf(bounds: Rectangle): number {
  return bounds.y + bounds.height;
}

function normalizeDimension(value: number): number {
  return Number.isFinite(value) ? Math.max(1, Math.round(value)) : 1;
}

function roundHalfAwayFromZero(value: number): number {
  return Math.sign(value) * Math.round(Math.abs(value));
}

/** The lower bound wins when the window does not fit. */
function clampWindowX(
  workArea: Rectangle,
  width: number,
  current: Pick<Rectangle, 'x' | 'width'>,
): number {
  const room = withoutSideGaps(workArea, current);
  return Math.max(room.x, Math.min(current.x, room.x + room.width - width));
}

function clampWindowY(workArea: Rectangle, height: number, y: number): number {
  return Math.max(workArea.y, Math.min(y, workArea.y + workArea.height - height));
}
