import { readFile, rename } from 'node:fs/promises';
import { DAMAGED_FILE_SIGNAL_KEY } from '../../common/storageState';
import { desktop } from '../../desktop/current';
import { logToErrorConsole } from './logger';
import { setSignalValue } from './sharedValues';

/**
 * Nothing when there is no such file, or none that makes sense: that one is kept under another name. Fails
 * when nobody can tell what the file holds.
 */
export async function readStoredDocument(path: string): Promise<unknown> {
  try {
    return parseDocument(await readFile(path, 'utf8'));
  } catch (error) {
    const { code } = error as NodeJS.ErrnoException;
    if (code === 'ENOENT') return undefined;
    if (!(error instanceof SyntaxError || code === 'EISDIR')) throw error;
    const keptPath = `${path}.damaged-${desktop.clock.now()}`;
    await rename(path, keptPath);
    logToErrorConsole(`Damaged signal file, kept as ${keptPath}:`, error);
    setSignalValue(DAMAGED_FILE_SIGNAL_KEY, true);
    return undefined;
  }
}

/** Some editors put a byte-order mark first. A file that says null has no settings. */
export function parseDocument(text: string): unknown {
  return JSON.parse(text.replace(/^\uFEFF/, '')) ?? undefined;
}
