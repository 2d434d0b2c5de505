import { fileURLToPath } from 'node:url';
import { runnerImport } from 'vite';

/** A TypeScript module of the project, for scripts that Node.js runs as they are. */
export async function loadSource(path) {
  const file = fileURLToPath(new URL(`../${path}`, import.meta.url));
  const { module } = await runnerImport(file, { configFile: false });
  return module;
}
