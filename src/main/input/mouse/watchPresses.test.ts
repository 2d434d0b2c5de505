import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import type { Point } from '../../../common/geometry';
import {
  getColorPickDialogPortalWindowKey,
  getColorPickerOriginalImagePortalWindowKey,
} from '../../../common/portalKeys';
import { startPickers, type TestPicker } from '../../picker/testPickers';
import { openTestPortal } from '../pickerFixture';
import { onColorPickWindowPressRelease } from './insidePress';

const CENTER = 8;
const lastPointer = vi.fn(() => ({ ageMs: 0, isPen: true }));
const { system, open, end } = startPickers({
  os: 'win32',
  nativeModule: { getLastPointerEvent: lastPointer },
});
const { input, clock } = system;

/** Visible at the cursor, with a solid panel inside a margin of 10 pixels. */
async function openShown(mode: 'temporary' | 'resident', openDirection = 5): Promise<TestPicker> {
  const picker = await open(mode);
  const config = { openDirection };
  await picker.show({ config: { tempModeConfig: config, residentModeConfig: config } });
  picker.page.sendOneWay('ColorPickWindowReportSolidClientRects', [
    { x: 10, y: 10, width: 200, height: 292 },
  ]);
  await clock.advance(500);
  return picker;
}
const inside = ({ window }: TestPicker, x = 100, y = 100): Point => {
  const bounds = window.getBounds();
  return { x: bounds.x + x, y: bounds.y + y };
};
const pressAt = (point: Point) => {
  // A pen that touches down has not moved there.
  system.displays.setCursor(point);
  input.press();
};

beforeEach(() => {
  lastPointer.mockReturnValue({ ageMs: 0, isPen: true });
  system.displays.setCursor({ x: 600, y: 700 });
});
afterEach(end);

describe('a press on a panel that lets clicks through', () => {
  const presses = ({ page }: TestPicker) => [
    page.received('ColorPickSyntheticPointerDown'),
    page.received('ColorPickSyntheticPointerUp'),
  ];

  it('is given to the picker, with its release, and the picker takes clicks from then on', async () => {
    const picker = await openShown('temporary');
    expect(picker.window.state.clickThrough).toBe(true);
    pressAt(inside(picker, 30, 40));
    expect(picker.window.state.clickThrough).toBe(false);
    system.displays.setCursor(inside(picker, 50, 400));
    input.release();
    expect(presses(picker)).toEqual([
      [[{ clientX: 30, clientY: 40 }]],
      [[{ clientX: 50, clientY: 400 }]],
    ]);
  });

  it('is left to the painting application when it comes from a mouse, or beside the panel', async () => {
    const picker = await openShown('temporary');
    lastPointer.mockReturnValue({ ageMs: 0, isPen: false });
    pressAt(inside(picker));
    input.release();
    lastPointer.mockReturnValue({ ageMs: 0, isPen: true });
    pressAt(inside(picker, 5, 5));
    input.release();
    expect(presses(picker)).toEqual([[], []]);
    expect(picker.window.state.clickThrough).toBe(true);
  });

  it('belongs to the one of two pickers whose page has the pointer, else to neither', async () => {
    const [lower, upper] = [await openShown('resident'), await openShown('resident')];
    expect(lower.window.getBounds()).toEqual(upper.window.getBounds());
    pressAt(inside(upper));
    input.release();
    expect([...presses(lower), ...presses(upper)]).toEqual([[], [], [], []]);

    lower.page.sendOneWay('ColorPickWindowReportPointerHover', true);
    pressAt(inside(upper));
    input.release();
    expect(presses(upper)).toEqual([[], []]);
    expect(presses(lower)).toEqual([[expect.anything()], [expect.anything()]]);
  });

  it('ends with the next one when its release was missed', async () => {
    const picker = await openShown('temporary');
    const released = vi.fn();
    const stop = onColorPickWindowPressRelease(released);
    pressAt(inside(picker));
    pressAt({ x: 1800, y: 900 });
    expect(released.mock.calls).toEqual([[picker.windowId]]);
    stop();
  });
});

it('a pinned picker hears of presses outside, to close its menus', async () => {
  const picker = await openShown('resident');
  const place = picker.window.getBounds();
  pressAt(inside(picker, -40, 5));
  input.release();
  lastPointer.mockReturnValue({ ageMs: 0, isPen: false });
  pressAt(inside(picker));
  input.release();
  expect(picker.page.received('ColorPickGlobalMouseDown')).toEqual([
    [{ clientX: -40, clientY: 5 }],
  ]);
  expect(picker.window.getBounds()).toEqual(place);
});

