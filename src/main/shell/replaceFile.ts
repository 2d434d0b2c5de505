import {
  chmod,
  link,
  readdir,
  readlink,
  realpath,
  rename,
  rm,
  stat,
  writeFile,
} from 'node:fs/promises';
import { basename, dirname, join, resolve } from 'node:path';
import { isProcessRunning } from '../../desktop/isProcessRunning';

/** Of this process, so that two writes of one file at once do not share what they write beside it. */
let writeCount = 0;

/**
 * The file holds either its old or its new content, whatever happens meanwhile. It keeps its mode, and
 * where the path is a link, the linked file is written, also one that is not there yet. With `isNew` it fails
 * when there is a file after all.
 */
export async function replaceFile(
  path: string,
  content: string | Uint8Array,
  { isNew = false } = {},
): Promise<void> {
  const existing = await findLinked(path);
  const mode = existing && (await stat(existing)).mode;
  const filePath = existing ?? (await followLinks(path));
  writeCount += 1;
  const besidePath = `${filePath}.${process.pid}-${writeCount}.tmp`;
  try {
    await writeFile(besidePath, content, { flush: true });
    if (mode !== undefined) await chmod(besidePath, mode);
    if (isNew) await moveToFreePlace(besidePath, filePath);
    else await rename(besidePath, filePath);
  } catch (error) {
    await rm(besidePath, { force: true });
    throw error;
  }
  await removeUnfinishedWrites(filePath);
}

/** What killed programs have left beside the file. */
export async function removeUnfinishedWrites(filePath: string): Promise<void> {
  const folder = dirname(filePath);
  const start = `${basename(filePath)}.`;
  const isUnfinished = (name: string) => {
    const [, processId] = /^(\d+)-\d+\.tmp$/.exec(name.slice(start.length)) ?? [];
    return name.startsWith(start) && processId && !isProcessRunning(Number(processId));
  };
  // What cannot be removed is no reason to call the write a failure.
  const names = await readdir(folder).catch(() => []);
  for (const name of names.filter(isUnfinished)) await rm(join(folder, name)).catch(() => {});
}

async function findLinked(path: string): Promise<string | undefined> {
  try {
    return await realpath(path);
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code === 'ENOENT') return undefined;
    throw error;
  }
}

/** To where there is nothing yet. */
async function followLinks(path: string): Promise<string> {
  const target = await readlink(path).catch(() => undefined);
  return target === undefined ? path : followLinks(resolve(dirname(path), target));
}

async function moveToFreePlace(from: string, to: string): Promise<void> {
  try {
    await link(from, to);
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code === 'EEXIST') throw error;
    // Not every disk knows such links.
    return rename(from, to);
  }
  await rm(from);
}
