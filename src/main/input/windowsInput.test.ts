import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import type { LegacyPenSample } from '../../desktop/nativeModule';
import { startPickers, type TestPicker } from '../picker/testPickers';
import { setColorPickWindowInputFocused } from './keys/spaceIntercept';

// What only Windows needs: the wheel for windows without focus, pens, and their pressure.

const pen = { tipDown: false, active: false, sample: null as LegacyPenSample | null };
const native = {
  isPenTipDown: () => pen.tipDown,
  isPenActivityActive: () => pen.active,
  getLegacyPenSample: () => pen.sample,
  initWintabManagers: () => ({ status: 'ok' }),
  resumeProcessWintab: vi.fn((_processId: number) => ({ status: 'ok' })),
  startSpaceIntercept: vi.fn((_windows: Uint8Array[]) => undefined),
};
const { system, open, end } = startPickers({ os: 'win32', nativeModule: native as never });
const { clock, input } = system;
let picker: TestPicker;

beforeEach(async () => {
  Object.assign(pen, { tipDown: false, active: false, sample: null });
  system.displays.setCursor({ x: 600, y: 700 });
  picker = await open('resident');
  await picker.show();
  await clock.advance(3000);
  vi.clearAllMocks();
});
afterEach(end);

function pointAtPicker(): void {
  const { x, y } = picker.window.getBounds();
  input.movePointer({ x: x + 100, y: y + 60 });
}

describe('the wheel', () => {
  const tool = vi.fn(async (_file: string, _args: string[]) => '');
  const route = (value: string) =>
    tool.mockResolvedValue(`\r\n    MouseWheelRouting    REG_DWORD    ${value}\r\n`);
  const turn = async (...wheel: Parameters<typeof input.turnWheel>) => {
    input.turnWheel(...wheel);
    await clock.advance(0);
    return picker.page.wheelEvents.splice(0);
  };

  beforeEach(async () => {
    input.systemTool = tool;
    picker.page.sendOneWay('ColorPickWindowReportPointerHover', true);
    picker.page.sendOneWay('ColorPickWindowSetIgnoreMouseEvents', false);
    pointAtPicker();
    await clock.advance(5000);
    tool.mockClear();
  });

  it('over a picker turns there when Windows gives it to the focused window only', async () => {
    route('0x0');
    const modifiers = { control: true, shift: false, alt: false, meta: false };
    expect(await turn(1, { modifiers })).toEqual([
      { point: { x: 100, y: 60 }, deltaX: 0, deltaY: 100, modifiers },
    ]);
    const [sideways] = await turn(-3, { direction: 'horizontal', linesPerNotch: 0 });
    expect(sideways).toMatchObject({ deltaX: -100, deltaY: 0 });
    expect(tool).toHaveBeenCalledOnce();
    expect(tool.mock.lastCall?.[0]).toMatch(/^[A-Z]:\\.*\\System32\\reg\.exe$/i);

    picker.page.sendOneWay('ColorPickWindowSetIgnoreMouseEvents', true);
    expect(await turn(1)).toEqual([]);
  });

  it('is left to Windows with any other setting, or when nobody can tell', async () => {
    route('0x2');
    expect(await turn(1)).toEqual([]);
    await clock.advance(5000);
    tool.mockRejectedValue(new Error('time is up'));
    expect(await turn(1)).toEqual([]);
    await clock.advance(5000);
    route('0x0');
    expect(await turn(1)).toHaveLength(1);
  });
});

describe('a pen', () => {
  const notices = () => picker.page.received('ColorPickPenActivityChanged').length;

  it('finds pickers that take clicks, told every two seconds', async () => {
    pen.tipDown = true;
    await clock.advance(80);
    expect(picker.window.state.clickThrough).toBe(false);
    await clock.advance(1900);
    expect(notices()).toBe(1);
    await clock.advance(200);
    expect(notices()).toBe(2);
  });

  it('concerns only the pickers under it while its place is known', async () => {
    pen.active = true;
    pen.sample = { x: 5, y: 5, ageMs: 100, eventCount: 1 };
    await clock.advance(500);
    expect(notices()).toBe(0);
    pen.sample.ageMs = 6000;
    await clock.advance(80);
    expect(notices()).toBe(1);
  });

  it('finds the picker under it wherever the mouse cursor is', async () => {
    picker.window.isCovered = true;
    const { x, y } = picker.window.getBounds();
    pen.sample = { x: x + 5, y: y + 5, ageMs: 100, eventCount: 1 };
    await clock.advance(80);
    expect(notices()).toBe(1);
  });
});

it('the painting application gets its pen pressure back after each press in a picker', () => {
  const press = () => {
    input.press();
    input.release();
  };
  input.setForeground({ processId: 77, name: 'Paint' });
  press();
  expect(native.resumeProcessWintab).not.toHaveBeenCalled();
  pointAtPicker();
  press();
  expect(native.resumeProcessWintab.mock.calls).toEqual([[77]]);
  input.setForeground({ processId: system.app.processId, name: 'self' });
  press();
  expect(native.resumeProcessWintab).toHaveBeenCalledOnce();
});

it('Space is taken again for a page that reloads in the middle of a text', async () => {
  const handles = () => native.startSpaceIntercept.mock.lastCall?.[0].length ?? 0;
  const other = await open('resident');
  await other.show();
  setColorPickWindowInputFocused(picker.windowId, true);
  await clock.advance(20);
  expect(handles()).toBe(1);
  picker.page.reload();
  await clock.advance(50);
  expect(handles()).toBe(2);
});

it('one shortcut opens the developer tools of the picker under the cursor, or closes all', async () => {
  const other = await open('resident');
  await other.show();
  other.window.setBounds({ ...other.window.getBounds(), x: 0, y: 0 });
  const toggle = () => {
    expect(input.pressShortcut('CommandOrControl+Alt+Shift+I')).toBe(true);
    return [picker, other].map(({ page }) => page.isDevToolsOpen());
  };
  pointAtPicker();
  expect(toggle()).toEqual([true, false]);
  input.movePointer({ x: 1900, y: 1000 });
  expect(toggle()).toEqual([false, false]);
  expect(toggle()).toEqual([true, true]);
});
