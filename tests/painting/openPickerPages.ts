/*
 * Loads the scripts of the picker page once for each page, so that a test can act on several pages
 * in one process. startPickerPages sets up the desktop, the shared store and the stubbed globals;
 * open then adds a window, an api and fresh modules for one page. Requests and messages of a page
 * leave through its api, and what it is told comes in through page.send. Page code has to run
 * inside use, because the global api is looked up in the async context.
 */
import { AsyncLocalStorage, AsyncResource } from 'node:async_hooks';
import { vi } from 'vitest';
import { createApi, type PageApi } from '../../src/bridge/api';
import { colorPickWindowIdQueryKey } from '../../src/common/picker/windowIdQueryKey';
import type { ColorPickApplication } from '../../src/common/protocol/colorPickConfig';
import { installDesktop } from '../../src/desktop/current';
import { createRecordingDesktop } from '../../src/desktop/recording/createRecordingDesktop';
import {
  getColorsOfApplication,
  setupSharedColorStore,
} from '../../src/main/shell/sharedColorStore';
import { setupIpcSignals } from '../../src/main/shell/signalStore';
import type { FullColorInfo } from '../../src/pages/picker/color/fullColorInfo';

type Listener = (...args: unknown[]) => void;

/** The scripts of the page in use: each page has modules of its own, but there is one global `api`. */
const inUse = new AsyncLocalStorage<PageApi>();

/**
 * The scripts of several picker pages in one process, on the real shared values of the main process
 * and one virtual clock, for all of what they do beside drawing.
 */
export function startPickerPages() {
  const system = createRecordingDesktop();
  const { clock } = system;
  installDesktop(system);
  setupIpcSignals();
  setupSharedColorStore();

  // The clock runs an action in the context of whoever advances it. Binding keeps the context of
  // the page that set the timer, so api is still its own there.
  const later = (action: () => void, ms = 0) => clock.setTimeout(AsyncResource.bind(action), ms);
  // A getter gives each reader the api of its own page, and undefined outside of any. It is
  // configurable so that the next test can define it again.
  Object.defineProperty(globalThis, 'api', { configurable: true, get: () => inUse.getStore() });
  vi.stubGlobal('document', { visibilityState: 'visible' });
  // No timer is punctual.
  vi.stubGlobal('setTimeout', (action: () => void, ms = 0) => later(action, ms + 1));
  // The stubbed setTimeout returns what the clock gave, so the clock can cancel it directly.
  vi.stubGlobal('clearTimeout', clock.clearTimeout);
  vi.stubGlobal('requestAnimationFrame', (draw: () => void) => later(draw, 16));
  // Both read the same virtual time, so their numbers can be compared with each other here.
  vi.spyOn(Date, 'now').mockImplementation(clock.now);
  vi.spyOn(performance, 'now').mockImplementation(clock.now);

  return {
    clock,

    /** `tell` hears what the page tells the device service. */
    async open(
      windowId: number,
      application: ColorPickApplication,
      tell: (type: string, data: { originalForeBackValue: FullColorInfo }) => void,
    ) {
      const window = system.windows.create({ width: 300, height: 400 });
      const { page } = window;
      const listeners = new Map<string, Set<Listener>>();
      page.send = (channel, ...args) => {
        for (const listener of listeners.get(channel) ?? []) {
          // Each listener gets its own copy, so pages cannot share objects by accident. The api is
          // declared further down, but listeners are added only through it, so it exists by now.
          inUse.run(api, () => listener(...structuredClone(args)));
        }
      };
      const context = { deviceId: 'controller', windowId, windowMode: 'temporary' };
      // The colours are read at each call, so a page that opens or is served late gets the current
      // ones of that application.
      const configure = (served: ColorPickApplication) => ({
        context,
        config: { color: '#ff0000', mode: 'hsv', application: served, windowMode: 'temporary' },
        revision: 1,
        fullColorInfo: getColorsOfApplication(served),
      });
      const api = createApi({
        platform: 'win32',
        systemVersion: '10',
        windowsAreCut: false,
        async request(channel, args) {
          if (channel === 'ColorPickWindowGetConfig') return configure(application);
          // Only signals and shared colours go on to the handlers behind the window; other
          // requests are answered with undefined.
          const isShared = channel.startsWith('IpcSignal') || channel.includes('SharedColor');
          return isShared ? page.request(channel, ...args) : undefined;
        },
        send(channel, [text]) {
          // Only messages for the device service are passed on, unpacked from their JSON text.
          if (channel !== 'WebSocketSend') return;
          const { params } = JSON.parse(text as string);
          tell(params.type, params.data);
        },
        sendSync: () => undefined,
        on(channel, listener) {
          const ofChannel = listeners.get(channel) ?? new Set();
          listeners.set(channel, ofChannel.add(listener));
          return () => ofChannel.delete(listener);
        },
        log: () => {},
      });

      // There is one location for all pages, naming the last one opened, so pages have to be
      // opened one after another.
      vi.stubGlobal('location', { search: `?${colorPickWindowIdQueryKey}=${windowId}` });
      // Without this the second page would get the modules of the first, along with their state.
      vi.resetModules();
      const scripts = await inUse.run(api, async () => ({
        ...(await import('../../src/pages/picker/state/colors/colorState')),
        ...(await import('../../src/pages/picker/state/colors/echoGuard')),
        ...(await import('../../src/pages/picker/state/messages/messageBus')),
        ...(await import('../../src/pages/picker/sync/colors/colorSelectedSender')),
        ...(await import('../../src/pages/picker/sync/colors/controlledColor')),
        ...(await import('../../src/pages/picker/sync/colors/editableTarget')),
        ...(await import('../../src/pages/picker/sync/colors/postColorSelected')),
        ...(await import('../../src/pages/picker/sync/colors/selectColorTarget')),
        ...(await import('../../src/pages/picker/sync/colors/syncLegacyColorSnapshot')),
        ...(await import('../../src/pages/picker/sync/controller/applyComponentMorvaneOperation')),
        ...(await import(
          '../../src/pages/picker/sync/routing/createColorPickerMorvaneTargetRouter'
        )),
        ...(await import('../../src/pages/picker/sync/startSynchronisation')),
      }));
      const stop = inUse.run(api, scripts.startSynchronisation);
      scripts.subscribeColorPickerMessages(message => scripts.syncLegacyColorSnapshot(message));
      // Lets timers and frames of the start run before the page is handed out. Pages that are
      // already open move on by the same 100 ms.
      await clock.advance(100);
      return {
        scripts,
        /** Runs what the user does on this page. */
        use: <T>(act: () => T): T => inUse.run(api, act),
        // Stopping comes first, while the window is still there, and needs the api of this page.
        close(): void {
          inUse.run(api, stop);
          window.destroy();
        },
        /** A page that has waited for its picker learns only then which application it serves. */
        serve: (served: ColorPickApplication) =>
          page.send('ColorPickConfigChanged', configure(served)),
        // Reaches this page alone, so a test that wants both to hear of it has to call each.
        report: (colorInfo: FullColorInfo) => page.send('ColorPickColorUpdated', { colorInfo }),
      };
    },
  };
}

export type PickerPage = Awaited<ReturnType<ReturnType<typeof startPickerPages>['open']>>;
