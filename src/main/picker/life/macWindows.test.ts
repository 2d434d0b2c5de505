import { afterEach, expect, it } from 'vitest';
import { startPickers } from '../testPickers';

const { system, device, open, end } = startPickers({ os: 'darwin' });
afterEach(end);

it('pins a window where macOS lets it come to rest after the drag', async () => {
  const { window, entry, show } = await open('resident');
  await show();
  await system.clock.advance(300);
  const drag = window.grab();
  drag.moveTo({ x: 300, y: 300 });
  await system.clock.advance(20);
  drag.drop();
  await system.clock.advance(150);
  expect(entry.config).toMatchObject({ residentX: 300, residentY: 300 });
  window.moveBySystem({ x: 0, y: 300 });
  await system.clock.advance(80);
  expect(entry.config.residentX).toBe(300);
  await system.clock.advance(10);
  expect(entry.config.residentX).toBe(0);
  expect(entry.drag.isActive).toBe(false);

  await system.clock.advance(1000);
  expect(device.noticesOf('color-pick/resident-move').at(-1)?.data).toMatchObject({
    locations: { 1: { relativeLoc: { x: 0, y: 300 } } },
  });
});

it('brings a window along to the Space that the user has changed to', async () => {
  const { window, show } = await open('temporary');
  let spaces = 0;
  const create = system.windows.create;
  system.windows.create = options => {
    spaces += 1;
    return create(options);
  };
  await show();
  await show();
  expect(spaces).toBe(1);
  system.input.setForeground({ processId: 7, name: 'Paint' });
  await show();
  expect(spaces).toBe(2);
  system.windows.create = create;
  await system.clock.advance(50);

  expect(system.windows.all()).toEqual([window]);
  expect(window.state).toMatchObject({
    parent: undefined,
    onAllDesktops: true,
    level: 'floating',
    relativeLevel: 1,
    clickThrough: true,
    forwardsMoves: true,
  });
});

it('keeps a layout that comes right after the window was brought to another Space', async () => {
  const { window, page, show } = await open('temporary');
  system.displays.setCursor({ x: 400, y: 900 });
  await show();
  const metrics = { contentWidth: 220, contentHeight: 500, layoutMode: 'work' };
  const options = { applyBounds: true };
  const bounds = await page.request('ColorPickWindowSetLayoutMetrics', metrics, options);
  await system.clock.advance(50);
  expect(window.getBounds()).toEqual(bounds);
});

it('is invisible around each change of the native window while an edge is dragged', async () => {
  const { window, page, show } = await open('resident');
  await show();
  await system.clock.advance(300);
  const { y, height } = window.getBounds();
  const edge = { edge: 'bottom', tabId: 'wheel', minHeight: 200, naturalHeight: 600 };
  page.sendSync('ColorPickWindowUserResizeBegin', { ...edge, pointerScreenY: y + height });
  expect([window.getOpacity(), window.getBounds().height]).toEqual([0, 1080 - y]);
  await system.clock.advance(150);
  expect(window.getOpacity()).toBe(1);

  system.input.movePointer({ x: 900, y: y + height + 50 });
  system.input.release();
  await system.clock.advance(32);
  expect(window.getOpacity()).toBeCloseTo(1 - 32 / 56);
  expect(window.getBounds().height).toBe(1080 - y);
  await system.clock.advance(32);
  expect([window.getOpacity(), window.getBounds().height]).toEqual([0, height + 50]);
  await show();
  expect(window.getOpacity()).toBe(1);
  await system.clock.advance(300);
  expect(window.getOpacity()).toBe(1);
});
