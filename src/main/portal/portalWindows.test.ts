import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import type { PortalShowOptions } from '../../common/portalRecords';
import { installDesktop } from '../../desktop/current';
import type { OperatingSystem } from '../../desktop/desktop';
import {
  createRecordingDesktop,
  type RecordingDesktop,
} from '../../desktop/recording/createRecordingDesktop';
import type { RecordedWindow } from '../../desktop/recording/recordedWindow';
import { addTestPicker } from '../input/pickerFixture';
import { hidePortalWindowsForParent } from './endPortal';
import { setColorPickNumberKeyboardVisibilityListener } from './portalNotices';
import { getPortalWindowByKey } from './portalWindows';
import { setupPortal } from './setupPortal';

const bounds = { x: 100, y: 100, width: 200, height: 300 };
const keepKey = 'keep-portal-window-color-pick-number-keyboard-1';
const dialogKey = 'keep-portal-window-color-pick-dialog-1';

let system: RecordingDesktop;
let picker: RecordedWindow;
let requestId = 0;

async function start(os: OperatingSystem) {
  system = createRecordingDesktop({ os });
  installDesktop(system);
  setupPortal();
  picker = await addPicker();
}
async function addPicker() {
  const { window } = addTestPicker(system, bounds);
  window.page.load({ page: 'picker' });
  await system.clock.advance(50);
  return window;
}

beforeEach(() => start('win32'));
afterEach(() => system.closeWindows());

/** The opener's page opens a portal window and has it shown, as pages do. */
async function show(opener: RecordedWindow, key: string, options: Partial<PortalShowOptions> = {}) {
  const frame = `portal-window-${key}`;
  const window = getPortalWindowByKey(key) ?? opener.page.openWindow(frame, { page: 'portal' });
  await system.clock.advance(50);
  requestId += 1;
  const request = { requestId, width: 50, height: 60, ...options };
  expect(await opener.page.request('PortalWindowShow', key, request)).toBe(true);
  return window as RecordedWindow;
}
const hide = (key: string, options = {}) =>
  picker.page.sendOneWay('PortalWindowHide', key, { requestId, ...options });
const results = ({ page }: RecordedWindow) =>
  page.received('PortalWindowResult').map(([key, result]) => [key, result]);
const corner = (window: RecordedWindow) => [window.getBounds().x, window.getBounds().y];

