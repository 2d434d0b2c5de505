/*
 * Runs a recording desktop behind the Electron wrappers and returns a desktop whose windows and
 * messages come from those wrappers. Each request, one-way or sync handler is registered twice:
 * with the wrapper, and on the recording desktop as a forwarder. A message that a recorded page
 * sends therefore goes through `sendFromPage` instead of straight to the handler.
 */
import type { Desktop } from '../desktop';
import { createElectronWindows } from '../electron/electronWindows';
import { createPageMessages } from '../electron/pageMessages';
import type { RecordingDesktop } from './createRecordingDesktop';
import { playElectron, sendFromPage } from './electronStandIn';

/**
 * The recording desktop as the main process sees it through Electron's windows and messages. The test keeps
 * the recording desktop in its hands, and mocks the package as `electronStandIn` says.
 */
export function onElectron(system: RecordingDesktop): Desktop {
  playElectron(system);
  // Anything the wrappers log throws, whatever its level, and keeps the original error as its
  // cause.
  const log = (_level: string, text: string, error?: unknown) => {
    throw new Error(text, { cause: error });
  };
  const windows = createElectronWindows({
    isMac: system.os === 'darwin',
    preload: '',
    isCoveredAtCursor: () => false,
    // The foreground window has to be read before `change` runs, since the change may move the
    // focus. If no window had it before, the one that has it now gives it up.
    keepOthersInFront(window, change) {
      const foreground = system.windows.focused();
      change();
      if (foreground?.id === window.id) return;
      if (foreground) foreground.comeToFront();
      else system.windows.focused()?.loseFocus();
    },
    log,
  });
  const { onRequest, onOneWay, onSync, onLog } = createPageMessages({
    findPage: windows.findPage,
    log,
  });
  // `windows` and `messages` come after the spread, so they replace those of the recording
  // desktop.
  return {
    ...system,
    windows,
    messages: {
      onRequest(channel, handler) {
        onRequest(channel, handler);
        system.messages.onRequest(channel, (page, ...args) =>
          sendFromPage.request(page, channel, args),
        );
      },
      onOneWay(channel, handler) {
        onOneWay(channel, handler);
        system.messages.onOneWay(channel, (page, ...args) =>
          sendFromPage.oneWay(page, channel, args),
        );
      },
      onSync(channel, handler) {
        onSync(channel, handler);
        system.messages.onSync(channel, (page, ...args) => sendFromPage.sync(page, channel, args));
      },
      onLog,
    },
  };
}
