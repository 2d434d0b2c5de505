import {
  chmodSync,
  existsSync,
  lstatSync,
  mkdirSync,
  readFileSync,
  realpathSync,
  renameSync,
  rmSync,
  statSync,
  writeFileSync,
} from 'node:fs';
import { dirname } from 'node:path';
import { parseDocument } from './storedDocument';

/**
 * Changes a JSON file, and returns only then. `change` gets nothing where there is no file. Fails where it
 * makes no sense.
 */
export function writeDocumentNow(path: string, change: (present: unknown) => unknown): void {
  const existing = existsSync(path) ? realpathSync(path) : undefined;
  const content = change(existing && parseDocument(readFileSync(existing, 'utf8')));
  const text = `${JSON.stringify(content, null, 2)}\n`;
  if (!existing && lstatSync(path, { throwIfNoEntry: false })?.isSymbolicLink()) {
    writeFileSync(path, text, { flush: true });
    return;
  }
  const filePath = existing ?? path;
  mkdirSync(dirname(filePath), { recursive: true });
  // `replaceFile` counts from 1, and may have begun a write before.
  const besidePath = `${filePath}.${process.pid}-0.tmp`;
  writeFileSync(besidePath, text, { flush: true });
  if (existing) chmodSync(besidePath, statSync(existing).mode);
  try {
    renameSync(besidePath, filePath);
  } catch {
    // Windows replaces no file that is being read, perhaps by this very process, which stands still meanwhile.
    writeFileSync(filePath, text, { flush: true });
    rmSync(besidePath, { force: true });
  }
}
