import {
  existsSync,
  mkdirSync,
  readFileSync,
  realpathSync,
  renameSync,
  rmSync,
  statSync,
  writeFileSync,
} from 'node:fs';
import { dirname } from 'node:path';
import { mergeChanges } from './mergeChanges';

/**
 * Does to a JSON file what was changed from `before` to `after`, and returns only then. Fails where the file
 * makes no sense.
 */
export function writeDocumentNow(path: string, before: unknown, after: unknown): void {
  const existing = existsSync(path) ? realpathSync(path) : undefined;
  const present = existing && JSON.parse(readFileSync(existing, 'utf8').replace(/^\uFEFF/, ''));
  const content = present ? mergeChanges(before, after, present) : after;
  const filePath = existing ?? path;
  mkdirSync(dirname(filePath), { recursive: true });
  // A write that has begun before may still use the usual name.
  const besidePath = `${filePath}.${process.pid}.last.tmp`;
  const mode = existing && statSync(existing).mode;
  const text = `${JSON.stringify(content, null, 2)}\n`;
  writeFileSync(besidePath, text, { mode, flush: true });
  try {
    renameSync(besidePath, filePath);
  } catch {
    // Windows replaces no file that is being read, perhaps by this very process, which stands still meanwhile.
    writeFileSync(filePath, text, { flush: true });
    rmSync(besidePath, { force: true });
  }
}
