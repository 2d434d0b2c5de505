import { execFile } from 'node:child_process';
import { homedir } from 'node:os';
import { dirname, resolve } from 'node:path';
import type { DesktopDialogs, DesktopWindow, FileDialogOptions, Unsubscribe } from '../desktop';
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

interface DialogOptions {
  hasDisplay: boolean;
  /** Keeps the dialog of that process above the window. */
  attach(processId: number, parentId: number): Unsubscribe;
  log(level: 'warn', text: string): void;
}

export function createDialogs({ hasDisplay, attach, log }: DialogOptions): DesktopDialogs {
  /** Where the user was last. Each dialog is a new program, which would begin where we were started. */
  let folder = homedir();

  async function ask(
    kind: Kind,
    parent: DesktopWindow | undefined,
    options: FileDialogOptions,
  ): Promise<string[] | undefined> {
    const tool = hasDisplay ? TOOLS.find(({ name }) => findOnPath(name)) : undefined;
    if (!tool) {
      log('warn', '[desktop] no file dialog: neither zenity nor kdialog can show one');
      return undefined;
    }
    const handle = parent?.getNativeHandle();
    const parentId = handle ? new DataView(handle.buffer).getUint32(0, true) : 0;
    const start = options.defaultPath ? resolve(folder, options.defaultPath) : `${folder}/`;
    const args = tool.arguments(kind, start, options, parentId);
    const output = await run(tool.name, args, processId =>
      parentId ? attach(processId, parentId) : () => {},
    );
    // Names may hold line breaks, too, but only a path begins with a slash.
    const chosen = output?.replace(/\n$/, '').split(/\n(?=\/)/);
    if (!chosen?.[0]) return undefined;
    folder = kind === 'folder' ? chosen[0] : dirname(chosen[0]);
    return chosen;
  }

  return {
    saveFile: async (parent, options) => (await ask('save', parent, options))?.[0],
    openFiles: (parent, { multiple, ...options }) =>
      ask(multiple ? 'openMany' : 'open', parent, options),
    chooseFolder: async (parent, options) => (await ask('folder', parent, options))?.[0],
    // Some file managers do not return before their window closes.
    openFolder: path =>
      Promise.race([
        run('xdg-open', [path]).then(output => output !== undefined),
        new Promise<boolean>(resolve => setTimeout(resolve, FILE_MANAGER_WAIT_MS, true).unref()),
      ]),
  };
}

/** Nothing when the tool fails, which is also how dialogs tell that the user cancels. */
function run(
  tool: string,
  args: string[],
  started: (processId: number) => Unsubscribe = () => () => {},
): Promise<string | undefined> {
  return new Promise(resolve => {
    const child = execFile(tool, args, (error, output) => {
      stop();
      resolve(error ? undefined : output);
    });
    const stop = started(child.pid ?? 0);
  });
}
