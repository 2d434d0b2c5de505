import { afterEach, expect, it } from 'vitest';
import type { Rectangle } from '../../../common/geometry';
import { startPickers } from '../testPickers';

const { open, end } = startPickers({ os: 'linux' });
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
