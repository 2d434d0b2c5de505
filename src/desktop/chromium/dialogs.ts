import { execFile } from 'node:child_process';
import { homedir } from 'node:os';
import { dirname, resolve } from 'node:path';
import { promisify } from 'node:util';
import type { DesktopDialogs, DesktopWindow, FileDialogOptions } from '../desktop';
import { findOnPath } from './findOnPath';

type Kind = 'save' | 'open' | 'openMany' | 'folder';

const FILE_MANAGER_WAIT_MS = 2000;
/** Of a dialog without one, which would be titled with the name of the tool. */
const TITLE = 'Morvane Console';

interface DialogTool {
  name: string;
  /** `start` is the proposed file, or the folder to begin in, which ends with a slash. */
  arguments(kind: Kind, start: string, options: FileDialogOptions, parent: number): string[];
}

/** The dialogs of the user's own desktop: GNOME and its relatives have the first, KDE the second. */
const TOOLS: DialogTool[] = [
  {
    name: 'zenity',
    arguments: (kind, start, { title = TITLE, filters = [] }, parent) => [
      '--file-selection',
      '--separator=\n',
      ...{
        save: ['--save', '--confirm-overwrite'],
        open: [],
        openMany: ['--multiple'],
        folder: ['--directory'],
      }[kind],
      `--title=${title}`,
      `--filename=${start}`,
      ...(parent ? [`--attach=${parent}`] : []),
      ...filters.map(
        ({ name, extensions }) => `--file-filter=${name} | ${patterns(extensions.map(inAnyCase))}`,
      ),
    ],
  },
  {
    name: 'kdialog',
    arguments: (kind, start, { title = TITLE, filters = [] }, parent) => [
      '--title',
      title,
      ...(parent ? ['--attach', String(parent)] : []),
      ...(kind === 'openMany' ? ['--multiple', '--separate-output'] : []),
      {
        save: '--getsavefilename',
        open: '--getopenfilename',
        openMany: '--getopenfilename',
        folder: '--getexistingdirectory',
      }[kind],
      start,
      ...(kind === 'folder' || filters.length === 0
        ? []
        : [filters.map(({ name, extensions }) => `${name} (${patterns(extensions)})`).join('|')]),
    ],
  },
];

function patterns(extensions: string[]): string {
  return extensions.map(extension => (extension === '*' ? '*' : `*.${extension}`)).join(' ');
}

/** Cameras write "JPG", which zenity would hide from who asks for "jpg". */
function inAnyCase(extension: string): string {
  return extension.replace(/[a-z]/g, letter => `[${letter}${letter.toUpperCase()}]`);
}

/** The dialog of another process that belongs to one of our windows, and stays above it. */
export interface AttachedDialog {
  bringToFront(): void;
  detach(): void;
}

interface DialogOptions {
  hasDisplay: boolean;
  attach(processId: number, parentId: number): AttachedDialog;
  log(level: 'warn', text: string): void;
}

export function createDialogs({ hasDisplay, attach, log }: DialogOptions): DesktopDialogs {
  /** Where the user was last. Each dialog is a new program, which would begin where we were started. */
  let folder = homedir();
  /** By their parents, which have one at a time. */
  const openDialogs = new Map<DesktopWindow, AttachedDialog>();

  const findTool = () => (hasDisplay ? TOOLS.find(({ name }) => findOnPath(name)) : undefined);

  /** Until the user has answered it. It goes with its parent, and with this program. */
  async function show(
    tool: string,
    args: string[],
    parent: DesktopWindow | undefined,
    parentId: number,
  ): Promise<string | undefined> {
    const { child, output } = run('setpriv', ['--pdeathsig', 'TERM', tool, ...args]);
    if (!parent || !child.pid) return output;
    const dialog = attach(child.pid, parentId);
    openDialogs.set(parent, dialog);
    const close = () => child.kill();
    const stopWatching = [parent.on('hide', close), parent.on('closed', close)];
    const answer = await output;
    for (const stop of stopWatching) stop();
    dialog.detach();
    openDialogs.delete(parent);
    return answer;
  }

  async function ask(
    kind: Kind,
    parent: DesktopWindow | undefined,
    options: FileDialogOptions,
  ): Promise<string[] | undefined> {
    const tool = findTool();
    if (!tool) {
      log('warn', '[desktop] no file dialog: neither zenity nor kdialog can show one');
      return undefined;
    }
    const open = parent && openDialogs.get(parent);
    if (open) {
      open.bringToFront();
      return undefined;
    }
    const handle = parent?.getNativeHandle();
    const parentId = handle ? new DataView(handle.buffer).getUint32(0, true) : 0;
    const start = options.defaultPath ? resolve(folder, options.defaultPath) : `${folder}/`;
    const args = tool.arguments(kind, start, options, parentId);
    const output = await show(tool.name, args, parent, parentId);
    // Names may hold line breaks, too, but only a path begins with a slash.
    const chosen = output?.replace(/\n$/, '').split(/\n(?=\/)/);
    if (!chosen?.[0]) return undefined;
    folder = kind === 'folder' ? chosen[0] : dirname(chosen[0]);
    return chosen;
  }

  return {
    areMissing: () => !findTool(),
    saveFile: async (parent, options) => (await ask('save', parent, options))?.[0],
    openFiles: (parent, { multiple, ...options }) =>
      ask(multiple ? 'openMany' : 'open', parent, options),
    chooseFolder: async (parent, options) => (await ask('folder', parent, options))?.[0],
    // Some file managers do not return before their window closes.
    openFolder: path =>
      Promise.race([
        run('xdg-open', [path]).output.then(output => output !== undefined),
        new Promise<boolean>(resolve => setTimeout(resolve, FILE_MANAGER_WAIT_MS, true).unref()),
      ]),
  };
}

function run(tool: string, args: string[]) {
  const running = promisify(execFile)(tool, args);
  // Dialogs fail when the user cancels.
  const output = running.then(
    ({ stdout }) => stdout,
    () => undefined,
  );
  return { child: running.child, output };
}
