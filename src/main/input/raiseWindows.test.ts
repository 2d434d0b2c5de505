import { expect, it } from 'vitest';
import { getColorPickDialogPortalWindowKey } from '../../common/portalKeys';
import { installDesktop } from '../../desktop/current';
import { createRecordingDesktop } from '../../desktop/recording/createRecordingDesktop';
import { addTestPicker, openTestPortal } from './pickerFixture';
import {
  clearColorPickWindowRaiseFrontMemory,
  raiseColorPickWindowOnInsidePress,
  raiseVisibleWindowsAboveColorPicker,
  scheduleRaiseColorPickWindowOnInsidePress,
} from './raiseWindows';

const bounds = { x: 100, y: 100, width: 200, height: 300 };

it('brings the last pressed picker to the top, and its dialog above it', async () => {
  const system = createRecordingDesktop({ os: 'win32' });
  installDesktop(system);
  const addPicker = () => {
    const { window } = addTestPicker(system, bounds);
    window.setAlwaysOnTop(true, 'screen-saver');
    return window;
  };
  const [a, b, c] = [addPicker(), addPicker(), addPicker()];
  const dialog = await openTestPortal(system, a, getColorPickDialogPortalWindowKey(a.id), bounds);
  const order = () => system.windows.fromTop();

  scheduleRaiseColorPickWindowOnInsidePress(b);
  scheduleRaiseColorPickWindowOnInsidePress(a);
  await system.clock.advance(32);
  expect(order()).toEqual([a, c, b, dialog]);
  raiseVisibleWindowsAboveColorPicker(a.id);
  expect(order()).toEqual([dialog, a, c, b]);

  raiseColorPickWindowOnInsidePress(a);
  expect(order()).toEqual([dialog, a, c, b]);
  clearColorPickWindowRaiseFrontMemory();
  raiseColorPickWindowOnInsidePress(a);
  expect(order()).toEqual([a, dialog, c, b]);
});
