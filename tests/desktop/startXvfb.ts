import { spawn } from 'node:child_process';
import { once } from 'node:events';
import type { Readable } from 'node:stream';
import { findOnPath } from '../../src/desktop/chromium/findOnPath';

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
  const server = spawn(
    'Xvfb',
    ['-displayfd', '3', '-screen', '0', `${size}x24`, '-nolisten', 'tcp', '-terminate'],
    {
      stdio: ['ignore', 'ignore', 'ignore', 'pipe'],
    },
  );
  const [number] = await once(server.stdio[3] as Readable, 'data');
  const name = `:${String(number).trim()}`;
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
