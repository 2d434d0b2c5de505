/*
 * Turns Electron's file dialogs into the answers of `DesktopDialogs`, where undefined means that
 * nothing was chosen. Files and folders share `open` and differ in the properties they pass.
 */
import { type BaseWindow, dialog, type OpenDialogOptions, shell } from 'electron';
import type { DesktopDialogs, DesktopWindow } from '../desktop';
import type { ElectronWindow } from './electronWindow';

export function createElectronDialogs(): DesktopDialogs {
  async function open(
    parent: DesktopWindow | undefined,
    options: OpenDialogOptions,
  ): Promise<string[] | undefined> {
    const { canceled, filePaths } = await dialog.showOpenDialog(...withParent(parent, options));
    // An empty selection counts as cancelled, so an array that is returned has a first entry.
    return canceled || filePaths.length === 0 ? undefined : filePaths;
  }
  return {
    areMissing: () => false,
    async saveFile(parent, options) {
      const { canceled, filePath } = await dialog.showSaveDialog(...withParent(parent, options));
      return canceled || !filePath ? undefined : filePath;
    },
    openFiles: (parent, { multiple, ...options }) =>
      open(parent, {
        ...options,
        properties: multiple ? ['openFile', 'multiSelections'] : ['openFile'],
      }),
    chooseFolder: async (parent, options) =>
      (await open(parent, { ...options, properties: ['openDirectory', 'createDirectory'] }))?.[0],
    // `openPath` reports a failure in the text it resolves with, not by rejecting.
    openFolder: async path => (await shell.openPath(path)) === '',
  };
}

/** Electron tells by the number of arguments whether there is a parent. */
function withParent<Options>(
  parent: DesktopWindow | undefined,
  options: Options,
): [window: BaseWindow, options: Options] {
  // A parent must be an `ElectronWindow`, since its `native` window is what Electron takes.
  // Without a parent the array has one entry, not the two its type promises, hence the cast.
  return (parent ? [(parent as ElectronWindow).native, options] : [options]) as never;
}