describe('a press outside', () => {
  const placeFor = ({ x, y }: Point) => ({ x: x + 50, y: y - 50 - 312 });
  const askToFollow = ({ page }: TestPicker) => page.request('ColorPickWindowSetPositionByMouse');

  it('brings a picker that is not pinned, which then follows until shortly after the release', async () => {
    const picker = await openShown('temporary');
    const { window } = picker;
    const { x, y } = window.getBounds();
    pressAt({ x: 900, y: 800 });
    // For its menus.
    expect(picker.page.received('ColorPickGlobalMouseDown')).toEqual([
      [{ clientX: 900 - x, clientY: 800 - y }],
    ]);
    expect(window.getBounds()).toMatchObject(placeFor({ x: 900, y: 800 }));
    input.movePointer({ x: 300, y: 600 });
    expect(window.getBounds()).toMatchObject(placeFor({ x: 300, y: 600 }));
    input.release();
    input.movePointer({ x: 400, y: 700 });
    expect(window.getBounds()).toMatchObject(placeFor({ x: 300, y: 600 }));

    await clock.advance(200);
    await askToFollow(picker);
    expect(window.getBounds()).toMatchObject(placeFor({ x: 400, y: 700 }));
    await clock.advance(60);
    input.movePointer({ x: 500, y: 800 });
    await askToFollow(picker);
    expect(window.getBounds()).toMatchObject(placeFor({ x: 400, y: 700 }));
  });

  it('with another button than the first moves nothing', async () => {
    const { window } = await openShown('temporary');
    const place = window.getBounds();
    system.displays.setCursor({ x: 900, y: 800 });
    input.press(2);
    input.movePointer({ x: 300, y: 600 });
    input.release(2);
    expect(window.getBounds()).toEqual(place);
  });

  it('brings a picker that opens over the cursor once, and lets go of the button for it', async () => {
    const picker = await openShown('temporary', CENTER);
    const { window } = picker;
    const place = window.getBounds();
    pressAt({ x: 1300, y: 500 });
    expect(window.getBounds()).toEqual(place);
    const released = vi.fn();
    const stop = input.on('mouseRelease', released);
    await clock.advance(130);
    expect(window.getBounds()).toMatchObject({ x: 1190, y: 344 });
    expect(released).toHaveBeenCalledOnce();
    stop();
    input.movePointer({ x: 300, y: 600 });
    await clock.advance(200);
    expect(window.getBounds()).toMatchObject({ x: 1190, y: 344 });
  });

  it('in a dialog of a picker is none, and one on the picture of an import raises that', async () => {
    const picker = await openShown('temporary');
    const place = picker.window.getBounds();
    const area = { x: 1000, y: 100, width: 100, height: 100 };
    const openPortal = async (getKey: (id: number) => string, x: number) => {
      const key = getKey(picker.windowId);
      const portal = await openTestPortal(system, picker.window, key, { ...area, x });
      portal.setAlwaysOnTop(true, 'screen-saver');
      return portal;
    };
    await openPortal(getColorPickerOriginalImagePortalWindowKey, 1000);
    await openPortal(getColorPickDialogPortalWindowKey, 1300);
    pressAt({ x: 1350, y: 150 });
    input.movePointer({ x: 300, y: 600 });
    input.release();
    expect(picker.window.getBounds()).toEqual(place);
    pressAt({ x: 1050, y: 150 });
    expect(system.windows.fromTop()[0]?.getBounds().x).toBe(1000);
  });
});

it('the mouse makes a picker take clicks as soon as it is over the panel', async () => {
  const { window, ...picker } = await openShown('temporary');
  input.movePointer(inside({ ...picker, window }, 5, 5));
  expect(window.state.clickThrough).toBe(true);
  input.movePointer(inside({ ...picker, window }));
  expect(window.state.clickThrough).toBe(false);
});

it('a page that was slow to notice that the mouse left does not let the next press through', async () => {
  const picker = await openShown('temporary');
  const letThrough = () => picker.page.sendOneWay('ColorPickWindowSetIgnoreMouseEvents', true);
  input.movePointer(inside(picker));
  input.movePointer(inside(picker, 5, 5));
  input.movePointer(inside(picker));
  letThrough();
  expect(picker.window.state.clickThrough).toBe(false);
  input.movePointer(inside(picker, 5, 5));
  expect(picker.window.state.clickThrough).toBe(true);

  const other = await openShown('resident');
  other.window.setBounds(picker.window.getBounds());
  input.movePointer(inside(picker));
  picker.page.sendOneWay('ColorPickWindowSetIgnoreMouseEvents', false);
  letThrough();
  expect(picker.window.state.clickThrough).toBe(true);
});

it('the picker that was pressed comes to the front when the press ends', async () => {
  const [lower, upper] = [await openShown('temporary'), await openShown('resident')];
  lower.window.setBounds({ ...upper.window.getBounds(), x: upper.window.getBounds().x - 100 });
  input.movePointer(inside(lower, 50));
  input.press();
  await clock.advance(100);
  expect(system.windows.fromTop()[0]).toBe(upper.window);
  input.release();
  await clock.advance(32);
  expect(system.windows.fromTop()[0]).toBe(lower.window);
});

it('a picker stays under the hand that drags a colour in it, whatever is configured meanwhile', async () => {
  const picker = await openShown('temporary');
  const place = picker.window.getBounds();
  const configure = (width: number) =>
    picker.page.request('ColorPickWindowUpdateConfig', { width });
  input.movePointer(inside(picker));
  input.press();
  input.movePointer(inside(picker, 120, 120));
  await configure(260);
  await picker.show();
  expect(picker.window.getBounds()).toEqual(place);
  input.release();
  await configure(300);
  expect(picker.window.getBounds().x).toBeGreaterThan(place.x);
});
