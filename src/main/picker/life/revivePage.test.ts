import { afterEach, beforeEach, expect, it } from 'vitest';
import type { ColorPickConfigPayload } from '../../../common/picker/windowRecords';
import {
  CMYK_HIDDEN_COLOR_PANEL,
  FULL_HIDDEN_COLOR_PANEL,
  HSV_RING_COLOR_WHEEL,
  VHSV_BAR_COLOR_WHEEL,
} from '../../../common/protocol/deviceServiceTexts';
import { makeNotification } from '../../../common/protocol/envelope';
import { dispatchRendererRawMessage } from '../../service/routePageFrame';
import { startPickers, type TestPicker } from '../testPickers';
import { createManagedColorPickWindow } from './createWindow';
import { showManagedColorPickWindow } from './showWindow';

const { system, device, open, end } = startPickers();
const { deviceId } = device;
let picker: TestPicker;

beforeEach(async () => {
  picker = await open('temporary');
});
afterEach(end);

/** The page tells the device service what the user has changed on it. */
function tellChange({ windowId }: TestPicker, type: string, data: unknown): void {
  const params = { deviceId, windowId, type, data };
  const notice = makeNotification('window/electron-notification', params);
  dispatchRendererRawMessage(JSON.stringify(notice), () => {});
}

it('loads a crashed page again, with what the user has changed on it, and the show that waits goes on', async () => {
  const { page, window, windowId } = picker;
  await picker.show();
  const bounds = window.getBounds();
  const tabs = [{ height: 300, components: ['hsv-slider'] }];
  tellChange(picker, 'color-pick/layout-edit-save', { tabs });

  page.events.length = 0;
  page.lose();
  const [payload] = await page.next<[ColorPickConfigPayload]>('ColorPickConfigChanged');
  expect(page.received('ColorPickWindowDidShow')).toHaveLength(1);
  expect(payload).toMatchObject({ tabConfig: tabs });
  expect(window.isVisible()).toBe(true);
  expect(window.getBounds()).toEqual(bounds);

  const shown = showManagedColorPickWindow(deviceId, windowId, {
    data: { windowMode: 'temporary' },
  });
  await page.next('ColorPickConfigChanged');
  page.lose();
  const [next] = await page.next<[ColorPickConfigPayload]>('ColorPickConfigChanged');
  page.sendOneWay('ColorPickConfigApplied', next.revision);
  expect(await shown).toEqual({ shown: true });
});

it('loads a crashed page again with the wheel and hidden colour panel that the user has chosen in it', async () => {
  const tab = { height: -1, components: ['hsv-slider', HSV_RING_COLOR_WHEEL] };
  const planes = { height: -1, components: [HSV_RING_COLOR_WHEEL, CMYK_HIDDEN_COLOR_PANEL] };
  await picker.show({ config: { tempModeConfig: { tabs: [tab, planes] } } });
  for (const componentType of [VHSV_BAR_COLOR_WHEEL, FULL_HIDDEN_COLOR_PANEL]) {
    tellChange(picker, 'color-pick/mode-change', { mode: { tabIndex: 1, componentType } });
  }
  picker.page.lose();
  const [payload] = await picker.page.next<[ColorPickConfigPayload]>('ColorPickConfigChanged');
  const chosen = [VHSV_BAR_COLOR_WHEEL, FULL_HIDDEN_COLOR_PANEL];
  expect(payload.tabConfig).toEqual([tab, { ...planes, components: chosen }]);
});

it('loads a page again however often the desktop itself ends it', async () => {
  const { page, window } = picker;
  for (let time = 0; time < 20; time += 1) {
    page.lose('another scale', true);
    await system.clock.advance(300);
  }
  expect(window.isClosing()).toBe(false);
  expect(page.isLoading()).toBe(false);
});

it('closes the window of a page that keeps crashing, and tells who waits for it', async () => {
  const { page, window, windowId } = picker;
  const data = { windowMode: 'temporary' as const };
  const shown = showManagedColorPickWindow(deviceId, windowId, { data });
  const failure = expect(shown).rejects.toThrow('keeps crashing');
  while (!window.isClosing()) {
    page.lose();
    await system.clock.advance(300);
  }
  await failure;
  expect(createManagedColorPickWindow(deviceId, data)).toMatchObject({ created: true });
});
