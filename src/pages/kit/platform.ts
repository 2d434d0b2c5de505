/** Of Node.js: "win32", "darwin", "linux"; empty in tests without a main process. */
export const platform = globalThis.api?.platform ?? '';
export const isMac = platform === 'darwin';

/** A window that changes in steps then shows how it is cut. */
export const areWindowsCut = globalThis.api?.windowsAreCut === true;
