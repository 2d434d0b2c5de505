/*
 * Checks what becomes of the tabs being edited when the device service answers, answers without
 * tabs or fails. The window's configuration comes from the test transport and the service from a
 * stub of sendRequest, while the layout store is the real one and is read back for the result.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { testTransport } from '../../../../bridge/testTransport';
import { colorPickerHomeMockBridge } from '../../state/layout/pickerHomeStore';
import { restoreDefaultTabs } from './restoreDefaultTabs';

const context = { deviceId: 'knob', windowId: 4 };
/**
 * One string per tab, with its component types joined by commas.
 */
const shownComponents = () =>
  colorPickerHomeMockBridge
    .getSnapshot()
    .tabs.map(({ componentInstances }) =>
      componentInstances.map(({ componentType }) => componentType).join(),
    );

beforeEach(() => {
  testTransport.answer('ColorPickWindowGetConfig', () => ({ context }) as never);
  // The defaults replace tabs that are being edited, so each test needs edit mode. The returned
  // function leaves it again after the test.
  colorPickerHomeMockBridge.changeLayoutMode('edit');
  return () => colorPickerHomeMockBridge.cancelLayoutEdit();
});

test('the device service proposes the tabs', async () => {
  const tabs = [{ height: -1, components: ['history', 'color-slot'] }];
  const sendRequest = vi.fn(async () => ({ type: '', data: { tabs } }));
  await restoreDefaultTabs({ sendRequest: sendRequest as never });
  expect(sendRequest).toHaveBeenCalledWith(
    'window/electron-request',
    expect.objectContaining({ ...context, data: {} }),
  );
  expect(shownComponents()[0]).toBe('history,color-slot');
});

test.each([
  ['an answer without tabs', async () => ({ type: '', data: {} })],
  ['no answer', () => Promise.reject(new Error('Timeout'))],
])('%s changes nothing', async (_what, sendRequest) => {
  // Neither case rejects, since restoreDefaultTabs catches the failure; only a comparison with the
  // earlier tabs can show that none were applied.
  const before = shownComponents();
  await restoreDefaultTabs({ sendRequest: sendRequest as never });
  expect(shownComponents()).toEqual(before);
});
