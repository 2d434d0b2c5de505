import { afterEach, beforeEach, describe, expect, it } from 'vitest';
import type { Point } from '../../../common/geometry';
import type { Display } from '../../../desktop/desktop';
import { hideManagedColorPickWindow } from '../life/hideWindow';
import { pressPanelEdge, startPickers, type TestPicker } from '../testPickers';

// Whatever happens while a pinned window is away from its place: afterwards it stands there again, or at
// the place that it has with the displays of that moment.

const laptop = { bounds: { x: 0, y: 0, width: 1920, height: 1080 } };
const tablet = { bounds: { x: -1280, y: 0, width: 1280, height: 720 } };
const wide = { bounds: { x: 1920, y: 0, width: 2048, height: 1152 } };

const { system, device, open, end } = startPickers({ displays: [laptop, tablet] });
const { displays, clock, input } = system;
let wideDisplay: Display;
let picker: TestPicker;

beforeEach(async () => {
  displays.setCursor({ x: 400, y: 900 });
});
afterEach(async () => {
  await end();
  for (const display of displays.all().slice(2)) displays.remove(display.id);
  await clock.advance(5000);
});

async function plugIn(): Promise<void> {
  wideDisplay = displays.add(wide);
  await clock.advance(5000);
}
async function unplug(): Promise<void> {
  displays.remove(wideDisplay.id);
  await clock.advance(5000);
}
async function scaleTo(scale: number): Promise<void> {
  const [{ id }] = displays.all() as [Display];
  const shrink = ({ bounds: { x, y, width, height } }: typeof wide) => {
    const bounds = { x: x / scale, y, width: width / scale, height: height / scale };
    return { bounds, workArea: bounds, scaleFactor: scale };
  };
  displays.change(id, shrink(laptop));
  displays.change(wideDisplay.id, shrink(wide));
  await clock.advance(1000);
}
const hold = (isHeld: boolean) =>
  picker.page.request('ColorPickWindowSetResidentMode', { isResident: !isHeld });
const position = (): Point => {
  const { x, y } = picker.window.getBounds();
  return { x, y };
};
async function dragTo(place: Point): Promise<void> {
  const drag = picker.window.grab();
  drag.moveTo({ x: place.x - 10, y: place.y });
  await clock.advance(20);
  drag.moveTo(place);
  await clock.advance(20);
  drag.drop();
  await clock.advance(1000);
}

const ON_LAPTOP = { x: 900, y: 300 };
const ON_WIDE = { x: 2500, y: 400 };

describe.each(['resident', 'temporary'] as const)('a pinned %s window', windowMode => {
  beforeEach(async () => {
    picker = await open(windowMode);
    await picker.show();
    await picker.page.request('ColorPickWindowUpdateConfig', { isResident: true });
    await clock.advance(1000);
    await dragTo(ON_LAPTOP);
    await plugIn();
    await dragTo(ON_WIDE);
    expect(position()).toEqual(ON_WIDE);
  });

  it('whose display goes during a hold', async () => {
    await hold(true);
    await unplug();
    await hold(false);
    const place = windowMode === 'resident' ? ON_LAPTOP : { x: 1700, y: 400 };
    expect(position()).toEqual(place);
    await plugIn();
    expect(position()).toEqual(ON_WIDE);
  });

  it('whose display goes and comes during a hold', async () => {
    await hold(true);
    await unplug();
    await plugIn();
    await hold(false);
    expect(position()).toEqual(ON_WIDE);
  });

  it('whose display goes during a hold that a hide ends', async () => {
    await hold(true);
    await unplug();
    hideManagedColorPickWindow(device.deviceId, picker.windowId);
    await clock.advance(500);
    await picker.show();
    const place = windowMode === 'resident' ? ON_LAPTOP : { x: 1700, y: 400 };
    expect(position()).toEqual(place);
    await plugIn();
    expect(position()).toEqual(ON_WIDE);
  });

  it('hidden on hold right after another display has gone', async () => {
    await dragTo({ x: -900, y: 100 });
    await hold(true);
    displays.remove(wideDisplay.id);
    await clock.advance(10);
    hideManagedColorPickWindow(device.deviceId, picker.windowId);
    await clock.advance(5000);
    await picker.show();
    const place = windowMode === 'resident' ? ON_LAPTOP : { x: -900, y: 100 };
    expect(position()).toEqual(place);
    await plugIn();
    expect(position()).toEqual({ x: -900, y: 100 });
  });

  it('whose displays change their scale and get the old one back', async () => {
    device.notices.length = 0;
    await scaleTo(1.25);
    expect(position()).toEqual({ x: 1536 + 580, y: 400 });
    // There the window does not fit at its place.
    await scaleTo(2);
    expect(position()).toEqual({ x: 960 + 580, y: 576 - 312 });
    // A press on the header that moves nothing.
    picker.page.sendOneWay('ColorPickWindowStartMove');
    picker.page.sendOneWay('ColorPickWindowFinishMove');
    await clock.advance(1000);
    await hold(true);
    await hold(false);
    input.press();
    pressPanelEdge(picker);
    hideManagedColorPickWindow(device.deviceId, picker.windowId);
    input.release();
    await picker.show();
    await scaleTo(1);
    expect(position()).toEqual(ON_WIDE);
    expect(device.noticesOf('color-pick/resident-move')).toEqual([]);
  });

  it('whose place belongs to another display while its own is smaller', async () => {
    const place = { x: 1920 - 220, y: 300 };
    await dragTo(place);
    await scaleTo(1.25);
    expect(position()).toEqual({ x: 1536 - 220, y: 300 });
    hideManagedColorPickWindow(device.deviceId, picker.windowId);
    await picker.show();
    expect(position()).toEqual({ x: 1536 - 220, y: 300 });
    await scaleTo(1);
    expect(position()).toEqual(place);
  });

  it.each(['before', 'during'])('whose hold began %s a resize and ends in it', async when => {
    const beginResize = () => {
      input.press();
      pressPanelEdge(picker);
    };
    if (when === 'during') beginResize();
    await hold(true);
    if (when === 'before') beginResize();
    await hold(false);
    input.release();
    picker.page.sendOneWay('ColorPickWindowUserResizeEnd');
    await clock.advance(1000);
    expect(position()).toEqual(ON_WIDE);
    expect(picker.entry.config).toMatchObject({ residentX: ON_WIDE.x, residentY: ON_WIDE.y });
  });
});
