import { afterEach, beforeEach, describe, expect, it } from 'vitest';
import type { Point } from '../../../common/geometry';
import type { MonitorLocations } from '../../../common/protocol/monitorLocations';
import type { Display } from '../../../desktop/desktop';
import { hideManagedColorPickWindow } from '../life/hideWindow';
import { startPickers, type TestPicker } from '../testPickers';

const laptop = {
  bounds: { x: 0, y: 0, width: 1920, height: 1080 },
  workArea: { x: 0, y: 0, width: 1920, height: 1040 },
};
const tablet = { bounds: { x: -1280, y: 0, width: 1280, height: 720 }, scaleFactor: 1.5 };
const wide = { bounds: { x: 1920, y: 0, width: 2048, height: 1152 }, scaleFactor: 1.25 };

const { system, device, open, end } = startPickers({ os: 'win32', displays: [laptop, tablet] });
const { displays, clock } = system;
let wideDisplay: Display;
let picker: TestPicker;

beforeEach(async () => {
  wideDisplay = displays.add(wide);
  await clock.advance(5000);
});
afterEach(async () => {
  await end();
  for (const display of displays.all().slice(2)) displays.remove(display.id);
  await clock.advance(5000);
});

const position = (): Point => {
  const { x, y } = picker.window.getBounds();
  return { x, y };
};
const pinnedPlace = () => {
  const { residentX: x, residentY: y } = picker.entry.config;
  return { x, y };
};
const residentMoves = () => device.noticesOf('color-pick/resident-move');

async function drag(...corners: Point[]): Promise<void> {
  const hold = picker.window.grab();
  for (const corner of corners) {
    hold.moveTo(corner);
    await clock.advance(20);
  }
  hold.drop();
  await clock.advance(1000);
}

async function unplugWideDisplay(): Promise<void> {
  displays.remove(wideDisplay.id);
  await clock.advance(5000);
}

async function plugWideDisplayIn(): Promise<void> {
  wideDisplay = displays.add(wide);
  await clock.advance(5000);
}

describe('a resident window', () => {
  beforeEach(async () => {
    picker = await open('resident');
    await picker.show();
    await clock.advance(300);
    await drag({ x: 1800, y: 300 }, { x: 2100, y: 400 });
    expect(position()).toEqual({ x: 2100, y: 400 });
    device.notices.length = 0;
  });

  it('goes with its display and comes back with it, and the device service keeps the place', async () => {
    await unplugWideDisplay();
    expect(position()).toEqual({ x: 1700, y: 400 });
    await plugWideDisplayIn();
    expect(position()).toEqual({ x: 2100, y: 400 });

    hideManagedColorPickWindow(device.deviceId, picker.windowId);
    await unplugWideDisplay();
    await plugWideDisplayIn();
    await picker.show();
    expect(position()).toEqual({ x: 2100, y: 400 });
    hideManagedColorPickWindow(device.deviceId, picker.windowId);
    await clock.advance(1000);
    expect(residentMoves()).toEqual([]);
  });

  it('stays where it is dropped when it is shown before the device service has heard of that', async () => {
    const { locations } = picker.entry.config;
    const hold = picker.window.grab();
    hold.moveTo({ x: -900, y: 100 });
    await clock.advance(20);
    hold.drop();
    await clock.advance(100);
    await picker.show({ config: { residentModeConfig: { locations } } });
    expect(position()).toEqual({ x: -900, y: 100 });
    await clock.advance(1000);
    const told = residentMoves().at(-1)?.data.locations as MonitorLocations;
    expect(told['3']?.relativeLoc).toEqual({ x: 380, y: 100 });
  });

  it('has a place of its own for each number of displays', async () => {
    await unplugWideDisplay();
    await drag({ x: -200, y: 200 }, { x: -900, y: 100 });
    expect(residentMoves()).toHaveLength(1);
    await plugWideDisplayIn();
    expect(position()).toEqual({ x: 2100, y: 400 });
    await unplugWideDisplay();
    expect(position()).toEqual({ x: -900, y: 100 });
  });

  it('is put back when the window system moves it on, until the user takes hold of it', async () => {
    await unplugWideDisplay();
    await drag({ x: -200, y: 200 }, { x: -900, y: 100 });
    await plugWideDisplayIn();
    displays.remove(wideDisplay.id);
    await clock.advance(300);
    for (const pushedTo of [100, 900, 1200]) {
      picker.window.moveBySystem({ x: pushedTo, y: 500 });
      await clock.advance(500);
      expect(position()).toEqual({ x: -900, y: 100 });
    }
    await drag({ x: 600, y: 300 }, { x: 900, y: 300 });
    await clock.advance(2500);
    expect(position()).toEqual({ x: 900, y: 300 });
    expect(pinnedPlace()).toEqual({ x: 900, y: 300 });
  });
});

describe('a temporary window that the user has pinned', () => {
  beforeEach(async () => {
    picker = await open('temporary');
    displays.setCursor({ x: 2500, y: 800 });
    await picker.show({ config: { tempModeConfig: { isResident: true } } });
    picker.page.sendOneWay('ColorPickWindowSetPosition', { x: 3600, y: 500 });
    await clock.advance(300);
  });

  it('waits on the primary display for the return of its own', async () => {
    await unplugWideDisplay();
    expect(position()).toEqual({ x: 1700, y: 500 });
    expect(pinnedPlace()).toEqual({ x: 3600, y: 500 });
    await picker.show();
    expect(position()).toEqual({ x: 1700, y: 500 });
    await plugWideDisplayIn();
    expect(position()).toEqual({ x: 3600, y: 500 });
    expect(device.notices).toEqual([]);
  });

  it('that a smaller work area cuts off is pulled in and pinned there', async () => {
    await clock.advance(5000);
    const revision = picker.entry.handOver.revision;
    displays.change(wideDisplay.id, { workArea: { ...wide.bounds, width: 1800 } });
    await clock.advance(300);
    expect(position()).toEqual({ x: 3500, y: 500 });
    expect(pinnedPlace()).toEqual({ x: 3500, y: 500 });
    const [payload] = await picker.page.next('ColorPickConfigChanged');
    expect(picker.page.received('ColorPickWindowMovingChanged').at(-1)).toEqual([
      false,
      undefined,
      true,
    ]);
    expect(payload).toBeDefined();
    expect(picker.entry.handOver.revision).toBe(revision + 1);
    const [notice] = residentMoves();
    const locations = notice?.data.locations as MonitorLocations;
    expect(locations['3']?.relativeLoc).toEqual({ x: 1580, y: 500 });
  });

  it('is laid out from the place to which it was pulled', async () => {
    displays.change(wideDisplay.id, { workArea: { ...wide.bounds, height: 800 } });
    await clock.advance(300);
    expect(position()).toEqual({ x: 3600, y: 488 });
    const lower = { contentWidth: 220, contentHeight: 200, layoutMode: 'work' };
    const planned = await picker.page.request('ColorPickWindowSetLayoutMetrics', lower);
    expect(planned).toMatchObject({ x: 3600, y: 488, height: 200 });
  });
});
