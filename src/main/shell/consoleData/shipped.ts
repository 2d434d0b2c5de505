import { mkdir, readdir, readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { desktop } from '../../../desktop/current';
import { replaceFile } from '../replaceFile';
import { flushSignalFiles } from '../signalStore';

/** The JSON files that are shipped in a folder of the resources, by name. */
export async function readShippedFiles(...folder: string[]): Promise<Map<string, string>> {
  const path = join(desktop.app.folders.resources, ...folder);
  const names = (await readdir(path)).filter(name => name.endsWith('.json'));
  return new Map(
    await Promise.all(
      names.map(async name => [name, await readFile(join(path, name), 'utf8')] as const),
    ),
  );
}

/** Nothing when there is no such file. */
export async function readIfThere(path: string): Promise<string | undefined> {
  try {
    return await readFile(path, 'utf8');
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code === 'ENOENT') return undefined;
    throw error;
  }
}

/** Each file is old or new, whenever the program ends; the next refresh does the rest. */
export async function replaceWhereChanged(path: string, content: string): Promise<void> {
  if ((await readIfThere(path)) !== content) await replaceFile(path, content);
}

/** For requests of pages: who asks while a refresh runs gets its result. */
export function createRefresh(folder: string, refresh: () => Promise<void>): () => Promise<void> {
  let running: Promise<void> | undefined;
  return () => {
    running ??= (async () => {
      // What the user has changed just now may still wait for its write.
      await flushSignalFiles();
      await mkdir(folder, { recursive: true });
      await refresh();
    })().finally(() => {
      running = undefined;
    });
    return running;
  };
}
