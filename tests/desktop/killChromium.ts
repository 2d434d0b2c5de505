import { execFileSync } from 'node:child_process';
import { expect } from 'vitest';

/**
 * Ends the Chromium whose files lie in that folder, or only its processes of that type: those of pages
 * are of the type "renderer".
 */
export async function killChromium(folder: string, type?: string): Promise<void> {
  const find = () =>
    execFileSync('ps', ['-eo', 'pid,args'], { encoding: 'utf8' })
      .split('\n')
      .filter(line => line.includes(`--user-data-dir=${folder}`))
      .filter(line => /--type=(\S+)/.exec(line)?.[1] === type);
  // It may be about to start again.
  await expect.poll(find).not.toEqual([]);
  for (const line of find()) {
    try {
      process.kill(Number.parseInt(line, 10), 'SIGKILL');
    } catch {
      // It has ended with the one before.
    }
  }
}
