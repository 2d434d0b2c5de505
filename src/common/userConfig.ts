/** The user's settings: one file-backed record that every page and the main process share. */
export const userConfigSignalKey = 'file.user-config';
export const userConfigSaveFileName = 'user-config';
