import { expect, it } from 'vitest';
import {
  getColorPickDialogPortalWindowKey,
  getColorPickerOriginalImagePortalWindowKey,
} from '../../common/portalKeys';
import { installDesktop } from '../../desktop/current';
import { createRecordingDesktop } from '../../desktop/recording/createRecordingDesktop';
import { addTestPicker, openTestPortal } from '../input/pickerFixture';
import {
  raiseColorPickOriginalImageUnderCursor,
  raiseColorPickWindowOnInsidePress,
  scheduleRaiseColorPickWindowOnInsidePress,
} from './raiseWindows';

const bounds = { x: 100, y: 100, width: 200, height: 300 };

it('brings what was pressed last to the top, with the dialog of a picker above it', async () => {
  const system = createRecordingDesktop({ os: 'win32' });
  installDesktop(system);
  const addPicker = () => {
    const { window } = addTestPicker(system, bounds);
    window.setAlwaysOnTop(true, 'screen-saver');
    return window;
  };
  const [a, b, c] = [addPicker(), addPicker(), addPicker()];
  const dialog = await openTestPortal(system, a, getColorPickDialogPortalWindowKey(a.id), bounds);
  const pictureKey = getColorPickerOriginalImagePortalWindowKey(b.id);
  const picture = await openTestPortal(system, b, pictureKey, bounds);
  picture.setAlwaysOnTop(true, 'screen-saver');
  const order = () => system.windows.fromTop();

  scheduleRaiseColorPickWindowOnInsidePress(b);
  scheduleRaiseColorPickWindowOnInsidePress(a);
  await system.clock.advance(32);
  expect(order()).toEqual([dialog, a, picture, c, b]);

  c.moveToTop();
  raiseColorPickWindowOnInsidePress(a);
  expect(order()).toEqual([c, dialog, a, picture, b]);
  raiseColorPickOriginalImageUnderCursor({ x: 150, y: 150 }, [a.id, b.id]);
  expect(order()).toEqual([picture, c, dialog, a, b]);
  raiseColorPickWindowOnInsidePress(a);
  expect(order()).toEqual([dialog, a, picture, c, b]);
});
