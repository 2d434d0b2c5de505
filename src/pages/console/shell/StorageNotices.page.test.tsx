/*
 * Sends storage states through the test transport and reads the resulting toasts from the page,
 * with a fake clock to run out their time. The steps build on each other: unreadable, unsaved,
 * saved again, then a damaged file.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { testTransport } from '../../../bridge/testTransport';
import { render } from '../../testing/render';
import { Toaster2 } from '../ui/Toaster2';
import { StorageNotices } from './StorageNotices';

const tell = (key: string, value: unknown) =>
  testTransport.emit('IpcSignalUpdated', { key, value });
const fare = (isUnreadable: boolean, isUnsaved: boolean) =>
  tell('store.storage-state', { isUnreadable, isUnsaved });
const load = (key: string, content: unknown) => tell(key, { content, isLoaded: true });

const UNREADABLE = /cannot be read at the moment/;
const UNSAVED = /cannot be saved at the moment/;
const seen = () => [...document.querySelectorAll('[data-sonner-toast]')].map(e => e.textContent);
const seenLater = () => {
  // Ten seconds outlast the six of a passing notice, so what is still seen afterwards was meant to
  // stay.
  vi.advanceTimersByTime(10_000);
  return seen();
};

afterEach(() => void vi.useRealTimers());

it('says what is wrong with the files: shortly, or for as long as the window is empty', async () => {
  // Only these are faked; animation frames and promises go on for real.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] });
  render(
    <>
      <StorageNotices />
      <Toaster2 />
    </>,
  );
  // With both troubles at once, only the unreadable files are told of.
  fare(true, true);
  await expect.poll(seen).toEqual([expect.stringMatching(UNREADABLE)]);
  for (let turn = 0; turn < 3; turn += 1) {
    expect(seenLater()).toEqual([expect.stringMatching(UNREADABLE)]);
  }
  fare(false, true);
  await expect.poll(seen).toEqual([expect.stringMatching(UNSAVED)]);
  // Once config and scene list are there the window has content, so the lasting notice gets a time
  // limit and goes.
  load('file.user-config', {});
  load('file.scene-list', [{ sceneId: 0, presets: [] }]);
  await expect.poll(seenLater).toEqual([]);

  fare(false, false);
  await expect.poll(seen).toEqual(['Everything is saved again']);
  await expect.poll(seenLater).toEqual([]);

  tell('store.damaged-file', true);
  await expect.poll(seen).toEqual([expect.stringMatching(/damaged settings file was replaced/)]);
  // The flag is handed back as false, so the notice is not repeated.
  expect(testTransport.sentOn('IpcSignalSet').at(-1)).toEqual(['store.damaged-file', false]);
});
