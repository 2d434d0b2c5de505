export const isMac = globalThis.api?.platform === 'darwin';
