import { expect, test } from 'vitest';
import { fitIntoScreen } from './openConsole';

test.each<[string, [x: number, y: number, width: number, height: number], number[]]>([
  ['a large screen', [0, 30, 1920, 1050], [240, 105, 1440, 900]],
  ['a laptop', [0, 0, 1366, 728], [0, 0, 1366, 728]],
  ['a screen that is too small', [0, 0, 1024, 600], [0, 0, 1080, 680]],
])('the console fits into %s', (_, [x, y, width, height], expected) => {
  expect(Object.values(fitIntoScreen({ x, y, width, height }))).toEqual(expected);
});
