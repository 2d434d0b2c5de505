/*
 * Checks the page API against the channel tables without a desktop: a recording transport takes
 * the place of the real one, and calls on the API end up as entries in a list. The tests compare
 * those entries with the declared names, kinds and arguments. For the other direction, the
 * recorder keeps the registered listeners and a test fires them by channel name. Each test makes
 * its own recorder, so no calls or listeners carry over.
 */
import { describe, expect, it, vi } from 'vitest';
import type { PageTransport } from '../common/pageTransport';
import { createApi, type PageApi } from './api';
import { IpcChannelMainToRenderer, IpcChannelRendererToMain } from './channels';

type Call = [kind: string, channel: string, ...args: unknown[]];

/** Notes what crosses the bridge and lets the test send events. */
function createRecorder() {
  const calls: Call[] = [];
  const listeners: { channel: string; listener: (...args: unknown[]) => void }[] = [];
  const transport: PageTransport = {
    platform: 'darwin',
    systemVersion: '14.5',
    windowsAreCut: false,
    // `void` drops the new length that push returns, so the promise resolves to undefined.
    request: async (channel, args) => void calls.push(['request', channel, ...args]),
    send: (channel, args) => void calls.push(['oneWay', channel, ...args]),
    sendSync: (channel, args) => void calls.push(['sync', channel, ...args]),
    on(channel, listener) {
      calls.push(['event', channel]);
      const entry = { channel, listener };
      listeners.push(entry);
      return () => {
        // The check makes a second removal harmless: indexOf would give -1, and splice(-1, 1)
        // would take out the last listener, which belongs to somebody else.
        if (listeners.includes(entry)) listeners.splice(listeners.indexOf(entry), 1);
      };
    },
    log: () => {},
  };
  const emit = (channel: string, ...args: unknown[]) => {
    // Goes through a copy, since a listener may remove itself while it runs and the loop would
    // then skip the next one.
    for (const entry of [...listeners]) if (entry.channel === channel) entry.listener(...args);
  };
  return { api: createApi(transport), calls, emit };
}

describe('the page bridge', () => {
  it('reaches every channel by exactly one member, in the way of its kind', () => {
    const { api, calls } = createRecorder();
    // Plain values such as `platform` are strings or booleans, not groups, and drop out here.
    const members = Object.values(api).flatMap(group =>
      typeof group === 'object' ? Object.entries(group) : [],
    );
    const reached = members.map(([name, member]) => {
      calls.length = 0;
      // One empty object serves as argument for all members: listening members only register it as
      // a callback and never call it here.
      (member as (...args: unknown[]) => unknown)({});
      expect(calls, name).toHaveLength(1);
      const [[kind, channel]] = calls as [Call];
      expect(kind === 'event', name).toBe(name.startsWith('on'));
      return `${channel} ${kind}`;
    });
    const declared = Object.entries({ ...IpcChannelRendererToMain, ...IpcChannelMainToRenderer });
    // Lists are compared, not sets, so a channel reached by two members fails just as one reached
    // by none.
    expect(reached.sort()).toEqual(declared.map(([name, { kind }]) => `${name} ${kind}`).sort());
    // Both counts have to be changed along with the tables when a channel is added or removed.
    expect(Object.keys(IpcChannelRendererToMain)).toHaveLength(66);
    expect(Object.keys(IpcChannelMainToRenderer)).toHaveLength(21);
  });

  it.each<[string, (api: PageApi) => unknown, unknown[]]>([
    [
      'a position',
      api => api.colorPick.setPosition(1, 2, { dragging: true }),
      [{ x: 1, y: 2, dragging: true }],
    ],
    ['a position without options', api => api.colorPick.setPosition(1, 2), [{ x: 1, y: 2 }]],
    [
      'a resident mode',
      api => api.colorPick.setResidentMode(true, 'hsl', { x: 3, y: 4 }),
      [{ isResident: true, mode: 'hsl', residentX: 3, residentY: 4 }],
    ],
    [
      'a resident mode without position',
      api => api.colorPick.setResidentMode(false, 'hsl'),
      [{ isResident: false, mode: 'hsl' }],
    ],
    [
      'a portal level',
      api => api.portal.setAlwaysOnTop('menu', true),
      ['menu', { alwaysOnTop: true }],
    ],
    ['a portal size', api => api.portal.setSize('menu', 5, 6), ['menu', { width: 5, height: 6 }]],
    ['a language', api => api.i18n.loadTranslations(), ['en']],
    [
      'no click event',
      api => (api.windowControl.close as (event: unknown) => void)({ type: 'click' }),
      [],
    ],
  ])('sends %s', (_what, send, args) => {
    const { api, calls } = createRecorder();
    send(api);
    // The first two entries are kind and channel. toEqual takes a property that is undefined for a
    // missing one, so `dragging: undefined` matches { x: 1, y: 2 }.
    expect(calls[0]?.slice(2)).toEqual(args);
  });

  it('hands events on in the form that pages expect', () => {
    const { api, emit } = createRecorder();
    const heard = vi.fn();
    api.ipcSignal.onUpdate(heard);
    api.colorPick.onPinnedPanelTopSnap(heard);
    api.colorPick.onWindowMovingChange(heard);
    api.colorPick.onWindowWillHide(heard);

    emit('IpcSignalUpdated', { key: 'store.port', value: 1 });
    emit('ColorPickPinnedPanelTopSnap', { relayout: 'yes' });
    emit('ColorPickPinnedPanelTopSnap', { relayout: true });
    emit('ColorPickPinnedPanelTopSnap');
    emit('ColorPickWindowMovingChanged', true, { x: 1 }, false);
    emit('ColorPickWindowWillHide', 'unexpected');
    // One mock hears all four channels, so this checks the order, too. Only a `relayout` that is
    // exactly true comes through as true: 'yes' and a missing snap both give false.
    expect(heard.mock.calls).toEqual([
      ['store.port', 1],
      [{ relayout: false }],
      [{ relayout: true }],
      [{ relayout: false }],
      [true, { x: 1 }, false],
      [],
    ]);
  });

  it('removes one listener at a time', () => {
    const { api, emit } = createRecorder();
    const heard = vi.fn();
    const remove = api.colorPick.onSpacePanChange(heard);
    api.colorPick.onSpacePanChange(heard);
    // Both registrations share one function, so removal has to go by registration: the second call
    // of `remove` must leave the other listener in place.
    remove();
    remove();
    emit('ColorPickSpacePanChanged', true);
    expect(heard).toHaveBeenCalledTimes(1);
  });
});
