/*
 * Runs signals against testTransport, which plays the main process, and checks what each side ends
 * up with. The module keeps its signals and exchanges for as long as the page lives, so each test
 * takes a key of its own. Several tests depend on the order of a set, its answer and updates from
 * elsewhere, which emit delivers at once.
 */
import { effect } from '@preact/signals-react';
import { afterEach, expect, it, vi } from 'vitest';
import { testTransport } from '../../bridge/testTransport';
import { createIpcSignal } from './createIpcSignal';

afterEach(() => vi.restoreAllMocks());

const sent = (key: string) =>
  testTransport
    .sentOn('IpcSignalSet')
    .filter(([sentKey]) => sentKey === key)
    .map(([, value]) => value);
/** The stand-in for the main process answers within the turn. */
const answered = () => new Promise(resolve => setTimeout(resolve));

it('shares its value both ways, each change once', async () => {
  const color = createIpcSignal('store.color', { l: 1 });
  expect(createIpcSignal('store.color', { l: 2 })).toBe(color);
  await expect.poll(() => testTransport.signals.get('store.color')).toEqual({ l: 1 });

  const seen: unknown[] = [];
  effect(() => void seen.push(color.value));
  color.value = { l: 3 };
  // An equal value in a new object: the effect above runs again, but nothing is sent.
  color.value = { l: 3 };
  await answered();
  testTransport.emit('IpcSignalUpdated', { key: 'store.color', value: { l: 3 } });
  testTransport.emit('IpcSignalUpdated', { key: 'store.color', value: { l: 4 } });
  // The second 3 is the new object; the update with 3 changes nothing, and 4 is taken without
  // being sent back.
  expect(seen).toEqual([{ l: 1 }, { l: 3 }, { l: 3 }, { l: 4 }]);
  expect(sent('store.color')).toEqual([{ l: 1 }, { l: 3 }]);
});

it('gives way to the stored value, also to one that the page has changed meanwhile', async () => {
  testTransport.signals.set('store.target', 'BACK');
  const target = createIpcSignal('store.target', 'FORE');
  target.value = 'TRANSPARENT';
  await expect.poll(() => target.value).toBe('BACK');
  // The changed value went out as the question for the stored one; BACK came in return and is not
  // sent again.
  expect(sent('store.target')).toEqual(['TRANSPARENT']);
});

it('keeps a change that crosses an older one of another page', async () => {
  const size = createIpcSignal('store.size', 1);
  await expect.poll(() => testTransport.signals.get('store.size')).toBe(1);
  await answered();
  size.value = 3;
  // The set of 3 still waits for its answer, so this 2 counts as older and is passed over.
  testTransport.emit('IpcSignalUpdated', { key: 'store.size', value: 2 });
  await answered();
  expect(size.value).toBe(3);

  testTransport.emit('IpcSignalUpdated', { key: 'store.size', value: 4 });
  expect(size.value).toBe(4);
});

it('takes what the main process makes of two changes that have crossed one of another page', async () => {
  const size = createIpcSignal('store.width', 1);
  await answered();
  vi.spyOn(api.ipcSignal, 'set').mockResolvedValue('both');
  size.value = 2;
  testTransport.emit('IpcSignalUpdated', { key: 'store.width', value: 10 });
  // This set takes over the mark of the crossing from the one before it; the first answer is
  // ignored, and the second brings the value.
  size.value = 3;
  await expect.poll(() => size.value).toBe('both');
});

it('keeps the first edit after a reload, when an update comes before the subscription', async () => {
  testTransport.signals.set('store.mode', 'hsl');
  const mode = createIpcSignal('store.mode', 'hsv');
  testTransport.emit('IpcSignalUpdated', { key: 'store.mode', value: 'hsl' });
  // The value equals the update but goes out all the same, as the question; otherwise the edit
  // below would be taken for it.
  await expect.poll(() => sent('store.mode')).toEqual(['hsl']);

  mode.value = 'vhsv';
  expect(testTransport.signals.get('store.mode')).toBe('vhsv');
  expect(mode.value).toBe('vhsv');
});

it('knows when the content of its file has arrived', async () => {
  const history = createIpcSignal('file.history', {
    saveFileName: 'history',
    content: ['#fff'],
    isLoaded: undefined as boolean | undefined,
  });
  expect(history.value.isLoaded).toBeUndefined();
  await expect.poll(() => history.value.isLoaded).toBe(true);
});

it('can ask again for a file that could not be read', async () => {
  const preset = { saveFileName: '13', content: {}, isLoaded: false };
  const shared = createIpcSignal('file.preset', { ...preset, saveFileName: '12' });
  await expect.poll(() => shared.value.isLoaded).toBe(true);
  vi.spyOn(api.ipcSignal, 'set').mockRejectedValueOnce(new Error('unreadable'));
  shared.value = preset;
  await answered();
  expect(shared.value).toEqual(preset);
  // Needs a new object, since a signal ignores the one it already holds; the failed set has
  // cleared the last exchanged value, so an equal one is sent.
  shared.value = { ...preset };
  await expect.poll(() => shared.value).toEqual({ ...preset, isLoaded: true });
});

it('stays local when it may not subscribe, and tries again when it is asked for again', async () => {
  const errors = vi.spyOn(console, 'error').mockReturnValue();
  vi.spyOn(api.ipcSignal, 'subscribe').mockRejectedValueOnce(new Error('no handler'));
  const local = createIpcSignal('store.refused', 1);
  await expect
    .poll(() => errors.mock.calls)
    .toEqual([['Failed to subscribe to IPC signal: store.refused']]);
  // No effect forwards the changes of a signal that was refused.
  local.value = 2;
  expect(sent('store.refused')).toEqual([]);

  expect(createIpcSignal('store.refused', 3)).not.toBe(local);
  await expect.poll(() => sent('store.refused')).toEqual([3]);
});
