/*
 * Regenerates the folders of shipped data under resources from lists of names and contents, with
 * paths relative to the working directory, so run it from the project root.
 */
import { mkdirSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { loadSource } from './loadSource.mjs';

/** Writes the presets and built-in functions that are shipped: node scripts/writeConsoleData.mjs */
const { createConsoleDataFiles } = await loadSource(
  'scripts/consoleData/createConsoleDataFiles.ts',
);
for (const [folder, files] of createConsoleDataFiles()) {
  const path = join('resources', folder);
  // Cleared first, or files that are no longer generated would stay.
  rmSync(path, { recursive: true, force: true });
  mkdirSync(path, { recursive: true });
  for (const [name, content] of files) writeFileSync(join(path, name), content);
}