describe('a portal window', () => {
  it('opens only for a portal frame that shows our portal page', () => {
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

  it('has the size of its last show, also a larger one, and nobody else changes it', async () => {
    await show(picker, keepKey, { width: 50, height: 60 });
    const window = await show(picker, keepKey, { width: 178.5, height: Number.NaN });
    expect(window.getBounds()).toMatchObject({ width: 179, height: 200 });
    window.setBounds({ ...window.getBounds(), width: 500, height: 5 });
    expect(window.getBounds()).toMatchObject({ width: 179, height: 200 });
  });

  it.each([
    [true, true],
    [false, false],
  ])('with focusable %s takes the focus: %s', async (focusable, focused) => {
    const window = await show(picker, 'menu', { focusable });
    expect([window.isVisible(), window.isFocused()]).toEqual([true, focused]);
  });

  it('belongs to the page that opened it', async () => {
    const other = await addPicker();
    const menu = await show(picker, 'menu');
    const asked = other.page.request('PortalWindowShow', 'menu', { requestId: 99 });
    expect(await asked).toBe(false);
    expect(await other.page.request('PortalWindowSetSize', 'menu', { width: 9 })).toBe(false);
    other.page.sendOneWay('PortalWindowSendAction', 'menu', true, 99);
    expect(menu.isVisible()).toBe(true);
    expect(results(other)).toEqual([['menu', true]]);
  });

  it('on Windows stays above the pickers when it is a dialog', async () => {
    const options = { alwaysOnTop: true, alwaysOnTopLevel: 'floating' };
    expect((await show(picker, dialogKey, options)).state.level).toBe('screen-saver');
    expect((await show(picker, 'menu', options)).state.level).toBe('floating');
  });
});

describe('a portal ends', () => {
  it('with what its page says, and is kept or gone', async () => {
    const menu = await show(picker, 'menu');
    picker.page.sendOneWay('PortalWindowSendAction', 'menu', 'chosen', requestId);
    const keyboard = await show(picker, keepKey);
    hide(keepKey);
    hide('unknown');
    expect([menu.isDestroyed(), keyboard.isDestroyed(), keyboard.isVisible()]).toEqual([
      true,
      false,
      false,
    ]);
    expect(results(picker)).toEqual([
      ['menu', 'chosen'],
      [keepKey, false],
      ['unknown', false],
    ]);
  });

  it('for good, whichever of show and hide arrives first', async () => {
    const keyboard = await show(picker, keepKey);
    const last = requestId;
    hide(keepKey, { requestId: last + 1 });
    const late = picker.page.request('PortalWindowShow', keepKey, { requestId: last + 1 });
    expect(await late).toBe(false);
    expect(keyboard.isVisible()).toBe(false);

    requestId = last + 1;
    await show(picker, keepKey);
    hide(keepKey, { requestId: last });
    expect(keyboard.isVisible()).toBe(true);
  });

  it('with the window that opened it, whose page hears of each', async () => {
    const keyboardChanged = vi.fn();
    const menu = await show(picker, 'menu');
    const keyboard = await show(picker, keepKey);
    const tooltip = await show(menu, 'tooltip');
    setColorPickNumberKeyboardVisibilityListener(keyboardChanged);

    hidePortalWindowsForParent(picker);
    expect(menu.isDestroyed()).toBe(true);
    expect(getPortalWindowByKey('menu')).toBeUndefined();
    expect(getPortalWindowByKey(keepKey)).toBe(keyboard);
    expect(keyboard.isVisible()).toBe(false);
    expect(keyboardChanged).toHaveBeenCalledOnce();
    expect(results(picker)).toEqual([
      ['menu', false],
      [keepKey, false],
    ]);
    await system.clock.advance(50);
    expect(tooltip.isDestroyed()).toBe(true);

    picker.close();
    await system.clock.advance(50);
    expect(system.windows.all()).toEqual([]);
  });

  it('when the system closes its window, and may be shown again', async () => {
    const menu = await show(picker, 'menu');
    menu.close();
    await system.clock.advance(50);
    expect(results(picker)).toEqual([['menu', false]]);
    expect((await show(picker, 'menu')).isVisible()).toBe(true);
  });

  it('when the page that opened it starts anew, and not with another one', async () => {
    const other = await addPicker();
    const menu = await show(picker, 'menu');
    const keyboard = await show(other, keepKey);
    other.page.reload();
    await system.clock.advance(50);
    expect(keyboard.isDestroyed()).toBe(true);
    expect(menu.isVisible()).toBe(true);
    expect(results(picker)).toEqual([]);
  });

  it('leaving no window behind when its page opens the next', async () => {
    const first = await show(picker, keepKey);
    const frame = `portal-window-${keepKey}`;
    const second = picker.page.openWindow(frame, { page: 'portal' });
    await system.clock.advance(50);
    expect(first.isDestroyed()).toBe(true);
    expect(getPortalWindowByKey(keepKey)).toBe(second);
  });

  it.each([
    ['F5', {}, false, true],
    ['R', { control: true, shift: true }, false, true],
    ['w', { meta: true }, false, false],
    ['w', {}, true, true],
  ])('by key? %s %j: the page gets it %s, the window stays %s', async (key, more, got, stays) => {
    const menu = await show(picker, 'menu');
    expect(menu.page.pressKey(key, more)).toBe(got);
    expect(!menu.isDestroyed()).toBe(stays);
  });
});

describe('while the window that opened it moves, a portal', () => {
  const beside = { referenceWindow: 'parent', placement: 'outside', side: 'right' } as const;

  it.each<[OperatingSystem, Partial<PortalShowOptions>, number[]]>([
    ['win32', { position: { ...beside, align: 'start' } }, [500, 300]],
    ['linux', { position: { ...beside, align: 'start' } }, [500, 300]],
    ['darwin', { position: { ...beside, align: 'start' }, parentWindow: 'parent' }, [500, 300]],
    [
      'win32',
      {
        position: {
          anchorClientRect: { left: 0, top: 0, width: 200, height: 300 },
          alignX: 'start',
          alignY: 'end',
        },
      },
      [300, 540],
    ],
    ['win32', { position: { ...beside, align: 'start' }, followParentMove: false }, [300, 100]],
    [
      'win32',
      { position: { referenceWindow: 'screen', alignX: 'start', alignY: 'start' } },
      [0, 0],
    ],
  ])('on %s with %j ends up at %j', async (os, options, place) => {
    await start(os);
    const portal = await show(picker, keepKey, options);
    const drag = picker.grab();
    for (const x of [150, 300]) {
      drag.moveTo({ x, y: x });
      await system.clock.advance(16);
    }
    expect(corner(portal)).toEqual(place);
  });

  it('can end with the first step', async () => {
    const portal = await show(picker, keepKey, { hideOnParentMove: true });
    picker.grab().moveTo({ x: 150, y: 150 });
    await system.clock.advance(16);
    expect(portal.isVisible()).toBe(false);
    expect(results(picker)).toEqual([[keepKey, false]]);
  });

  it('is hidden only when the move has come to rest, unless that cannot wait', async () => {
    const portal = await show(picker, keepKey);
    const drag = picker.grab();
    drag.moveTo({ x: 150, y: 150 });
    await system.clock.advance(100);
    hide(keepKey);
    await system.clock.advance(500);
    drag.moveTo({ x: 160, y: 150 });
    await system.clock.advance(690);
    expect([portal.isVisible(), results(picker)]).toEqual([true, []]);
    await system.clock.advance(30);
    expect([portal.isVisible(), results(picker)]).toEqual([false, [[keepKey, false]]]);

    await show(picker, keepKey);
    drag.moveTo({ x: 170, y: 150 });
    await system.clock.advance(16);
    hide(keepKey, { deferDuringParentMove: false });
    expect(portal.isVisible()).toBe(false);
  });

  it('that is shown again meanwhile, stays', async () => {
    const portal = await show(picker, keepKey);
    picker.grab().moveTo({ x: 150, y: 150 });
    await system.clock.advance(16);
    hide(keepKey);
    await show(picker, keepKey);
    await system.clock.advance(1000);
    expect([portal.isVisible(), results(picker)]).toEqual([true, []]);
  });
});
