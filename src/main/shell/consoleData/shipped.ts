import { readdir, readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { desktop } from '../../../desktop/current';
import type { ChangeReason } from '../signalFile';
import { changeFileSignal } from '../signalStore';

/** The JSON files that are shipped in a folder of the resources, by name without ending. */
export async function readShippedFiles(...folder: string[]): Promise<Map<string, unknown>> {
  const path = join(desktop.app.folders.resources, ...folder);
  const names = (await readdir(path)).filter(name => name.endsWith('.json'));
  return new Map(
    await Promise.all(
      names.map(async name => {
        const content: unknown = JSON.parse(await readFile(join(path, name), 'utf8'));
        return [name.slice(0, -'.json'.length), content] as const;
      }),
    ),
  );
}

/** Changes a file of the console in the user-data folder, where pages may have it open. */
export function changeDataFile(
  saveFilePath: string,
  saveFileName: string,
  reason: ChangeReason,
  change: (content: unknown) => unknown,
): Promise<void> {
  const file = { saveFileName, saveFilePath, content: {} };
  return changeFileSignal(`file.${saveFilePath}/${saveFileName}`, file, reason, change);
}

/**
 * Waits for all changes, since a file that cannot be read or written keeps no other one from a release.
 * Then fails like the first that has failed, so that whoever has asked for the refresh asks again.
 */
export async function finishAll(changes: Iterable<Promise<void>>): Promise<void> {
  const results = await Promise.allSettled(changes);
  const failed = results.find(result => result.status === 'rejected');
  if (failed) throw failed.reason;
}

/** For requests of pages: who asks while a refresh runs gets its result. */
export function createRefresh(refresh: () => Promise<void>): () => Promise<void> {
  let running: Promise<void> | undefined;
  return () => {
    running ??= refresh().finally(() => {
      running = undefined;
    });
    return running;
  };
}
