import type { ColorPickTabPlacement } from '../../../../common/picker/windowRecords';
import { COLOR_PICKER_PANEL_CORNER_RADIUS } from '../../components/panel/panelSize';
import { getRailOuterEdgePath } from '../../components/tabRail/tabRailPaths';

export interface OutlineBox {
  left: number;
  top: number;
  width: number;
  height: number;
}

/**
 * The silhouette of panel and rail: drawn with the rail on the right, and mirrored for a rail on the
 * left. Both boxes are measured from the same corner.
 */
export function getColorPickerResizeOutline(
  panel: OutlineBox,
  rail: OutlineBox | null,
  side: ColorPickTabPlacement['side'],
): { path: string; transform: string } {
  const { left, top, width: w, height: h } = panel;
  const r = Math.min(COLOR_PICKER_PANEL_CORNER_RADIUS, w / 2, h / 2);
  const corner = `A ${r} ${r} 0 0 1`;
  const railEdge =
    rail && rail.width > 0 && rail.height > 0
      ? [`V ${rail.top - top}`, getRailOuterEdgePath(rail.width, rail.height, 'right')]
      : [];
  const path = [
    `M ${r} 0 H ${w - r} ${corner} ${w} ${r}`,
    ...railEdge,
    `V ${h - r} ${corner} ${w - r} ${h} H ${r} ${corner} 0 ${h - r} V ${r} ${corner} ${r} 0 Z`,
  ].join(' ');
  const transform =
    side === 'left' ? `translate(${left + w} ${top}) scale(-1 1)` : `translate(${left} ${top})`;
  return { path, transform };
}
