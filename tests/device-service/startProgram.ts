import { type ChildProcess, spawn } from 'node:child_process';
import { once } from 'node:events';
import { createInterface } from 'node:readline';
import { fileURLToPath } from 'node:url';
import {
  WEB_SOCKET_AUTH_LINE_START,
  WEB_SOCKET_PORT_LINE_START,
} from '../../src/common/protocol/deviceServiceTexts';

// As source and as built program this module lies two folders below the project's own.
const PROGRAM = fileURLToPath(new URL('../../bin/morvane-console.js', import.meta.url));
/** Only what hangs takes as long, however busy the machine is. */
const START_TIMEOUT_MS = 100_000;
const STOP_TIMEOUT_MS = 60_000;

/** What a device service has to know to connect. */
export interface ServerAddress {
  port: number;
  token: string;
}

export interface RunningProgram extends ServerAddress {
  process: ChildProcess;
  /** Every line that the program has written to standard output. */
  outputLines: string[];
  /** Asks the program to end and sees to it that it does. */
  stop(): Promise<void>;
  /** The exit code, once the program has ended; null when a signal ended it. */
  stopped: Promise<number | null>;
}

/** Starts Morvane Console and reads port and token from its standard output. */
export async function startProgram(env: NodeJS.ProcessEnv = {}): Promise<RunningProgram> {
  // It has to end with this process, also when that is killed and can do nothing about it.
  const tie = process.platform === 'linux' ? ['setpriv', '--pdeathsig', 'TERM'] : [];
  const [command = '', ...args] = [...tie, process.execPath, PROGRAM];
  const child = spawn(command, args, {
    env: { ...process.env, ...env },
    stdio: ['ignore', 'pipe', 'pipe'],
  });
  const stopped = once(child, 'close').then(([code]) => code);
  createInterface({ input: child.stderr }).on('line', line => {
    // The library behind the input hook tells every user but root that it would like to run faster.
    if (!line.startsWith('hook_thread_proc')) console.error(line);
  });

  const stop = async () => {
    child.kill('SIGTERM');
    const killer = setTimeout(() => child.kill('SIGKILL'), STOP_TIMEOUT_MS);
    await stopped;
    clearTimeout(killer);
  };

  const outputLines: string[] = [];
  const address = new Promise<ServerAddress | undefined>(resolve => {
    createInterface({ input: child.stdout }).on('line', line => {
      outputLines.push(line);
      const port = findValue(outputLines, WEB_SOCKET_PORT_LINE_START);
      const token = findValue(outputLines, WEB_SOCKET_AUTH_LINE_START);
      if (port && token) resolve({ port: Number(port), token });
    });
    void stopped.then(() => resolve(undefined));
  });

  const starter = setTimeout(() => child.kill('SIGKILL'), START_TIMEOUT_MS);
  const told = await address;
  clearTimeout(starter);
  if (!told) {
    await stop();
    throw new Error('Morvane Console has ended without telling its port and token.');
  }
  return { ...told, process: child, outputLines, stop, stopped };
}

function findValue(lines: string[], start: string): string | undefined {
  return lines.find(line => line.startsWith(start))?.slice(start.length);
}
