import { spawn } from 'node:child_process';
import type { Readable, Writable } from 'node:stream';
import { findChromium } from '../findChromium';
import { chromiumSwitches, type EngineScreen } from './chromiumSwitches';
import { createProfileFolder, removeProfileFolder } from './profileFolder';
import { connectProtocol, type ProtocolConnection } from './protocolConnection';

export interface ChromiumProcess {
  readonly processId: number;
  readonly protocol: ProtocolConnection;
  /** How it ended: "signal SIGKILL", or its exit code and what it said last. */
  readonly ended: Promise<string>;
  /** At once; for the end of this process, when nothing can be waited for. */
  kill(): void;
}

export const CHROMIUM_IS_MISSING =
  'Chromium is missing: install it, or name its program in MORVANE_CHROMIUM.';

export function startChromium(
  userDataFolder: string,
  startAddress: string,
  screen: EngineScreen,
  switches: ReadonlyMap<string, string | undefined>,
): ChromiumProcess {
  const program = findChromium();
  if (!program) throw new Error(CHROMIUM_IS_MISSING);
  const profileFolder = createProfileFolder(userDataFolder);
  const child = spawn(program, chromiumSwitches(profileFolder, startAddress, screen, switches), {
    stdio: ['ignore', 'ignore', 'pipe', 'pipe', 'pipe'],
    // Ctrl-C in a terminal is for this process alone: Chromium would die in the middle of its work.
    detached: true,
    // Else its crash reporter keeps a folder in the user's own browser profile.
    env: { ...process.env, BREAKPAD_DUMP_LOCATION: profileFolder },
  });
  let lastWords = '';
  child.stderr?.on('data', data => {
    lastWords = `${lastWords}${data}`.slice(-500);
  });
  const kill = () => {
    child.kill('SIGKILL');
    removeProfileFolder(profileFolder);
  };
  process.once('exit', kill);

  const ended = new Promise<string>(resolve => {
    child.once('error', error => resolve(error.message));
    child.once('exit', (code, signal) => {
      resolve(signal ? `signal ${signal}` : `exit code ${code}, ${lastWords.trim()}`);
    });
  });
  void ended.then(() => {
    // After a crash, what stays is removed when this process ends.
    if (removeProfileFolder(profileFolder)) process.off('exit', kill);
  });

  return {
    processId: child.pid ?? 0,
    protocol: connectProtocol(child.stdio[3] as Writable, child.stdio[4] as Readable),
    ended,
    kill,
  };
}
