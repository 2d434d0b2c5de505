import { execFile } from 'node:child_process';

/** Answers the tool's standard output; rejects when it fails or takes too long. */
export function runSystemTool(file: string, args: string[], timeoutMs: number): Promise<string> {
  return new Promise((resolve, reject) => {
    execFile(file, args, { timeout: timeoutMs, killSignal: 'SIGKILL' }, (error, output) => {
      if (error) reject(error);
      else resolve(output);
    });
  });
}
