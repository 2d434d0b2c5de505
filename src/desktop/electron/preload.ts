import { contextBridge, ipcRenderer } from 'electron';
import type { PageTransport } from '../../common/pageTransport';
import type { Outcome } from '../messageHandlers';
import { EVENT, ONE_WAY, REQUEST, SYNC } from './transportChannels';

// Runs in every page before its own scripts, apart from them and inside the sandbox.

const listeners = new Map<string, Set<(...args: unknown[]) => void>>();

ipcRenderer.on(EVENT, (_event, channel: string, args: unknown[]) => {
  for (const listener of [...(listeners.get(channel) ?? [])]) {
    // A listener that fails must not keep the message from the others.
    try {
      listener(...args);
    } catch (error) {
      reportError(error);
    }
  }
});

function unpack({ answer, error }: Outcome): unknown {
  if (error !== undefined) throw new Error(error);
  return answer;
}

const transport: PageTransport = {
  platform: process.platform,
  systemVersion: process.getSystemVersion(),
  windowsAreCut: false,
  request: async (channel, args) => unpack(await ipcRenderer.invoke(REQUEST, channel, args)),
  send: (channel, args) => ipcRenderer.send(ONE_WAY, channel, args),
  sendSync: (channel, args) => unpack(ipcRenderer.sendSync(SYNC, channel, args)),
  on(channel, listener) {
    const own = (...args: unknown[]) => listener(...args);
    const ofChannel = listeners.get(channel) ?? new Set();
    listeners.set(channel, ofChannel.add(own));
    return () => void ofChannel.delete(own);
  },
  log: (level, text) => ipcRenderer.send(ONE_WAY, 'desktop:log', [level, text]),
};

contextBridge.exposeInMainWorld('desktopTransport', transport);
