import { afterEach, expect, it } from 'vitest';
import type { Rectangle } from '../../../common/geometry';
import { startPickers } from '../testPickers';

const { system, open, end } = startPickers({ os: 'linux' });
afterEach(end);

it('a window whose size changes does not glide to its new place', async () => {
  const { window, page, show } = await open('resident');
  await show();
  const { height, ...before } = window.getBounds();
  const planned = await page.request<Rectangle>('ColorPickWindowSetLayoutMetrics', {
    contentWidth: before.width,
    contentHeight: height + 100,
    layoutMode: 'work',
  });
  expect(planned).toEqual({ ...before, y: before.y - 50, height: height + 100 });
  await page.request('ColorPickWindowApplyLayoutBounds', planned, { animate: false });
  expect(window.getBounds()).toEqual(planned);
});

it('a press on the tabs is none beside them while the page does not know its new size', async () => {
  const { window, page, show } = await open('temporary');
  system.displays.setCursor({ x: 400, y: 700 });
  await show();
  const { x, y, width, height } = window.getBounds();
  const reportTabs = (top: number) =>
    page.sendOneWay(
      'ColorPickWindowReportSolidClientRects',
      [{ x: 16, y: top, width: 32, height: 40 }],
      height,
    );
  reportTabs(height - 80);
  const planned = await page.request<Rectangle>('ColorPickWindowSetLayoutMetrics', {
    contentWidth: width,
    contentHeight: height - 100,
    layoutMode: 'work',
  });
  await page.request('ColorPickWindowApplyLayoutBounds', planned, { immediate: true });
  // It opened above the cursor, so its lower edge has stayed.
  expect(window.getBounds()).toEqual({ x, y: y + 100, width, height: height - 100 });
  reportTabs(height - 81);

  system.displays.setCursor({ x: x + 30, y: y + height - 60 });
  system.input.press();
  system.input.release();
  await system.clock.advance(1000);
  expect(window.getBounds()).toEqual(planned);
});

it('a press on what a layout has added is the picker’s while the page does not know its new size', async () => {
  const { window, page, show } = await open('temporary');
  system.displays.setCursor({ x: 400, y: 700 });
  await show();
  const { width, height } = window.getBounds();
  const panel = { x: 16, y: 16, width: width - 32, height: height - 32 };
  page.sendOneWay('ColorPickWindowReportSolidClientRects', [panel], height);
  const grown = await page.request<Rectangle>('ColorPickWindowSetLayoutMetrics', {
    contentWidth: width,
    contentHeight: height + 100,
    layoutMode: 'work',
  });
  await page.request('ColorPickWindowApplyLayoutBounds', grown, { immediate: true });

  system.displays.setCursor({ x: grown.x + 100, y: grown.y + 50 });
  system.input.press();
  system.input.release();
  await system.clock.advance(1000);
  expect(window.getBounds()).toEqual(grown);
  // It went to the still picture of the old look.
  expect(page.received('ColorPickSyntheticPointerDown')).toEqual([[{ clientX: 100, clientY: 50 }]]);
});
