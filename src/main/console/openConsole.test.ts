import { expect, test } from 'vitest';
import { installDesktop } from '../../desktop/current';
import { createRecordingDesktop } from '../../desktop/recording/createRecordingDesktop';
import { openConsole } from './openConsole';

test.each<[string, [x: number, y: number, width: number, height: number], number[]]>([
  ['a large screen', [0, 30, 1920, 1050], [240, 105, 1440, 900]],
  ['a laptop', [0, 0, 1366, 728], [0, 0, 1366, 728]],
  ['a screen that is too small for all of it', [0, 30, 960, 510], [0, 30, 960, 510]],
])('the console fits into %s', (_, [x, y, width, height], expected) => {
  const [console] = openOn([{ x, y, width, height }]).windows.all();
  expect(Object.values(console?.getBounds() ?? {})).toEqual(expected);
});

test('the console follows another scale into the screen, and grows again to what its page needs', async () => {
  const fine = { x: 0, y: 0, width: 960, height: 540 };
  const coarse = { x: 0, y: 0, width: 1920, height: 1080 };
  const { clock, displays, windows } = openOn([coarse]);
  const [console] = windows.all();
  for (const [bounds, expected] of [
    [fine, fine],
    [coarse, { x: 0, y: 0, width: 1080, height: 680 }],
  ] as const) {
    displays.change(displays.primary().id, { bounds, workArea: bounds });
    await clock.advance(1000);
    expect(console?.getBounds()).toEqual(expected);
  }
});

test('the console leaves a display that is unplugged, and is as small as the other one', async () => {
  const tablet = { x: 1920, y: 0, width: 2560, height: 1440 };
  const { clock, displays, windows } = openOn([{ x: 0, y: 0, width: 1280, height: 720 }, tablet]);
  const [console] = windows.all();
  console?.setBounds({ x: 2000, y: 100, width: 1440, height: 900 });
  displays.remove(displays.all()[1]?.id ?? 0);
  await clock.advance(1000);
  expect(console?.getBounds()).toEqual({ x: 0, y: 0, width: 1280, height: 720 });
});

function openOn(displays: { x: number; y: number; width: number; height: number }[]) {
  const system = createRecordingDesktop({ displays: displays.map(bounds => ({ bounds })) });
  installDesktop(system);
  openConsole();
  return system;
}
