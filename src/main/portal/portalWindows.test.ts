import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { installDesktop } from '../../desktop/current';
import {
  createRecordingDesktop,
  type RecordingDesktop,
} from '../../desktop/recording/createRecordingDesktop';
import type { RecordedWindow } from '../../desktop/recording/recordedWindow';
import { addTestPicker, openTestPortal } from '../input/pickerFixture';
import { setColorPickNumberKeyboardVisibilityListener } from '../input/portalNotices';
import { getPortalWindowByKey, hidePortalWindowsForParent } from './portalWindows';

const bounds = { x: 100, y: 100, width: 200, height: 300 };
const keepKey = 'keep-portal-window-color-pick-number-keyboard-1';

let system: RecordingDesktop;
let picker: RecordedWindow;

beforeEach(async () => {
  system = createRecordingDesktop({ os: 'win32' });
  installDesktop(system);
  picker = addTestPicker(system, bounds).window;
  picker.page.load({ page: 'picker' });
  await system.clock.advance(50);
});

afterEach(() => system.closeWindows());

describe('portal windows', () => {
  it('open only for portal frames that show our portal page', () => {
    const { page } = picker;
    expect(page.openWindow('portal-window-menu', undefined)).toBeUndefined();
    expect(page.openWindow('portal-window-menu', { page: 'picker' })).toBeUndefined();
    expect(page.openWindow('menu', { page: 'portal' })).toBeUndefined();
    const features = 'width = 300, height=120,transparent=true, focusable=false,blurring';
    const menu = page.openWindow('portal-window-menu', { page: 'portal' }, features);
    expect(menu?.isVisible()).toBe(false);
    expect(menu?.options).toMatchObject({
      width: 300,
      height: 120,
      frame: false,
      transparent: true,
      focusable: false,
      shadow: true,
      skipTaskbar: true,
    });
  });

  it('end with their parent: kept ones hide, others are gone, and the page hears of each', async () => {
    const keyboardChanged = vi.fn();
    setColorPickNumberKeyboardVisibilityListener(keyboardChanged);
    const menu = await openTestPortal(system, picker, 'menu', bounds);
    const keyboard = await openTestPortal(system, picker, keepKey, bounds);
    const tooltip = await openTestPortal(system, menu, 'tooltip', bounds);
    expect(getPortalWindowByKey('tooltip')).toBe(tooltip);

    hidePortalWindowsForParent(picker);
    expect(menu.isDestroyed()).toBe(true);
    expect(getPortalWindowByKey('menu')).toBeUndefined();
    expect(getPortalWindowByKey(keepKey)).toBe(keyboard);
    expect(keyboard.isVisible()).toBe(false);
    expect(tooltip.isVisible()).toBe(true);
    expect(keyboardChanged).toHaveBeenCalledOnce();
    expect(picker.page.received('PortalWindowResult')).toMatchObject([
      ['menu', false, expect.any(Number)],
      [keepKey, false, expect.any(Number)],
    ]);
  });

  it('keep the new window of a key when the old one closes late', async () => {
    const first = await openTestPortal(system, picker, 'menu', bounds);
    first.close();
    const second = picker.page.openWindow('portal-window-menu', { page: 'portal' });
    await system.clock.advance(50);
    expect(first.isDestroyed()).toBe(true);
    expect(getPortalWindowByKey('menu')).toBe(second);
  });

  it('start anew when a page reloads, but not at its first load', async () => {
    const menu = await openTestPortal(system, picker, 'menu', bounds);
    expect(menu.isDestroyed()).toBe(false);
    picker.page.reload();
    await system.clock.advance(50);
    expect(menu.isDestroyed()).toBe(true);
  });

  it.each([
    ['F5', {}, false, true],
    ['R', { control: true, shift: true }, false, true],
    ['w', { meta: true }, false, false],
    ['w', {}, true, true],
  ])('with %s %j: the page gets the key %s, the window stays %s', async (key, more, got, stays) => {
    const menu = await openTestPortal(system, picker, 'menu', bounds);
    expect(menu.page.pressKey(key, more)).toBe(got);
    expect(!menu.isDestroyed()).toBe(stays);
  });
});
