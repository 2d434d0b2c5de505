import { afterEach, expect, it } from 'vitest';
import type { ColorPickUserResizeStart } from '../../../common/picker/windowRecords';
import { colorPickMouseOutType } from '../../../common/protocol/deviceServiceTexts';
import { startPickers } from '../testPickers';

const { system, device, open, end } = startPickers({ os: 'linux' });
afterEach(end);

it('a resize at the top hides nothing, and the pointer stays in the panel all the time', async () => {
  const { window, page, show } = await open('resident');
  await show();
  const { x, y, width, height } = window.getBounds();
  page.sendOneWay('ColorPickWindowReportSolidClientRects', [
    { x: 16, y: 16, width: width - 32, height: height - 32 },
  ]);
  page.sendOneWay('ColorPickWindowSetIgnoreMouseEvents', false);
  system.input.movePointer({ x: x + 100, y: y + 20 });
  await system.clock.advance(300);

  const edge = { edge: 'top', tabId: 'wheel', minHeight: 200, naturalHeight: 600 };
  const start = page.sendSync<ColorPickUserResizeStart>('ColorPickWindowUserResizeBegin', {
    ...edge,
    pointerScreenY: y + 20,
    outerVerticalInset: 32,
  });
  expect(start).toMatchObject({
    carrierExpandPending: false,
    physicalWindowY: 0,
    panelOffsetTop: y,
  });
  await system.clock.advance(300);
  system.input.movePointer({ x: x + 100, y: y + 40 });
  system.input.release();
  expect(window.getBounds()).toEqual({ x, y: y + 20, width, height: height - 20 });
  await system.clock.advance(1000);

  expect(window.state.opacity).toBe(1);
  expect(page.received('ColorPickWindowUserResizeCollapsePrepare')).toEqual([]);
  expect(device.noticesOf(colorPickMouseOutType)).toEqual([]);
});
