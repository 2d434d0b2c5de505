import { chmod, lstat, readdir, realpath, rename, rm, stat, writeFile } from 'node:fs/promises';
import { basename, dirname, join } from 'node:path';
import { isProcessRunning } from '../../desktop/isProcessRunning';

/** Of this process, so that two writes of one file at once do not share what they write beside it. */
let writeCount = 0;

/**
 * The file holds either its old or its new content, whatever happens meanwhile. It keeps its mode, and
 * where the path is a link, the linked file is written.
 */
export async function replaceFile(path: string, content: string | Uint8Array): Promise<void> {
  const existing = await findLinked(path);
  if (!existing && (await isLink(path))) {
    // What it leads to may come back. Fails while the folder there is missing, too.
    await writeFile(path, content, { flush: true });
    return;
  }
  const mode = existing && (await stat(existing)).mode;
  const filePath = existing ?? path;
  writeCount += 1;
  const besidePath = `${filePath}.${process.pid}-${writeCount}.tmp`;
  try {
    await writeFile(besidePath, content, { flush: true });
    if (mode !== undefined) await chmod(besidePath, mode);
    await rename(besidePath, filePath);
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

async function isLink(path: string): Promise<boolean> {
  return (await lstat(path).catch(() => undefined))?.isSymbolicLink() ?? false;
}
