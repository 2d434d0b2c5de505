import { afterEach, expect, it } from 'vitest';
import type { MonitorLocations } from '../../../common/protocol/monitorLocations';
import { hideManagedColorPickWindow } from '../life/hideWindow';
import { startPickers, type TestPicker } from '../testPickers';

const { system, device, open, end } = startPickers();
afterEach(end);

const PLACE = { x: 1650, y: 600 };

async function layOut({ page }: TestPicker, layoutMode: 'work' | 'edit'): Promise<void> {
  const size = layoutMode === 'edit' ? { width: 560, height: 700 } : { width: 220, height: 312 };
  const metrics = { contentWidth: size.width, contentHeight: size.height, layoutMode };
  await page.request('ColorPickWindowSetLayoutMetrics', metrics, { applyBounds: true });
}

/** Pinned near the corner of the screen, and moved from there for editing. */
async function openForEditing(): Promise<TestPicker> {
  const picker = await open('resident');
  await picker.show();
  picker.page.sendOneWay('ColorPickWindowSetPosition', PLACE);
  await layOut(picker, 'edit');
  expect(picker.window.getBounds()).toEqual({ x: 1352, y: 340, width: 560, height: 700 });
  await system.clock.advance(1000);
  device.notices.length = 0;
  return picker;
}

const toldPlace = () => {
  const { locations } = device.noticesOf('color-pick/resident-move').at(-1)?.data ?? {};
  return (locations as MonitorLocations | undefined)?.['1']?.relativeLoc;
};

it.each<[string, (picker: TestPicker) => unknown]>([
  [
    'goes on hold',
    ({ page }) => page.request('ColorPickWindowSetResidentMode', { isResident: false }),
  ],
  ['is hidden', ({ windowId }) => hideManagedColorPickWindow(device.deviceId, windowId)],
  [
    'is pressed, but not moved',
    ({ page }) => {
      page.sendOneWay('ColorPickWindowStartMove');
      page.sendOneWay('ColorPickWindowFinishMove');
    },
  ],
  [
    'is shown on the way to another size, and hidden',
    async ({ page, show, windowId }) => {
      const metrics = { contentWidth: 480, contentHeight: 500, layoutMode: 'edit' };
      const planned = await page.request('ColorPickWindowSetLayoutMetrics', metrics);
      await page.request('ColorPickWindowApplyLayoutBounds', planned);
      await show();
      hideManagedColorPickWindow(device.deviceId, windowId);
    },
  ],
  [
    'is hidden after the screen has become smaller',
    async ({ windowId }) => {
      const [{ id, workArea }] = system.displays.all() as [
        ReturnType<typeof system.displays.primary>,
      ];
      system.displays.change(id, { workArea: { ...workArea, height: 1000 } });
      await system.clock.advance(300);
      hideManagedColorPickWindow(device.deviceId, windowId);
      system.displays.change(id, { workArea });
    },
  ],
])('a window that %s while its layout is edited belongs where it stood before', async (_, act) => {
  const picker = await openForEditing();
  await act(picker);
  await system.clock.advance(1000);
  expect(toldPlace()).toEqual(PLACE);
  await picker.show();
  await layOut(picker, 'work');
  expect(picker.window.getBounds()).toMatchObject(PLACE);
});

it('a window that the user moves while its layout is edited belongs there', async () => {
  const picker = await openForEditing();
  const drag = picker.window.grab();
  drag.moveTo({ x: 300, y: 200 });
  await system.clock.advance(20);
  drag.drop();
  await system.clock.advance(1000);
  expect(toldPlace()).toEqual({ x: 300, y: 200 });
  await layOut(picker, 'work');
  expect(picker.window.getBounds()).toMatchObject({ x: 300, y: 200 });
});

it('a window beside another display stays on its own while its layout is edited', async () => {
  const { id } = system.displays.add({ bounds: { x: 1920, y: 0, width: 1920, height: 1080 } });
  await system.clock.advance(1000);
  const picker = await openForEditing();
  hideManagedColorPickWindow(device.deviceId, picker.windowId);
  const { locations } = device.noticesOf('color-pick/resident-move').at(-1)?.data ?? {};
  expect(locations).toMatchObject({ 2: { index: 0, relativeLoc: PLACE } });
  await picker.show();
  expect(picker.window.getBounds()).toMatchObject({ x: 1352, y: 340 });
  await layOut(picker, 'work');
  expect(picker.window.getBounds()).toMatchObject(PLACE);
  system.displays.remove(id);
});
