import { BUILD_IN_FOLDER } from '../../../common/preset/dataFiles';
import { desktop } from '../../../desktop/current';
import { handleRequest } from '../bridge';
import { changeDataFile, createRefresh, finishAll, readShippedFiles } from './shipped';

/** Lets pages ask for the built-in functions of this release. */
export function setupBuildIn(): void {
  const refresh = createRefresh(async () => {
    const system = desktop.os === 'darwin' ? 'mac' : 'win';
    const shipped = await readShippedFiles(BUILD_IN_FOLDER, system);
    // Nobody edits them, so the shipped ones take the place of all.
    await finishAll(
      [...shipped].map(([name, content]) =>
        changeDataFile(BUILD_IN_FOLDER, name, 'release', () => content),
      ),
    );
  });
  handleRequest('BuildInUpdateData', refresh);
}
