import { readFile } from 'node:fs/promises';
import type { ForegroundApplication, Unsubscribe } from '../../desktop';
import type { X11 } from './connectX11';

export async function readForegroundApplication(
  x11: X11,
): Promise<ForegroundApplication | undefined> {
  const [window] = await x11.getNumbers(x11.root, '_NET_ACTIVE_WINDOW');
  const [processId] = window ? await x11.getNumbers(window, '_NET_WM_PID') : [];
  if (!processId) return undefined;
  const commandLine = await readFile(`/proc/${processId}/cmdline`, 'utf8').catch(() => '');
  return { processId, name: programName(commandLine) };
}

/** Windows programs under Wine keep their own path, with backslashes and ".exe". */
export function programName(commandLine: string): string {
  const [program = ''] = commandLine.split('\0');
  return (program.split(/[\\/]/).pop() ?? '').replace(/\.exe$/i, '');
}

export function watchForeground(
  x11: X11,
  listener: (application: ForegroundApplication | undefined) => void,
): Unsubscribe {
  return x11.onEvent(({ name, wid, atom }) => {
    if (name !== 'PropertyNotify' || wid !== x11.root || atom !== x11.atom('_NET_ACTIVE_WINDOW')) {
      return;
    }
    void readForegroundApplication(x11).then(listener);
  });
}
