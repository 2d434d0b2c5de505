/*
 * Checks with a real child process and a clock moved by hand when the program may end: only once
 * no connection is left and the process that showed the token has gone.
 */
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { expect, test, vi } from 'vitest';
import { startHub } from './hubFixture';
import { onDeviceServiceGone } from './serviceProcesses';

test('the program outlives a lost connection of the device service, but not its process', async () => {
  const { desktop, token, connect, closeConnections } = await startHub();
  const quit = vi.fn();
  onDeviceServiceGone(quit);
  // Twelve checks of 5 seconds pass before any service has shown the token; none may quit.
  await desktop.clock.advance(60_000);
  const service = spawn(process.execPath, ['-e', 'setInterval(() => {}, 1000)']);
  const showToken = async () =>
    (await connect()).request('handshake/init', { version: '1', pid: service.pid ?? 0, token });

  await showToken();
  await closeConnections();
  // Nobody is connected now, but the process still runs.
  await desktop.clock.advance(60_000);
  await showToken();
  expect(quit).not.toHaveBeenCalled();

  service.kill('SIGKILL');
  await once(service, 'exit');
  await closeConnections();
  await vi.waitFor(async () => {
    // The server hears of the end of a connection later than the client.
    await desktop.clock.advance(5000);
    expect(quit).toHaveBeenCalledOnce();
  });
});
