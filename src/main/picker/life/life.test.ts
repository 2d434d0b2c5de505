import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import type { ColorPickConfigPayload } from '../../../common/picker/windowRecords';
import { SWATCH_CARDS_SIGNAL_KEY } from '../../../common/protocol/swatchCardConfig';
import type { RecordedWindow } from '../../../desktop/recording/recordedWindow';
import { createCompleteColorInfo } from '../../../pages/picker/color/createCompleteColorInfo';
import { colorPickWindows } from '../../registry/pickers';
import { pushSharedColorTask } from '../../shell/sharedColorStore';
import { getSignal, setSignalValue } from '../../shell/sharedValues';
import { forwardManagedColorPickUpdate } from '../page/colorUpdates';
import { connectDevice, startPickers, type TestPicker } from '../testPickers';
import { createManagedColorPickWindow } from './createWindow';
import { destroyManagedColorPickWindow, hideManagedColorPickWindow } from './hideWindow';
import type { ShowRequestData } from './showData';
import { showManagedColorPickWindow } from './showWindow';

const { system, device, open, end } = startPickers();
let picker: TestPicker;

beforeEach(async () => {
  system.displays.setCursor({ x: 400, y: 700 });
  picker = await open('temporary');
});
afterEach(async () => {
  await end();
  expect(colorPickWindows.size).toBe(0);
});

/** A show whose page has got its configuration and not answered yet. */
async function beginShow(data: ShowRequestData = { windowMode: 'temporary' }) {
  const { page, windowId } = picker;
  const state = { returned: false };
  const shown = showManagedColorPickWindow(device.deviceId, windowId, { data }).then(result => {
    state.returned = true;
    return result;
  });
  const [payload] = await page.next<[ColorPickConfigPayload]>('ColorPickConfigChanged');
  return {
    shown,
    state,
    payload,
    acknowledge: () => page.sendOneWay('ColorPickConfigApplied', payload.revision),
  };
}

