import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { type AddressInfo, createServer } from 'node:net';
import type { Readable } from 'node:stream';
import { findOnPath } from '../../src/desktop/chromium/findOnPath';

/** Of those that anybody may use. */
const LOWEST_PORT = 1024;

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
