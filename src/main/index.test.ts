import { mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { IpcChannelRendererToMain } from '../bridge/channels';
import type { OperatingSystem } from '../desktop/desktop';
import { createRecordingDesktop } from '../desktop/recording/createRecordingDesktop';

const createDesktop = vi.hoisted(() => vi.fn());
vi.mock('../desktop/createDesktop', () => ({ createDesktop }));
const setupWebSocketServer = vi.hoisted(() => vi.fn());
vi.mock('./hub/setupWebSocketServer', () => ({ setupWebSocketServer }));

const folder = mkdtempSync(join(tmpdir(), 'start-'));

beforeEach(() => {
  vi.resetModules();
  setupWebSocketServer.mockClear();
  // The handlers of the process itself would hide the failures of these tests.
  vi.spyOn(process, 'on').mockReturnThis();
  vi.spyOn(process, 'once').mockReturnThis();
});

afterEach(async () => {
  vi.restoreAllMocks();
  const { flushLogFile } = await import('./shell/logFile');
  await flushLogFile();
  rmSync(folder, { recursive: true, force: true });
});

async function start(os: OperatingSystem) {
  const folders = { perUser: folder, applicationData: folder, resources: 'resources' };
  const system = createRecordingDesktop({ os, app: { folders } });
  createDesktop.mockResolvedValue(system);
  await import('./index');
  await expect.poll(() => setupWebSocketServer).toHaveBeenCalled();
  await system.clock.advance(1);
  return system;
}

/** A channel takes one handler, so one that takes another has none yet. */
function channelsWithoutHandler({ messages }: Awaited<ReturnType<typeof start>>): string[] {
  const register = {
    request: messages.onRequest,
    oneWay: messages.onOneWay,
    sync: messages.onSync,
  };
  return Object.entries(IpcChannelRendererToMain).flatMap(([channel, { kind }]) => {
    try {
      register[kind](channel, () => {});
      return [channel];
    } catch {
      return [];
    }
  });
}

it('answers every channel once it runs, and outlives its windows', async () => {
  const system = await start('win32');
  expect(system.app.userDataFolder).toBe(join(folder, '.mv-tmp'));
  expect(system.app.engineSwitches['enable-features']).toBe('DirectManipulationStylus');
  expect(system.app.menu.map(({ role, label }) => role ?? label)).toEqual([
    'fileMenu',
    'editMenu',
    'View',
    'windowMenu',
  ]);
  expect(channelsWithoutHandler(system)).toEqual([]);

  system.windows.create({ width: 100, height: 100 }).close();
  await system.clock.advance(1000);
  expect(system.app.hasQuit).toBe(false);
});

it('ends with a word on standard error when no port can be had', async () => {
  setupWebSocketServer.mockRejectedValueOnce(new Error('all taken'));
  const exit = vi.spyOn(process, 'exit').mockReturnValue(undefined as never);
  const error = vi.spyOn(console, 'error').mockImplementation(() => {});
  const system = await start('darwin');
  expect(system.app.activationPolicy).toBe('prohibited');
  await expect.poll(() => exit).toHaveBeenCalledWith(1);
  expect(error).toHaveBeenCalledWith('[websocket-server] no port could be had:', 'all taken');
});

it('has saved all changes once it is told to end, since Windows may leave no time after that', async () => {
  const system = await start('win32');
  const { page } = system.windows.create({ width: 100, height: 100 });
  for (const content of [{}, { first: 1 }, { first: 1, second: 2 }]) {
    const value = { saveFileName: 'colors', content, isLoaded: true };
    await page.request('IpcSignalSet', 'file.colors', value);
  }
  const path = join(folder, '.mv-tmp', 'colors.json');
  await expect.poll(() => readFileSync(path, 'utf8')).toContain('first');
  writeFileSync(path, '{ "first": 1, "ofAnotherProgram": 3 }');
  const [, end] = vi.mocked(process.on).mock.calls.find(([event]) => event === 'SIGTERM') ?? [];
  end?.();
  expect(JSON.parse(readFileSync(path, 'utf8'))).toEqual({
    first: 1,
    second: 2,
    ofAnotherProgram: 3,
  });
  await expect.poll(() => system.app.hasQuit).toBe(true);
});
