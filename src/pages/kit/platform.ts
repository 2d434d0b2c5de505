/** Of Node.js: "win32", "darwin", "linux"; empty in tests without a main process. */
export const platform = globalThis.api?.platform ?? '';
export const isMac = platform === 'darwin';
