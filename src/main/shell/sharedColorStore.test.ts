import { expect, it } from 'vitest';
import { installDesktop } from '../../desktop/current';
import { createRecordingDesktop } from '../../desktop/recording/createRecordingDesktop';
import { setupSharedColorStore } from './sharedColorStore';
import { getSignal } from './sharedValues';

it('folds the tasks of one turn into one published colour', async () => {
  const system = createRecordingDesktop();
  installDesktop(system);
  setupSharedColorStore();
  const { page } = system.windows.create({ width: 100, height: 100 });
  const push = (task: unknown) => page.request('ColorPickSharedColorTaskPush', task);
  const published = async () => {
    await system.clock.advance(1);
    return getSignal('store.color-pick-shared-color')?.value;
  };
  const type = 'local-color-update';
  const color = (fullColorInfo: string) => ({
    type,
    application: 'PS',
    fullColorInfo,
  });

  expect(await push({ type: 1 })).toBe(false);
  expect(await push(undefined)).toBe(false);
  expect(await published()).toBeUndefined();

  await push(color('red'));
  await push(color('green'));
  expect(await push(color('blue'))).toBe(true);
  expect(await published()).toEqual({
    fullColorInfo: 'blue',
    revision: 1,
    application: 'PS',
    type,
  });

  await push(color('white'));
  await push({ type: 'focus', application: 'SAI2' });
  await push(color('black'));
  expect(await published()).toEqual({
    fullColorInfo: 'black',
    revision: 2,
    application: 'SAI2',
    type,
  });

  await push({ type: 'focus' });
  expect(await published()).toEqual({
    fullColorInfo: 'black',
    revision: 3,
    application: null,
    type,
  });
});
