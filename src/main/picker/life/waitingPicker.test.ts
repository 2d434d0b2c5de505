import { afterEach, expect, it } from 'vitest';
import type { ColorPickConfigPayload } from '../../../common/picker/windowRecords';
import { connectDevice, startPickers } from '../testPickers';
import { createManagedColorPickWindow } from './createWindow';
import { destroyManagedColorPickWindow } from './hideWindow';
import { showManagedColorPickWindow } from './showWindow';
import { noteUse, prepareNextPicker } from './waitingPicker';

const { system, open, end } = startPickers();
afterEach(end);

const tabs = [{ height: -1, components: ['hsv-slider'] }];

/** A picker is shown with tabs of its own; then the user has time. */
async function showFirst() {
  const first = await open('temporary');
  await first.show({ config: { tempModeConfig: { panelSize: 2, tabs } } });
  prepareNextPicker(first.windowId);
  await system.clock.advance(10_000);
  return first;
}

it('the next picker takes over a window that is laid out already', async () => {
  await showFirst();
  const [, waiting] = system.windows.all();
  const payloads = waiting?.page.received<[ColorPickConfigPayload]>('ColorPickConfigChanged');
  expect(payloads).toMatchObject([[{ tabConfig: tabs, config: { width: 300 } }]]);
  expect(waiting?.isVisible()).toBe(false);

  const next = await open('resident');
  expect(next.window).toBe(waiting);
  expect(next.entry).toMatchObject({ deviceId: 'knob', windowMode: 'resident' });
  const toldSince = next.page.received<[ColorPickConfigPayload]>('ColorPickConfigChanged').slice(1);
  expect(toldSince).toMatchObject([[{ context: { deviceId: 'knob' }, config: { width: 300 } }]]);
  await next.show({ config: { residentModeConfig: { tabs } } });
  expect(next.page.isLoading()).toBe(false);
  expect(system.windows.all()).toHaveLength(2);
});

it('a window that waits exists for nobody until it was created', async () => {
  await showFirst();
  const [, waiting] = system.windows.all();
  const windowId = waiting?.id ?? 0;
  await expect(showManagedColorPickWindow('knob', windowId, {})).rejects.toThrow('not found');
  destroyManagedColorPickWindow('knob', windowId);
  const { deviceId } = connectDevice('another knob');
  const created = [deviceId, 'knob'].map(id => createManagedColorPickWindow(id).windowId);
  expect(created).toEqual([windowId, expect.not.toBeOneOf([windowId])]);
});

it('no window is made while the user is at work in a picker', async () => {
  const first = await open('temporary');
  await first.show();
  prepareNextPicker(first.windowId);
  for (let second = 0; second < 10; second++) {
    await system.clock.advance(1000);
    noteUse();
  }
  expect(system.windows.all()).toHaveLength(1);
  await system.clock.advance(3000);
  expect(system.windows.all()).toHaveLength(2);
});

it('a picker without tabs of its own begins with those that every page brings', async () => {
  await showFirst();
  const next = await open('temporary');
  let loads = 0;
  next.page.on('loadingStarted', () => {
    loads += 1;
  });
  await next.show();
  await next.show();
  expect(loads).toBe(1);
});
