/*
 * Drops components at chosen heights onto a tab of three and checks where the gap opens and which
 * operation results. The tests go through one helper, which drags a new slider unless a test
 * overrides its fields.
 */
import { expect, test } from 'vitest';
import type { ColorPickerComponentType } from '../../state/tabs/componentCatalog';
import type { DraggedComponent } from './componentDragData';
import { getColorPickerDropProjection } from './dropProjection';

const types: ColorPickerComponentType[] = ['color-wheel', 'history', 'color-slot'];
/**
 * The type doubles as the instance id, so the cases below can name a component by its type.
 */
const components = types.map((componentType, order) => ({
  instanceId: componentType,
  componentType,
  order,
}));
/** Middles at 100, 200 and 300. */
const centers = types.map((instanceId, index) => ({ instanceId, centerY: 100 * (index + 1) }));

const project = (dragged: Partial<DraggedComponent>, y: number) =>
  getColorPickerDropProjection(
    { sourceKind: 'palette', componentType: 'rgb-slider', dragHeight: 78, ...dragged },
    components,
    centers,
    y,
  );

test.each([
  ['above all', 50, 0],
  ['on a middle, which it has then passed', 100, 1],
  ['between two', 250, 2],
  ['below all', 500, 3],
])('a new component %s', (_, y, targetIndex) => {
  expect(project({}, y)).toMatchObject({
    placeholderIndex: targetIndex,
    operation: { kind: 'add', componentType: 'rgb-slider', targetIndex },
  });
});

// Rests on the catalog's limit for "history", which the one in the tab already reaches. The target
// index is still 2, but a new component without an operation gets no gap.
test('a component that the tab already has opens no gap', () => {
  const { placeholderIndex, operation } = project({ componentType: 'history' }, 250);
  expect([placeholderIndex, operation]).toEqual([null, null]);
});

test('a swatch card takes its card along', () => {
  const card = { componentType: 'swatch-card', cardIndex: 4, cardId: 17 } as const;
  expect(project(card, 0).operation).toMatchObject({ swatchCardId: 17 });
});

// Places are counted without the dragged component. Without "color-wheel" the middles 200 and 300
// remain, so 500 gives 2, the end. "history" at 150 lies between 100 and 300, which gives 1, its
// own place: a gap, but no operation. "gone" is not in the tab, so it has no index to move from.
test.each([
  ['color-wheel', 500, 2, { kind: 'move', fromIndex: 0, targetIndex: 2 }],
  ['color-slot', 50, 0, { kind: 'move', fromIndex: 2, targetIndex: 0 }],
  ['color-slot', 500, 2, null],
  ['history', 150, 1, null],
  ['gone', 150, 1, null],
])('"%s" moved to %i', (instanceId, y, placeholderIndex, operation) => {
  const moved = project({ sourceKind: 'workspace', tabId: 'tab', instanceId }, y);
  expect(moved.placeholderIndex).toBe(placeholderIndex);
  if (operation) expect(moved.operation).toMatchObject(operation);
  else expect(moved.operation).toBeNull();
});
