import { afterEach, beforeEach, expect, it } from 'vitest';
import type { Point } from '../../../common/geometry';
import type { MonitorLocations } from '../../../common/protocol/monitorLocations';
import { hideManagedColorPickWindow } from '../life/hideWindow';
import { startPickers, type TestPicker } from '../testPickers';
import { flushResidentMoveNotification } from './placeNotices';

const { system, device, open, end } = startPickers();
const { clock, displays } = system;
let picker: TestPicker;

beforeEach(async () => {
  picker = await open('resident');
  await picker.show();
  moveTo(600, 300);
  await clock.advance(300);
  displays.setCursor({ x: 200, y: 900 });
});
afterEach(end);

/** Where a window of 220 × 312 opens from that cursor. */
const atCursor = { x: 250, y: 538 };

const moveTo = (x: number, y: number) =>
  picker.page.sendOneWay('ColorPickWindowSetPosition', { x, y });
const setResident = (isResident: boolean, more?: object) =>
  picker.page.request('ColorPickWindowSetResidentMode', { isResident, ...more });
const position = (): Point => {
  const { x, y } = picker.window.getBounds();
  return { x, y };
};
const toldPlaces = () =>
  device
    .noticesOf('color-pick/resident-move')
    .map(({ data }) => (data.locations as MonitorLocations)['1']?.relativeLoc);

it('a pinned window on hold goes to the cursor, and back when the hold ends', async () => {
  await setResident(false, { mode: 'hsl' });
  expect(position()).toEqual(atCursor);
  expect(picker.window.isMovable()).toBe(false);
  expect(picker.entry.config.mode).toBe('hsl');

  moveTo(20, 20);
  expect(position()).toEqual({ x: 20, y: 20 });
  await setResident(false, { residentX: 900, residentY: 900 });
  await setResident(true);
  expect(position()).toEqual({ x: 600, y: 300 });
  expect(picker.window.isMovable()).toBe(true);
  await clock.advance(1000);
  expect(toldPlaces()).toEqual([{ x: 600, y: 300 }]);
});

it('comes back from a hold with its panel at the very edge of the screen, as before', async () => {
  const margin = { visibleContentHeight: 280, visibleContentOffsetY: 16 };
  const metrics = { contentWidth: 220, contentHeight: 312, layoutMode: 'work', ...margin };
  await picker.page.request('ColorPickWindowSetLayoutMetrics', metrics, { applyBounds: true });
  const atEdge = { x: 600, y: 1040 - 312 + 16 };
  moveTo(atEdge.x, atEdge.y);
  await setResident(false);
  await setResident(true);
  expect(position()).toEqual(atEdge);
});

it('a window hidden on hold is pinned again at its next show', async () => {
  await setResident(false);
  hideManagedColorPickWindow(device.deviceId, picker.windowId);
  await clock.advance(100);
  await picker.show();
  expect(position()).toEqual({ x: 600, y: 300 });
  expect(picker.window.isMovable()).toBe(true);
});

it('a show ends a hold, and says so to the page', async () => {
  await setResident(false);
  expect(await picker.page.request('ColorPickWindowGetConfig')).toMatchObject({ isHeld: true });
  expect(await picker.show()).toMatchObject({ isHeld: false });
  expect(position()).toEqual({ x: 600, y: 300 });
});

it('a hold does not take the window out of the user’s hand', async () => {
  const drag = picker.window.grab();
  drag.moveTo({ x: 700, y: 300 });
  await clock.advance(20);
  await setResident(false);
  expect(position()).toEqual({ x: 700, y: 300 });
  expect(toldPlaces()).toEqual([{ x: 700, y: 300 }]);
  drag.drop();
  displays.setCursor({ x: 200, y: 900 });
  await setResident(true);
  await setResident(false);
  expect(position()).toEqual(atCursor);
});

it('a temporary window only takes over what the request names', async () => {
  const temporary = await open('temporary');
  await temporary.show();
  const before = temporary.window.getBounds();
  displays.setCursor({ x: 1000, y: 500 });
  const request = { isResident: false, residentX: 5.4, residentY: 6 };
  await temporary.page.request('ColorPickWindowSetResidentMode', request);
  expect(temporary.window.getBounds()).toEqual(before);
  expect(temporary.entry.config).toMatchObject({ residentX: 5, residentY: 6 });
});

it('the device service hears of a burst of moves once, and of none that the user goes on with', async () => {
  const drop = async (x: number) => {
    const drag = picker.window.grab();
    drag.moveTo({ x, y: 300 });
    await clock.advance(20);
    drag.drop();
    await clock.advance(100);
  };
  await drop(610);
  await drop(620);
  await drop(630);
  expect(toldPlaces()).toEqual([]);
  await clock.advance(200);
  expect(toldPlaces()).toEqual([{ x: 630, y: 300 }]);

  await drop(640);
  flushResidentMoveNotification(picker.entry);
  await clock.advance(1000);
  expect(toldPlaces()).toEqual([
    { x: 630, y: 300 },
    { x: 640, y: 300 },
  ]);
});
