import type { Point } from '../../../common/geometry';

/** In client pixels. */
export interface Rect {
  left: number;
  top: number;
  right: number;
  bottom: number;
  width: number;
  height: number;
}

/** Which area an overlap is measured by. */
export type OverlapBasis = 'smaller' | 'dragged' | 'target';

export function toRect({ left, top, right, bottom, width, height }: DOMRect): Rect {
  return { left, top, right, bottom, width, height };
}

export function moveRect(rect: Rect, { x, y }: Point): Rect {
  return {
    ...rect,
    left: rect.left + x,
    right: rect.right + x,
    top: rect.top + y,
    bottom: rect.bottom + y,
  };
}

/** 1 when all of the basis is covered. */
export function getOverlapRatio(dragged: Rect, target: Rect, basis: OverlapBasis): number {
  const width = Math.min(dragged.right, target.right) - Math.max(dragged.left, target.left);
  const height = Math.min(dragged.bottom, target.bottom) - Math.max(dragged.top, target.top);
  if (width <= 0 || height <= 0) return 0;
  const areaOf = (rect: Rect) => rect.width * rect.height;
  const areas = {
    dragged: areaOf(dragged),
    target: areaOf(target),
    smaller: Math.min(areaOf(dragged), areaOf(target)),
  };
  return (width * height) / areas[basis];
}

/** The item that the dragged one covers most, if that is enough; of two alike the first. */
export function getNearestSnapTarget(
  activeId: string,
  moved: Rect,
  itemRects: ReadonlyMap<string, Rect>,
  threshold: number,
  basis: OverlapBasis,
): string | undefined {
  let best: { id?: string; ratio: number } = { ratio: 0 };
  for (const [id, rect] of itemRects) {
    const ratio = id === activeId ? 0 : getOverlapRatio(moved, rect, basis);
    if (ratio >= threshold && ratio > best.ratio) best = { id, ratio };
  }
  return best.id;
}
