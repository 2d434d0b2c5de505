/*
 * A Vite plugin that compiles the AssemblyScript file behind an import ending in "?assembly" and
 * answers with a module whose default export is an address. While serving, the address holds the
 * whole compiled module as a data URL; in a build it points to an emitted file.
 */
import { basename, dirname } from 'node:path';
import asc from 'assemblyscript/asc';
import type { Plugin } from 'vite';

const QUERY = '?assembly';

/** `import address from './mask.ts?assembly'` compiles AssemblyScript and gives the module's address. */
export function assemblyScript(): Plugin {
  let isBuild = false;
  return {
    name: 'assembly-script',
    // Vite calls this before it loads any module, so the handler below can rely on isBuild.
    configResolved({ command }) {
      isBuild = command === 'build';
    },
    load: {
      filter: { id: /\?assembly$/ },
      async handler(id) {
        const file = id.slice(0, -QUERY.length);
        // Vite knows the import only with its query, so the source itself has to be named for
        // changes to be noticed.
        this.addWatchFile(file);
        const source = await compile(file);
        if (!isBuild) {
          const address = `data:application/wasm;base64,${Buffer.from(source).toString('base64')}`;
          return `export default ${JSON.stringify(address)};`;
        }
        const name = `${basename(file, '.ts')}.wasm`;
        const reference = this.emitFile({ type: 'asset', name, source });
        // The final file name is not settled yet; the bundler puts the address in place of this
        // expression later.
        return `export default import.meta.ROLLUP_FILE_URL_${reference};`;
      },
    },
  };
}

async function compile(file: string): Promise<Uint8Array> {
  let module: Uint8Array | undefined;
  // "abort=" drops the import of an abort function, which whoever loads the module would otherwise
  // have to supply.
  const options = [
    '--optimize',
    '--runtime',
    'stub',
    '--use',
    'abort=',
    '--outFile',
    'module.wasm',
  ];
  const { error, stderr } = await asc.main(
    [basename(file), '--baseDir', dirname(file), ...options],
    {
      // Keeps the result in memory, so module.wasm never reaches the disk.
      writeFile(_name, contents) {
        module = contents as Uint8Array;
      },
    },
  );
  if (error || !module) throw new Error(`${file} does not compile:\n${stderr.toString()}`);
  return module;
}