describe('a show', () => {
  it('tells the page its tab rail for the first place and appears where the cursor is by then', async () => {
    const { shown, payload, acknowledge } = await beginShow();
    expect(payload).toMatchObject({
      revision: 1,
      context: { deviceId: 'knob', windowId: picker.windowId, windowMode: 'temporary' },
      tabPlacement: { side: 'right', verticalAlign: 'bottom', cursorOffsetY: 362 },
      config: { width: 220, height: 312, isResident: false },
    });
    system.displays.setCursor({ x: 1900, y: 100 });
    await system.clock.advance(1000);
    const { window } = picker;
    expect(window.isVisible()).toBe(false);

    const show = vi.spyOn(window, 'showInactive').mockImplementationOnce(() => {
      expect(window.getBounds()).toEqual({ x: 1700, y: 0, width: 220, height: 312 });
      window.showInactive();
    });
    acknowledge();
    expect(await shown).toEqual({ shown: true });
    expect(show).toHaveBeenCalled();
    expect(window.isVisible()).toBe(true);
    expect(window.isFocused()).toBe(false);
  });

  it('reaches a page that still loads as one configuration, with all that it was to be told', async () => {
    const { windowId } = createManagedColorPickWindow(device.deviceId, { windowMode: 'resident' });
    const { page } = system.windows.byId(windowId) as RecordedWindow;
    const tabs = [{ height: -1, components: ['hsv-slider'] }];
    const showAgain = (data: ShowRequestData) =>
      void showManagedColorPickWindow(device.deviceId, windowId, { data });
    showAgain({ windowMode: 'resident' });
    showAgain({ windowMode: 'resident', config: { residentModeConfig: { tabs } } });
    showAgain({ windowMode: 'resident' });
    await system.clock.advance(1000);
    expect(page.received('ColorPickConfigChanged')).toMatchObject([
      [{ revision: 3, tabConfig: tabs }],
    ]);
  });

  it('shares its swatch cards with all pickers at once, and leaves them alone without any', async () => {
    const shared = () => getSignal(SWATCH_CARDS_SIGNAL_KEY)?.value;
    const swatchCardConfigs = [{ id: 1, title: 'Skin', colors: [] }];
    void beginShow({ windowMode: 'temporary', swatchCardConfigs });
    expect(shared()).toEqual(swatchCardConfigs);
    setSignalValue(SWATCH_CARDS_SIGNAL_KEY, 'what the user makes of them');
    void beginShow();
    expect(shared()).toBe('what the user makes of them');
    void beginShow({ windowMode: 'temporary', swatchCardConfigs: null });
    expect(shared()).toEqual([]);
  });

  it('goes on when the page does not answer within five seconds', async () => {
    const { state } = await beginShow();
    await system.clock.advance(4900);
    expect(state.returned).toBe(false);
    await system.clock.advance(100);
    expect(state.returned).toBe(true);
    expect(picker.window.isVisible()).toBe(true);
  });

  const location = { monitorCount: 1, index: 0, isPrimary: true, extraFlag: 0 };
  const pinned = {
    isResident: true,
    locations: { 1: { ...location, relativeLoc: { x: 30, y: 500 } } },
  };
  it.each([
    ['beside the cursor it was shown for', {}, { x: 450, y: 92 }],
    ['at its pinned place', pinned, { x: 30, y: 500 }],
  ])('puts the window of a slow page %s, once it has its size', async (_where, mode, place) => {
    const { page, window } = picker;
    const layOut = (contentWidth: number, contentHeight: number) => {
      const metrics = { contentWidth, contentHeight, layoutMode: 'work' };
      return page.request('ColorPickWindowSetLayoutMetrics', metrics, { applyBounds: true });
    };
    system.displays.setCursor({ x: 400, y: 600 });
    const { shown, acknowledge } = await beginShow({
      windowMode: 'temporary',
      config: { tempModeConfig: mode },
    });
    // For the tabs of a page that knows nothing yet.
    await layOut(312, 1000);
    await system.clock.advance(5000);
    await shown;
    await system.clock.advance(100);
    expect(window.getBounds().height).toBe(1000);

    system.displays.setCursor({ x: 500, y: 300 });
    await layOut(280, 458);
    page.events.length = 0;
    acknowledge();
    await system.clock.advance(1000);
    expect(page.received('ColorPickWindowDidShow')).toHaveLength(1);
    expect(window.getBounds()).toEqual({ ...place, width: 280, height: 458 });
  });

  it('finds the window at its pinned place at the edge, for which it was too wide before', async () => {
    const { entry, page, window } = picker;
    const layOut = (contentWidth: number, contentHeight: number) => {
      const metrics = { contentWidth, contentHeight, layoutMode: 'work' };
      return page.request('ColorPickWindowSetLayoutMetrics', metrics, { applyBounds: true });
    };
    await layOut(312, 554);
    const place = { x: 1640, y: 700 };
    const locations = { 1: { ...location, relativeLoc: place } };
    const { shown, acknowledge } = await beginShow({
      windowMode: 'temporary',
      config: { tempModeConfig: { isResident: true, locations } },
    });
    await layOut(280, 313);
    acknowledge();
    await shown;
    expect(window.getBounds()).toEqual({ ...place, width: 280, height: 313 });
    expect(entry.config.locations).toEqual(locations);
  });

  it('ends its wait when a newer show begins, and the newer one goes on waiting', async () => {
    const first = await beginShow();
    const second = await beginShow();
    expect(await first.shown).toEqual({ shown: true });
    expect(picker.window.isVisible()).toBe(true);
    // An answer to the first revision is none to the second.
    first.acknowledge();
    await system.clock.advance(100);
    expect(second.state.returned).toBe(false);
    second.acknowledge();
    await second.shown;
  });

  it.each([
    ['hide', hideManagedColorPickWindow],
    ['destroy', destroyManagedColorPickWindow],
  ])('does not appear after a %s that came meanwhile', async (_name, remove) => {
    const { shown } = await beginShow();
    remove(device.deviceId, picker.windowId);
    expect(await shown).toEqual({ shown: true });
    expect(picker.window.isVisible()).toBe(false);
  });

  it('binds the window to its device, and never to a second mode', async () => {
    await picker.show();
    const other = connectDevice('dial');
    const mismatch = showManagedColorPickWindow('dial', picker.windowId, {
      data: { windowMode: 'resident' },
    });
    await expect(mismatch).rejects.toThrow('color-pick windowMode mismatch: windowId=');
    expect(picker.entry).toMatchObject({ deviceId: 'dial', windowMode: 'temporary' });
    await expect(showManagedColorPickWindow('dial', 99_999, {})).rejects.toThrow('99999');
    other.disconnect();
  });

  it('pins a window that followed the cursor where its last layout has put it', async () => {
    await picker.show();
    const { page, window } = picker;
    const metrics = { contentWidth: 220, contentHeight: 500, layoutMode: 'work' };
    const options = { applyBounds: true };
    const place = await page.request('ColorPickWindowSetLayoutMetrics', metrics, options);
    await picker.show({ config: { tempModeConfig: { isResident: true } } });
    expect(window.getBounds()).toEqual(place);
  });

  it('leaves a window alone that the user pins before the page has answered', async () => {
    await picker.show();
    system.displays.setCursor({ x: 1000, y: 900 });
    const { shown, acknowledge } = await beginShow();
    const place = picker.window.getBounds();
    expect(place.x).toBe(1050);
    await picker.page.request('ColorPickWindowUpdateConfig', { isResident: true });
    acknowledge();
    await shown;
    expect(picker.window.getBounds()).toEqual(place);
  });

  it('keeps a temporary window pinned unless it says otherwise', async () => {
    await picker.show();
    await picker.page.request('ColorPickWindowUpdateConfig', { isResident: true });
    const place = picker.window.getBounds();
    system.displays.setCursor({ x: 1000, y: 900 });

    expect((await picker.show()).config.isResident).toBe(true);
    expect(picker.window.getBounds()).toEqual(place);
    const unpinned = await picker.show({ config: { tempModeConfig: { isResident: false } } });
    expect(unpinned.config.isResident).toBe(false);
    expect(picker.window.getBounds().x).toBe(1050);
  });
});

