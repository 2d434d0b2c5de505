import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { chmodSync, mkdirSync } from 'node:fs';
import { type AddressInfo, createServer } from 'node:net';
import type { Readable } from 'node:stream';
import { findOnPath } from '../../src/desktop/chromium/findOnPath';

/** Of those that anybody may use. */
const LOWEST_PORT = 1024;
const SOCKET_FOLDER = '/tmp/.X11-unix';

export interface VirtualScreen {
  /** For DISPLAY: ":1". */
  name: string;
  /** What the window manager is asked waits until `resume`. */
  haltManager(): void;
  resumeManager(): void;
  stop(): void;
}

/** Nothing where the tools are missing. */
export function canStartXvfb(): boolean {
  return Boolean(findOnPath('Xvfb') && findOnPath('openbox'));
}

/** A screen that exists in memory only, with a window manager of its own. */
export async function startXvfb(size = '1280x800'): Promise<VirtualScreen> {
  const name = `:${await reserveNumber()}`;
  // Of several servers that start at once and find no folder, only one makes it; the others do without a socket.
  if (mkdirSync(SOCKET_FOLDER, { recursive: true })) chmodSync(SOCKET_FOLDER, 0o1777);
  const server = spawn(
    'Xvfb',
    [name, '-displayfd', '3', '-screen', '0', `${size}x24`, '-nolisten', 'tcp', '-terminate'],
    { stdio: ['ignore', 'ignore', 'ignore', 'pipe'] },
  );
  await once(server.stdio[3] as Readable, 'data');
  // It must not outlive this process, however that ends.
  const manager = spawn('setpriv', ['--pdeathsig', 'KILL', 'openbox'], {
    env: { ...process.env, DISPLAY: name },
    stdio: 'ignore',
  });
  // The server ends with its last client. Killing it would end the clients of this process, and the
  // process with them.
  return {
    name,
    haltManager: () => void manager.kill('SIGSTOP'),
    resumeManager: () => void manager.kill('SIGCONT'),
    stop: () => void manager.kill('SIGKILL'),
  };
}

/**
 * Servers that look for a free number themselves take away each other's sockets. A port, though, belongs to one
 * process alone until that ends.
 */
async function reserveNumber(): Promise<number> {
  const reservation = createServer().listen(0, '127.0.0.1').unref();
  await once(reservation, 'listening');
  const { port } = reservation.address() as AddressInfo;
  return port - LOWEST_PORT;
}
