import { afterEach, beforeEach, expect, it } from 'vitest';
import {
  getColorPickDialogPortalWindowKey,
  getColorPickerOriginalImagePortalWindowKey,
} from '../../../common/portalKeys';
import { startPickers, type TestPicker } from '../../picker/testPickers';
import { openTestPortal } from '../pickerFixture';

const { system, open, end } = startPickers({ os: 'win32' });
const { clock, input } = system;
let picker: TestPicker;

const red = { l: 0.628, c: 0.2577, h: 29.23 };
const blue = { l: 0.452, c: 0.3132, h: 264.05 };

beforeEach(async () => {
  input.setForeground({ processId: 7, name: 'CLIPStudioPaint' });
  system.displays.setCursor({ x: 600, y: 700 });
  picker = await open('resident');
  await picker.show();
  await clock.advance(300);
});
afterEach(end);

const choose = (color: unknown, more: object = {}) =>
  picker.page.sendOneWay('ColorPickUsageColorChanged', {
    source: 'panel',
    deviceId: 'knob',
    application: 'CSP',
    color,
    ...more,
  });
async function stroke(): Promise<void> {
  input.press();
  input.release();
  await clock.advance(100);
}
const used = async () => {
  await clock.advance(200);
  return picker.page.received<[{ color: object }]>('ColorPickUsageOccurred').map(([u]) => u.color);
};

it('tells the pages of a colour once the user has painted with it', async () => {
  choose(red);
  expect(await used()).toEqual([]);
  await stroke();
  await stroke();
  expect(await used()).toEqual([red]);
});

it('counts the first stroke beside the picker, although word that the pointer has left comes later', async () => {
  picker.page.sendOneWay('ColorPickWindowReportSolidClientRects', [
    { x: 0, y: 0, width: 200, height: 200 },
  ]);
  const { x, y } = picker.window.getBounds();
  system.displays.setCursor({ x: x + 100, y: y + 100 });
  await clock.advance(300);
  choose(red);
  await stroke();
  expect(await used()).toEqual([]);
  system.displays.setCursor({ x: 600, y: 700 });
  await stroke();
  expect(await used()).toEqual([red]);
});

it('takes a colour back when the painting application says at once that it has another', async () => {
  choose(red);
  await stroke();
  choose(blue, { source: 'host' });
  expect(await used()).toEqual([]);
  await stroke();
  choose(red);
  expect(await used()).toEqual([blue]);
});

it.each([
  ['another program', () => input.setForeground({ processId: 8, name: 'Editor' })],
  ['the moved canvas', () => input.keyDown('Space')],
  ['the colour picker of the application', () => input.keyDown('ControlLeft')],
])('does not count a press in %s', async (_where, begin) => {
  choose(red);
  begin();
  await stroke();
  expect(await used()).toEqual([]);
  for (const code of ['Space', 'ControlLeft']) input.keyUp(code);
  input.setForeground({ processId: 7, name: 'CLIPStudioPaint' });
  await stroke();
  expect(await used()).toEqual([red]);
});

it.each([
  ['dialog', getColorPickDialogPortalWindowKey],
  ['original-image viewer', getColorPickerOriginalImagePortalWindowKey],
])('does not count a press that closes a %s, but the next stroke', async (_, getKey) => {
  const area = { x: 1000, y: 600, width: 200, height: 100 };
  const portal = await openTestPortal(system, picker.window, getKey(picker.window.id), area);
  choose(red);
  system.displays.setCursor({ x: 1100, y: 650 });
  input.press();
  portal.hide();
  input.release();
  expect(await used()).toEqual([]);
  await stroke();
  expect(await used()).toEqual([red]);
});

it('waits ten seconds, and passes over what is no colour', async () => {
  choose(red);
  for (const more of [{ deviceId: '' }, { source: 'page' }, { color: { l: 0.5, c: '0', h: 1 } }]) {
    choose(blue, more);
  }
  await clock.advance(9_800);
  await stroke();
  expect(await used()).toEqual([red]);
  choose(blue);
  await clock.advance(10_000);
  await stroke();
  expect(await used()).toEqual([red]);
});

it('counts a press in any other program for a picker that belongs to no device', async () => {
  choose(red, { deviceId: 'ipc-local-temporary' });
  input.setForeground({ processId: system.app.processId, name: 'node' });
  await stroke();
  expect(await used()).toEqual([]);
  input.setForeground({ processId: 8, name: 'Editor' });
  await stroke();
  expect(await used()).toEqual([red]);
});
