import { existsSync, readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';

/** Where package.json lies: above this file, as source and as built program. */
export function findProjectFolder(): string {
  let folder = dirname(fileURLToPath(import.meta.url));
  while (!existsSync(join(folder, 'package.json'))) {
    if (folder === dirname(folder)) throw new Error('package.json is missing');
    folder = dirname(folder);
  }
  return folder;
}

export function readProgramVersion(): string {
  return JSON.parse(readFileSync(join(findProjectFolder(), 'package.json'), 'utf8')).version;
}