describe('a window', () => {
  it('is reused by its device for the same application and mode', () => {
    const wanted = { application: 'udm', windowMode: 'resident' } as const;
    const first = createManagedColorPickWindow('knob', wanted);
    const again = { ...wanted, application: 'UDM' } as const;
    expect(first.created).toBe(true);
    expect(createManagedColorPickWindow('knob', again)).toEqual({ ...first, created: false });
    expect(createManagedColorPickWindow('dial', again).created).toBe(true);
    expect(createManagedColorPickWindow('knob', { application: 'UDM' }).created).toBe(true);
  });

  it('that is closing counts as gone already', async () => {
    const wanted = { application: 'UDM', windowMode: 'resident' } as const;
    const first = createManagedColorPickWindow('knob', wanted);
    destroyManagedColorPickWindow('knob', first.windowId);
    const second = createManagedColorPickWindow('knob', wanted);
    expect(second.created).toBe(true);

    // A page can close its window as well.
    system.windows.byId(second.windowId)?.close();
    const { windowId } = second;
    await expect(showManagedColorPickWindow('knob', windowId, {})).rejects.toThrow('not found');
    expect(createManagedColorPickWindow('knob', wanted).created).toBe(true);
  });

  it('that another controller takes over tells the first one that the pointer has left', async () => {
    await picker.show();
    const { page, window } = picker;
    page.sendOneWay('ColorPickWindowReportSolidClientRects', [
      { x: 0, y: 0, width: 220, height: 312 },
    ]);
    page.sendOneWay('ColorPickWindowSetIgnoreMouseEvents', false);
    await page.request('ColorPickWindowUpdateConfig', { isResident: true });
    const { x, y } = window.getBounds();
    system.displays.setCursor({ x: x + 5, y: y + 5 });
    await system.clock.advance(250);

    const other = connectDevice('dial');
    const shown = showManagedColorPickWindow('dial', window.id, {});
    page.sendOneWay('ColorPickConfigApplied', 99);
    await shown;
    expect(device.notices.map(notice => notice.type)).toEqual([
      'color-pick/mouse-in',
      'color-pick/mouse-out',
    ]);
    expect(other.notices.map(notice => notice.type)).toEqual(['color-pick/mouse-in']);
    other.disconnect();
  });

  it('tells its page and its device before it goes, whoever closes it', async () => {
    await picker.show();
    const { window, page } = picker;
    page.sendOneWay('ColorPickWindowReportSolidClientRects', [
      { x: 0, y: 0, width: 220, height: 312 },
    ]);
    page.sendOneWay('ColorPickWindowSetIgnoreMouseEvents', false);
    const { x, y } = window.getBounds();
    system.displays.setCursor({ x: x + 5, y: y + 5 });
    await system.clock.advance(250);
    const guide = page.openWindow(
      `portal-window-keep-portal-window-color-pick-guide-${window.id}`,
      {
        page: 'portal',
      },
    );
    await system.clock.advance(20);
    guide?.showInactive();

    window.close();
    await system.clock.advance(20);
    expect(page.received('ColorPickWindowWillHide')).toHaveLength(1);
    expect(device.notices.map(notice => notice.type)).toEqual([
      'color-pick/mouse-in',
      'color-pick/mouse-out',
    ]);
    expect(guide?.isDestroyed() || !guide?.isVisible()).toBe(true);
    expect(colorPickWindows.has(window.id)).toBe(false);
  });
});

