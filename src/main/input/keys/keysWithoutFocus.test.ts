import { afterEach, describe, expect, it, vi } from 'vitest';
import type { OperatingSystem } from '../../../desktop/desktop';
import type { NativeModule, OverlayRect } from '../../../desktop/nativeModule';
import { startPickers } from '../../picker/testPickers';

// On macOS and X11, where keys are not posted to windows.

async function start(os: OperatingSystem, nativeModule?: NativeModule) {
  const { system, open, end } = startPickers({ os, nativeModule });
  endPickers = end;
  const picker = await open('resident');
  await picker.show();
  const { x, y } = picker.window.getBounds();
  picker.page.sendOneWay('ColorPickWindowReportSolidClientRects', [
    { x: 10, y: 10, width: 200, height: 292 },
  ]);
  const typed = () =>
    picker.page
      .received<[{ action: string; char?: string }]>('ColorPickNumericKey')
      .map(([{ action, char }]) => char ?? action);
  const point = (where: 'at the picker' | 'elsewhere') =>
    system.input.movePointer(where === 'elsewhere' ? { x: 5, y: 5 } : { x: x + 100, y: y + 60 });
  return { ...picker, ...system, typed, point };
}
let endPickers = async () => {};
afterEach(() => endPickers());

describe('Space', () => {
  it.each(['darwin', 'linux'] as const)(
    'is kept from the painting application over a picker, on %s without an event tap',
    async os => {
      const { clock, input, point } = await start(os);
      const isTaken = async () => {
        await clock.advance(200);
        return input.pressShortcut('Space');
      };
      point('elsewhere');
      expect(await isTaken()).toBe(false);
      point('at the picker');
      expect(await isTaken()).toBe(true);
      point('elsewhere');
      expect(await isTaken()).toBe(false);
    },
  );

  it('changes hands with the cursor on X11, also right after it was held', async () => {
    const { clock, input, point } = await start('linux');
    await clock.advance(200);
    point('at the picker');
    expect(input.pressShortcut('Space')).toBe(true);
    input.keyDown('Space');
    await clock.advance(200);
    input.keyUp('Space');
    expect(input.pressShortcut('Space')).toBe(true);
    point('elsewhere');
    expect(input.pressShortcut('Space')).toBe(false);
  });

  it('alone moves the workspace of every picker while it is held', async () => {
    const { input, page } = await start('linux');
    const held = () => page.request('ColorPickWindowGetSpacePanState');
    input.keyDown('Space', { control: true });
    expect(await held()).toBe(false);
    input.keyDown('Space');
    input.keyDown('Space');
    expect(await held()).toBe(true);
    input.keyUp('Space', { control: true });
    expect(page.received('ColorPickSpacePanChanged')).toEqual([[true], [false]]);
  });
});

it('numbers reach the picker under the cursor on X11, and elsewhere the painting application', async () => {
  const { input, page, typed, point } = await start('linux');
  point('at the picker');
  expect(input.pressShortcut('7')).toBe(false);
  page.sendOneWay('ColorPickWindowSetNumericEditing', true);
  for (const key of ['7', 'num3', '.', 'Backspace', 'Up']) input.pressShortcut(key);
  expect(typed()).toEqual(['7', '3', 'decimal', 'backspace', 'up']);
  point('elsewhere');
  expect(input.pressShortcut('7')).toBe(false);
  point('at the picker');
  expect(input.pressShortcut('7')).toBe(true);
  page.sendOneWay('ColorPickWindowSetNumericEditing', false);
  expect(input.pressShortcut('7')).toBe(false);
});

it('the event tap of macOS knows where pickers are, and hands over Space and numbers', async () => {
  const tap = {
    space: (_active: boolean) => {},
    key: (_code: number) => {},
    places: vi.fn((_rects: OverlayRect[]) => {}),
  };
  const { clock, input, page, window, typed, point } = await start('darwin', {
    startSpaceIntercept(listener) {
      tap.space = listener as typeof tap.space;
      return true;
    },
    setSpaceInterceptWindows: tap.places,
    setNumericInterceptListener(listener) {
      tap.key = listener;
      return true;
    },
    setNumericInterceptWindows: () => true,
  });
  await clock.advance(500);
  tap.places.mockClear();
  for (const x of [100, 110, 120]) window.setBounds({ ...window.getBounds(), x });
  await clock.advance(100);
  expect(tap.places).not.toHaveBeenCalled();
  await clock.advance(10);
  expect(tap.places.mock.calls).toEqual([[[expect.objectContaining({ left: 120 })]]]);

  point('at the picker');
  await clock.advance(200);
  expect(input.pressShortcut('Space')).toBe(false);
  tap.space(true);
  expect(page.received('ColorPickSpacePanChanged')).toEqual([[true]]);

  page.sendOneWay('ColorPickWindowReportPointerHover', true);
  page.sendOneWay('ColorPickWindowSetNumericEditing', true);
  for (const code of [22, 23, 91, 92, 90, 65, 27]) tap.key(code);
  expect(typed()).toEqual(['6', '5', '8', '9', 'decimal', 'minus']);
});
