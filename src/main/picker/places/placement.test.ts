import { afterEach, describe, expect, it } from 'vitest';
import type { Point } from '../../../common/geometry';
import type { MonitorLocations } from '../../../common/protocol/monitorLocations';
import { hideManagedColorPickWindow } from '../life/hideWindow';
import { startPickers, type TestPicker } from '../testPickers';

const { system, open, end } = startPickers({
  os: 'win32',
  displays: [
    {
      bounds: { x: 0, y: 0, width: 1920, height: 1080 },
      workArea: { x: 0, y: 0, width: 1920, height: 1040 },
    },
    { bounds: { x: 1920, y: 0, width: 2048, height: 1152 }, scaleFactor: 1.25 },
  ],
});
afterEach(end);

const position = ({ window }: TestPicker): Point => {
  const { x, y } = window.getBounds();
  return { x, y };
};

describe('a window that follows the cursor', () => {
  it.each([
    ['to its upper right', undefined, { x: 400, y: 700 }, { x: 450, y: 338 }],
    ['over it', 8, { x: 400, y: 700 }, { x: 290, y: 544 }],
    [
      'on the display of the cursor, in view and on device pixels',
      7,
      { x: 3900, y: 300 },
      { x: 3748, y: 348 },
    ],
  ])('opens %s', async (_, openDirection, cursor, expected) => {
    const picker = await open('temporary');
    system.displays.setCursor(cursor);
    const { tabPlacement } = await picker.show({ config: { tempModeConfig: { openDirection } } });
    expect(position(picker)).toEqual(expected);
    expect(tabPlacement.cursorOffsetY).toBe(cursor.y - expected.y);
  });

  it('opens with its picking centre under the cursor once the page has told it', async () => {
    const picker = await open('temporary');
    system.displays.setCursor({ x: 400, y: 700 });
    await picker.show({ config: { tempModeConfig: { openDirection: 8 } } });
    await picker.page.request('ColorPickWindowSetPositionByMouse', { x: 90, y: 100 });
    await picker.show({ config: { tempModeConfig: { openDirection: 8 } } });
    expect(position(picker)).toEqual({ x: 310, y: 600 });
  });

  it('has its tab rail beside the new cursor, also when it was hidden while its layout was edited', async () => {
    const picker = await open('temporary');
    const showAt = (cursor: Point, openDirection: number) => {
      system.displays.setCursor(cursor);
      return picker.show({ config: { tempModeConfig: { openDirection } } });
    };
    await showAt({ x: 400, y: 700 }, 5);
    const editing = { contentWidth: 500, contentHeight: 600, layoutMode: 'edit' };
    await picker.page.request('ColorPickWindowSetLayoutMetrics', editing, { applyBounds: true });
    hideManagedColorPickWindow('knob', picker.windowId);
    const { tabPlacement } = await showAt({ x: 900, y: 500 }, 2);
    expect(tabPlacement).toMatchObject({ side: 'left', verticalAlign: 'center' });
    expect((tabPlacement.windowY ?? 0) + tabPlacement.cursorOffsetY).toBe(500);
  });
});

describe('a resident window', () => {
  const place = (x: number, y: number, index = 0): MonitorLocations => ({
    2: { monitorCount: 2, index, isPrimary: index === 0, relativeLoc: { x, y }, extraFlag: 0 },
  });
  const showAt = (picker: TestPicker, locations: MonitorLocations) =>
    picker.show({ config: { residentModeConfig: { locations } } });

  it.each([
    ['in the middle of the primary display without a place', {}, { x: 850, y: 364 }],
    ['in the middle when the place is the corner of the screen', place(0, 0), { x: 850, y: 364 }],
    ['where the device service remembers it', place(300, 200, 1), { x: 2220, y: 200 }],
    ['wholly in view where its place is not', place(1750, 900), { x: 1700, y: 728 }],
    ['where it can be seen when its place is out of reach', place(9000, 200), { x: 854, y: 364 }],
  ])('appears %s', async (_, locations, expected) => {
    const picker = await open('resident');
    await showAt(picker, locations);
    expect(position(picker)).toEqual(expected);
  });

  it('remembers the place to which it had to be moved', async () => {
    const picker = await open('resident');
    await showAt(picker, place(1750, 900));
    const { config } = picker.entry;
    expect(config).toMatchObject({ residentX: 1700, residentY: 728 });
    expect(config.locations?.['2']?.relativeLoc).toEqual({ x: 1700, y: 728 });
  });

  it('keeps the user’s place against an older one, but follows the device service to another display', async () => {
    const picker = await open('resident');
    await showAt(picker, place(300, 200));
    await system.clock.advance(300);
    const drag = picker.window.grab();
    drag.moveTo({ x: 500, y: 500 });
    await system.clock.advance(20);
    drag.drop();
    await system.clock.advance(1000);
    await showAt(picker, place(300, 200));
    expect(position(picker)).toEqual({ x: 500, y: 500 });
    await showAt(picker, place(300, 200, 1));
    expect(position(picker)).toEqual({ x: 2220, y: 200 });
    expect(picker.entry.config).toMatchObject({ residentX: 2220, residentY: 200 });
  });
});
