import { expect, test } from 'vitest';
import { resizeByEdge } from './resizeByEdge';

const start = { x: 100, y: 50, width: 400, height: 300 };
const smallest = { width: 350, height: 250 };

test.each<[string, [x: number, y: number], [x: number, y: number, width: number, height: number]]>([
  ['e', [130, 90], [100, 50, 430, 300]],
  ['s', [130, 90], [100, 50, 400, 340]],
  ['nw', [80, 40], [80, 40, 420, 310]],
  ['nw', [300, 300], [150, 100, 350, 250]],
  ['se', [-300, -300], [100, 50, 350, 250]],
])('the edge "%s" follows the hand and the opposite one stays', (edge, [x, y], expected) => {
  const bounds = resizeByEdge(start, edge, { x, y }, smallest);
  expect(Object.values(bounds)).toEqual(expected);
});
