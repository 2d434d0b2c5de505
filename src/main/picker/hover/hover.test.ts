import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { getColorPickGuidePortalWindowKey } from '../../../common/portalKeys';
import { logger } from '../../shell/logger';
import { hideManagedColorPickWindow } from '../life/hideWindow';
import { startPickers, type TestPicker } from '../testPickers';

const { system, device, open, end } = startPickers();
let picker: TestPicker;

beforeEach(async () => {
  system.displays.setCursor({ x: 400, y: 700 });
  picker = await open('temporary');
  await picker.show();
  await system.clock.advance(300);
  takeMouse(picker);
});
afterEach(end);

function takeMouse({ page }: TestPicker): void {
  page.sendOneWay('ColorPickWindowReportSolidClientRects', [
    { x: 10, y: 10, width: 200, height: 292 },
  ]);
  page.sendOneWay('ColorPickWindowSetIgnoreMouseEvents', false);
}

function pointAt({ window }: TestPicker, x = 100, y = 100): void {
  const bounds = window.getBounds();
  system.displays.setCursor({ x: bounds.x + x, y: bounds.y + y });
}

const toDevice = () => device.notices.map(({ type }) => type.replace('color-pick/mouse-', ''));
const toPage = () => picker.page.received('ColorPickMouseHoverChanged').map(([hover]) => hover);

describe('the pointer', () => {
  it('is in a picker over what its page draws, not over the rest of the window', async () => {
    pointAt(picker, 5, 5);
    await system.clock.advance(250);
    expect(toDevice()).toEqual([]);
    pointAt(picker);
    await system.clock.advance(250);
    expect(device.notices).toEqual([
      { deviceId: 'knob', windowId: picker.windowId, type: 'color-pick/mouse-in', data: {} },
    ]);
    expect(await picker.page.request('ColorPickWindowGetMouseHover')).toBe(true);
    system.displays.setCursor({ x: 0, y: 0 });
    await system.clock.advance(250);
    expect([toDevice(), toPage()]).toEqual([
      ['in', 'out'],
      [true, false],
    ]);
  });

  it('is announced to the page only once the device has really been told', async () => {
    device.disconnect();
    const warn = vi.spyOn(logger, 'warn').mockReturnValue();
    pointAt(picker);
    await system.clock.advance(1000);
    expect(toPage()).toEqual([]);
    expect(warn).toHaveBeenCalledOnce();
    warn.mockRestore();
    device.connect();
    await system.clock.advance(250);
    expect(toDevice()).toEqual(['in']);
    expect(toPage()).toEqual([true]);

    device.disconnect();
    system.displays.setCursor({ x: 0, y: 0 });
    await system.clock.advance(250);
    expect(toPage()).toEqual([true, false]);
    device.connect();
  });

  it('is announced anew to a device service that comes back while it is in the picker', async () => {
    pointAt(picker);
    await system.clock.advance(250);
    device.disconnect();
    await system.clock.advance(1000);
    device.connect();
    await system.clock.advance(1000);
    expect(toDevice()).toEqual(['in', 'in']);
  });

  it('stays in the picker while a press goes on, and when it crosses a gap', async () => {
    const { page } = picker;
    pointAt(picker);
    page.sendOneWay('ColorPickWindowReportPointerHover', true);
    page.sendOneWay('ColorPickWindowReportPointerPressed', true);
    system.displays.setCursor({ x: 0, y: 0 });
    await system.clock.advance(500);
    expect(toPage()).toEqual([true]);
    page.sendOneWay('ColorPickWindowReportPointerPressed', false);
    expect(toPage()).toEqual([true, false]);

    pointAt(picker);
    await system.clock.advance(250);
    page.sendOneWay('ColorPickWindowReportPointerHover', false);
    await system.clock.advance(150);
    page.sendOneWay('ColorPickWindowReportPointerHover', true);
    await system.clock.advance(500);
    expect(toPage()).toEqual([true, false, true]);
  });

  it('is in the upper one of two pickers', async () => {
    const upper = await open('temporary');
    await upper.show();
    await system.clock.advance(20);
    takeMouse(upper);
    expect(upper.window.getBounds()).toEqual(picker.window.getBounds());
    pointAt(picker);
    picker.page.sendOneWay('ColorPickWindowSetIgnoreMouseEvents', true);
    upper.page.sendOneWay('ColorPickWindowReportPointerHover', true);
    await system.clock.advance(500);
    expect(upper.page.received('ColorPickMouseHoverChanged')).toEqual([[true]]);
    expect(toPage().at(-1)).not.toBe(true);
  });

  it('is in the picker when its guide says so, and a guide can do no more than that', async () => {
    const frameName = `portal-window-${getColorPickGuidePortalWindowKey(picker.windowId)}`;
    const guide = picker.page.openWindow(frameName, { page: 'portal' });
    await system.clock.advance(50);
    guide?.page.sendOneWay('ColorPickWindowReportPointerPressed', true);
    expect(toPage()).toEqual([true]);
    guide?.page.sendOneWay('ColorPickWindowSetIgnoreMouseEvents', true);
    expect(picker.window.state.clickThrough).toBe(false);
  });

  it('is announced anew after each show, and to a new device', async () => {
    pointAt(picker);
    await system.clock.advance(250);
    hideManagedColorPickWindow('knob', picker.windowId);
    expect(toDevice()).toEqual(['in', 'out']);
    expect(picker.window.state.clickThrough).toBe(true);
    await system.clock.advance(20);
    await picker.show();
    takeMouse(picker);
    pointAt(picker);
    await system.clock.advance(250);
    expect(toDevice()).toEqual(['in', 'out', 'in']);
    expect(picker.page.received('ColorPickWindowDidShow')).toHaveLength(2);
  });

  it('is let through when the page is lost', async () => {
    pointAt(picker);
    await system.clock.advance(250);
    picker.page.lose();
    expect(picker.window.state.clickThrough).toBe(true);
    expect(toDevice()).toEqual(['in', 'out']);
    await system.clock.advance(1000);
    expect(toDevice()).toEqual(['in', 'out']);
  });
});
