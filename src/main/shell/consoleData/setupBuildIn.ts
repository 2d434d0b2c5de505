import { join } from 'node:path';
import { BUILD_IN_FOLDER } from '../../../common/preset/dataFiles';
import { desktop } from '../../../desktop/current';
import { handleRequest } from '../bridge';
import { joinUserDataPath } from '../userData';
import { createRefresh, readShippedFiles, replaceWhereChanged } from './shipped';

/** Lets pages ask for the built-in functions of this release. */
export function setupBuildIn(): void {
  const folder = joinUserDataPath(BUILD_IN_FOLDER);
  const refresh = createRefresh(folder, async () => {
    const system = desktop.os === 'darwin' ? 'mac' : 'win';
    // Nobody edits them, so the shipped ones take the place of all.
    for (const [name, content] of await readShippedFiles(BUILD_IN_FOLDER, system)) {
      await replaceWhereChanged(join(folder, name), content);
    }
  });
  handleRequest('BuildInUpdateData', refresh);
}
