import { expect, test } from 'vitest';
import type { MonitorLocation, MonitorLocations } from '../../../common/protocol/monitorLocations';
import {
  type Monitor,
  rememberMonitorLocation,
  resolveMonitorAbsolutePosition,
} from './monitorLocations';

/** Displays of 1000 × 800 side by side; the second argument says which one is primary. */
function monitors(count: number, primary = 0): Monitor[] {
  return Array.from({ length: count }, (_, index) => ({
    index,
    isPrimary: index === primary,
    bounds: { x: (index - primary) * 1000, y: 0, width: 1000, height: 800 },
  }));
}

function place(index: number, isPrimary: boolean, x: number, y = 50): MonitorLocation {
  return { monitorCount: 0, index, isPrimary, relativeLoc: { x, y }, extraFlag: 0 };
}

const windowAt = (x: number, y = 50) => ({ x, y, width: 200, height: 300 });

test('remembers the display that shows most of the window, the first one when none shows more', () => {
  const remember = (x: number) => rememberMonitorLocation({}, windowAt(x), monitors(3))['3'];
  expect(remember(950)).toMatchObject({ index: 1, isPrimary: false, relativeLoc: { x: -50 } });
  expect(remember(900)).toMatchObject({ index: 0, isPrimary: true, relativeLoc: { x: 900 } });
  expect(remember(9000)).toMatchObject({ index: 0, relativeLoc: { x: 9000 } });
});

test('a place on the primary display is shared by every layout whose place was there', () => {
  const before: MonitorLocations = {
    '1': place(0, true, 1),
    '2': { ...place(0, true, 2), extraFlag: 7 },
    '4': place(2, false, 4),
    ['__proto__']: place(3, false, 5),
  };
  const onPrimary = rememberMonitorLocation(before, windowAt(120), monitors(3, 2));
  const shared = { index: 2, isPrimary: true, relativeLoc: { x: 120, y: 50 }, extraFlag: 0 };
  expect(Object.entries(onPrimary)).toEqual([
    ['1', { monitorCount: 1, ...shared }],
    ['2', { monitorCount: 2, ...shared }],
    ['3', { monitorCount: 3, ...shared }],
    ['4', before['4']],
    ['__proto__', place(3, false, 5)],
  ]);

  const elsewhere = rememberMonitorLocation(before, windowAt(-900), monitors(3, 2));
  expect(elsewhere).toMatchObject({ '1': before['1'], '2': before['2'], '3': { index: 1 } });
});

test.each<[string, MonitorLocations, Monitor[], preferred: number | undefined, object?]>([
  ['the layout’s own place', { '2': place(1, false, 30) }, monitors(2), 1, { x: 1030, y: 50 }],
  [
    'a display number beyond the layout counts as the last',
    { '2': place(2, true, 30) },
    monitors(2, 1),
    undefined,
    { x: 30, y: 50 },
  ],
  [
    'a borrowed place follows the primary display',
    { '1': place(0, true, 30) },
    monitors(2, 1),
    1,
    { x: 30, y: 50 },
  ],
  ['a borrowed display that does not exist', { '2': place(1, false, 30) }, monitors(1), 2],
  [
    'the preferred layout before the largest',
    { '1': place(0, true, 10), '4': place(0, true, 40), x: place(0, true, 99) },
    monitors(2),
    1,
    { x: 10, y: 50 },
  ],
  [
    'the largest layout when the preferred one is the present one',
    { '1': place(0, true, 10), '4': place(0, true, 40), x: place(0, true, 99) },
    monitors(2),
    2,
    { x: 40, y: 50 },
  ],
  ['half unset is a real place', { '1': place(0, true, -100000, 5) }, monitors(1), 1, { y: 5 }],
  ['wholly unset is none', { '1': place(0, true, -100000, -100000) }, monitors(1), 1],
  ['no display', { '1': place(0, true, 10) }, [], 1],
])('finds a place: %s', (_, locations, connected, preferred, expected) => {
  const position = resolveMonitorAbsolutePosition(locations, connected, preferred);
  if (expected) expect(position).toMatchObject(expected);
  else expect(position).toBeUndefined();
});
