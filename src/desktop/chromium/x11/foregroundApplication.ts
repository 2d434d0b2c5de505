/*
 * Finds out which program has the focus: the root's active window leads to a process id, and that
 * to a name from `/proc`. The watcher repeats this whole reading at each change of the active
 * window and keeps nothing in between. Its listener also hears undefined, when no window is active
 * or none tells its process.
 */
import { readFile } from 'node:fs/promises';
import type { ForegroundApplication, Unsubscribe } from '../../desktop';
import { readDialogOwners } from './dialogOwners';
import type { X11System } from './x11System';

type Screen = Pick<X11System, 'x11' | 'isOurs'>;

export async function readForegroundApplication({
  x11,
  isOurs,
}: Screen): Promise<ForegroundApplication | undefined> {
  const [window] = await x11.getNumbers(x11.root, '_NET_ACTIVE_WINDOW');
  // An empty property and a window number of 0 both end here.
  if (!window) return undefined;
  // Our windows are those of another process, and so are the file dialogs above them.
  const isOwn = (await readDialogOwners(x11, window)).some(isOurs);
  const [processId] = isOwn ? [process.pid] : await x11.getNumbers(window, '_NET_WM_PID');
  if (!processId) return undefined;
  // A process that has just ended has no such file: its id is still returned, with an empty name.
  const commandLine = await readFile(`/proc/${processId}/cmdline`, 'utf8').catch(() => '');
  return { processId, name: programName(commandLine) };
}

/** Windows programs under Wine keep their own path, with backslashes and ".exe". */
export function programName(commandLine: string): string {
  const [program = ''] = commandLine.split('\0');
  return (program.split(/[\\/]/).pop() ?? '').replace(/\.exe$/i, '');
}

/**
 * Says nothing about the present state: the first call comes with the next change.
 */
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