describe('colours of the host application', () => {
  const color = (r: number) => {
    const info = createCompleteColorInfo({ type: 'RGB', value: { r, g: 0, b: 0 } });
    return {
      colorInfo: {
        foreColor: info,
        backColor: info,
        transparentColor: info,
        currentTarget: 'FORE' as const,
      },
    };
  };
  const send = (r: number, deviceId = 'knob') =>
    forwardManagedColorPickUpdate(deviceId, picker.windowId, color(r));
  const received = () =>
    picker.page
      .received<[ReturnType<typeof color>]>('ColorPickColorUpdated')
      .map(([{ colorInfo }]) => colorInfo.foreColor.rgbValue.r);

  it('are told to the page of a new picker as they are once it has loaded', async () => {
    send(9);
    const { windowId } = createManagedColorPickWindow(device.deviceId, { application: 'CSP' });
    const { page } = system.windows.byId(windowId) as RecordedWindow;
    const { colorInfo: fullColorInfo } = color(9);
    expect(await page.request('ColorPickWindowGetConfig')).toMatchObject({ fullColorInfo });
    // Pickers show the colours more exactly than they are reported.
    const share = (application: string, shown: string) =>
      pushSharedColorTask({ type: 'local-color-update', application, fullColorInfo: shown });
    share('CSP', 'blue');
    share('SAI2', 'red');
    send(9);
    await page.next('ColorPickConfigChanged');
    expect(page.received('ColorPickConfigChanged')).toMatchObject([[{ fullColorInfo: 'blue' }]]);
  });

  it('wait for a page that listens and has applied its configuration; the newest one counts', async () => {
    send(1);
    expect(received()).toEqual([]);
    picker.page.sendOneWay('ColorPickColorUpdateReady');
    expect(received()).toEqual([1]);

    const { shown, acknowledge } = await beginShow();
    send(2);
    send(3);
    send(4, 'dial');
    expect(received()).toEqual([1]);
    acknowledge();
    expect(received()).toEqual([1, 3]);
    await shown;
  });

  it('are not lost while the page reloads', async () => {
    const { page } = picker;
    page.sendOneWay('ColorPickColorUpdateReady');
    page.reload();
    await system.clock.advance(10);
    send(5);
    await system.clock.advance(50);
    expect(received()).toEqual([]);
    page.sendOneWay('ColorPickColorUpdateReady');
    expect(received()).toEqual([5]);
  });
});
