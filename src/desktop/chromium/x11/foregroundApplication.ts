import { readFile } from 'node:fs/promises';
import type { ForegroundApplication, Unsubscribe } from '../../desktop';
import type { X11System } from './x11System';

type Screen = Pick<X11System, 'x11' | 'isOurs'>;

export async function readForegroundApplication(
  screen: Screen,
): Promise<ForegroundApplication | undefined> {
  const { x11 } = screen;
  const [window] = await x11.getNumbers(x11.root, '_NET_ACTIVE_WINDOW');
  if (!window) return undefined;
  const isOwn = await belongsToUs(window, screen);
  const [processId] = isOwn ? [process.pid] : await x11.getNumbers(window, '_NET_WM_PID');
  if (!processId) return undefined;
  const commandLine = await readFile(`/proc/${processId}/cmdline`, 'utf8').catch(() => '');
  return { processId, name: programName(commandLine) };
}

/** Our windows are those of another process, and so are the file dialogs above them. */
async function belongsToUs(window: number, { x11, isOurs }: Screen): Promise<boolean> {
  if (isOurs(window)) return true;
  const [owner] = await x11.getNumbers(window, 'WM_TRANSIENT_FOR');
  return !!owner && owner !== x11.root && belongsToUs(owner, { x11, isOurs });
}

/** Windows programs under Wine keep their own path, with backslashes and ".exe". */
export function programName(commandLine: string): string {
  const [program = ''] = commandLine.split('\0');
  return (program.split(/[\\/]/).pop() ?? '').replace(/\.exe$/i, '');
}

export function watchForeground(
  screen: Screen,
  listener: (application: ForegroundApplication | undefined) => void,
): Unsubscribe {
  const { x11 } = screen;
  return x11.onEvent(({ name, wid, atom }) => {
    if (name !== 'PropertyNotify' || wid !== x11.root || atom !== x11.atom('_NET_ACTIVE_WINDOW')) {
      return;
    }
    void readForegroundApplication(screen).then(listener);
  });
}
