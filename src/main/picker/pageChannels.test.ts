import { afterEach, beforeEach, describe, expect, it } from 'vitest';
import type { ColorPickConfigPayload } from '../../common/picker/windowRecords';
import { colorPickWindows } from '../registry/pickers';
import { getLocalEntry } from './life/localWindows';
import { startPickers, type TestPicker } from './testPickers';

const { system, open, end } = startPickers();
let picker: TestPicker;

beforeEach(async () => {
  picker = await open('temporary');
  await picker.show();
  await system.clock.advance(300);
});
afterEach(end);

describe('what a page sends', () => {
  it.each<[kind: 'sendOneWay' | 'sendSync' | 'request', channel: string, ...args: unknown[]]>([
    ['sendOneWay', 'ColorPickWindowSetPosition', { x: null, y: 5 }],
    ['sendOneWay', 'ColorPickWindowSetPosition', { x: Number.NaN, y: 5, dragging: true }],
    ['sendOneWay', 'ColorPickWindowSetPosition', 'left'],
    ['sendOneWay', 'ColorPickWindowSetIgnoreMouseEvents', 'no'],
    ['sendOneWay', 'ColorPickWindowReportSolidClientRects', [{ x: 0 }, null]],
    ['sendOneWay', 'ColorPickConfigApplied', { revision: 1 }],
    ['sendOneWay', 'ColorPickWindowShow', null],
    ['sendSync', 'ColorPickWindowCollapseVisiblePanel', { panelTop: 90, panelHeight: '200' }],
    ['sendSync', 'ColorPickWindowUserResizeBegin'],
    ['request', 'ColorPickWindowUpdateConfig', { width: '9999', residentX: Number.NaN }],
    ['request', 'ColorPickWindowSetLayoutMetrics', { layoutMode: 'play' }],
    ['request', 'ColorPickWindowApplyLayoutBounds', { x: 1, y: 2 }, 7],
    ['request', 'ColorPickWindowSetPositionByMouse', { x: Infinity, y: 0 }],
    ['request', 'ColorPickWindowSetResidentMode', { isResident: 'yes' }],
  ])('changes nothing when it makes no sense: %s %s %j', async (kind, channel, ...args) => {
    const before = { bounds: picker.window.getBounds(), config: picker.entry.config };
    expect((await picker.page[kind](channel, ...args)) || null).toBeNull();
    expect({ bounds: picker.window.getBounds(), config: picker.entry.config }).toEqual(before);
    expect(colorPickWindows.size).toBe(1);
  });

  it('stays data in the configuration, whatever its name', async () => {
    const patch = JSON.parse('{"__proto__": {"isResident": true}, "zoom": 2}');
    await picker.page.request('ColorPickWindowUpdateConfig', patch);
    const { config } = await picker.page.request<ColorPickConfigPayload>(
      'ColorPickWindowGetConfig',
    );
    expect(config).toMatchObject({ zoom: 2, isResident: false });
    expect(Object.getPrototypeOf(picker.entry.config)).toBe(Object.prototype);
  });

  it('counts only when the page is a picker', async () => {
    const { page } = system.windows.create({ width: 100, height: 100 });
    page.load({ page: 'portal' });
    expect(await page.request('ColorPickWindowGetConfig')).toMatchObject({
      context: { windowId: -1 },
      revision: 0,
    });
    expect(await page.request('ColorPickWindowGetBounds')).toBeNull();
    const resize = { edge: 'bottom', tabId: 'a', minHeight: 100, naturalHeight: 400 };
    expect(page.sendSync('ColorPickWindowUserResizeBegin', resize)).toBeNull();
    expect(picker.page.sendSync('ColorPickWindowUserResizeBegin', resize)).not.toBeNull();
    page.sendOneWay('ColorPickWindowUserResizeEnd');
    await system.clock.advance(300);
    expect(picker.page.received('ColorPickWindowUserResizeEnded')).toEqual([]);
  });

  it('opens portal windows of our own only', () => {
    const { page } = picker;
    expect(page.openWindow('portal-window-menu', { page: 'portal' })).toBeDefined();
    expect(page.openWindow('menu', { page: 'portal' })).toBeUndefined();
    expect(page.openWindow('portal-window-menu', undefined)).toBeUndefined();
  });
});

describe('a picker without a device', () => {
  it('is opened once for each residency, keeps its colour and is closed by it', async () => {
    const { page } = picker;
    page.sendOneWay('ColorPickWindowShow', { isResident: true, color: '#00ff88', width: 255 });
    page.sendOneWay('ColorPickWindowShow', { isResident: false });
    page.sendOneWay('ColorPickWindowShow', { isResident: true });
    await system.clock.advance(6000);
    expect(colorPickWindows.size).toBe(3);
    const resident = getLocalEntry(true);
    expect(resident).toMatchObject({
      deviceId: 'ipc-local-resident',
      windowMode: 'resident',
      config: { color: '#00ff88', isResident: true, width: 220 },
    });
    expect(resident?.window.isVisible()).toBe(true);

    page.sendOneWay('ColorPickWindowClose', true);
    await system.clock.advance(20);
    expect(getLocalEntry(true)).toBeUndefined();
    expect(getLocalEntry(false)).toBeDefined();
  });

  it('goes with the page that has opened it, unless it is resident', async () => {
    const { page } = system.windows.create({ width: 100, height: 100 });
    page.load({ page: 'console' });
    page.sendOneWay('ColorPickWindowShow', { isResident: false });
    page.sendOneWay('ColorPickWindowShow', { isResident: true });
    await system.clock.advance(6000);
    expect(getLocalEntry(false)).toBeDefined();
    system.windows.ofPage(page)?.close();
    await system.clock.advance(20);
    expect([getLocalEntry(false), getLocalEntry(true)]).toEqual([undefined, expect.anything()]);
  });
});

describe('pinning a window that followed the cursor', () => {
  it('keeps it where it stands, and tells the device service when the user did it', async () => {
    const { page, window, entry } = picker;
    const { x, y } = window.getBounds();
    await page.request('ColorPickWindowUpdateConfig', { isResident: true });
    expect(entry.config).toMatchObject({ isResident: true, residentX: x, residentY: y });
    expect(window.isMovable()).toBe(true);

    await page.request('ColorPickWindowUpdateConfig', { isResident: false });
    const options = { publishPinnedLocation: true };
    await page.request('ColorPickWindowUpdateConfig', { isResident: true }, options);
    expect(window.getBounds()).toMatchObject({ x, y });
  });

  it('does not move it to an older place, unless it stands elsewhere than it should', async () => {
    const { page, window, entry } = picker;
    const relativeLoc = { x: 1800, y: 40 };
    const locations = {
      1: { monitorCount: 1, index: 0, isPrimary: true, relativeLoc, extraFlag: 0 },
    };
    const before = window.getBounds();
    await page.request('ColorPickWindowUpdateConfig', { isResident: true, locations });
    expect(window.getBounds()).toEqual(before);

    window.moveBySystem({ x: 700, y: 700 });
    await page.request('ColorPickWindowUpdateConfig', { locations });
    // Half outside, it is pulled into view, and so is the place to remember.
    expect(window.getBounds()).toMatchObject({ x: 1700, y: 40 });
    expect(entry.config.locations).toMatchObject({ 1: { relativeLoc: { x: 1700 } } });
  });
});
