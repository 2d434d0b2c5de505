import { morvaneKeyIdToDetailsMap } from '../keyModel';

/** "4(KNOB)". */
export function formatShapeIdLabel(shapeId: number): string {
  const name = morvaneKeyIdToDetailsMap.get(shapeId)?.name;
  return name ? `${shapeId}(${name})` : String(shapeId);
}

/** The ids of a text such as "0, 1 4", each once. */
export function parseShapeIds(text: string): number[] {
  const ids = text.split(/[\s,]+/).map(piece => Number.parseInt(piece, 10));
  return [...new Set(ids.filter(id => id >= 0))];
}

export const shapeIdPresets = [
  { label: 'A / B', shapeIds: [0, 3] },
  { label: '方向键', shapeIds: [16, 17, 18, 19] },
  { label: 'KNOB 旋转', shapeIds: [4] },
  { label: 'SCROLL 旋转', shapeIds: [9] },
  { label: 'WHEEL 旋转', shapeIds: [15] },
];
