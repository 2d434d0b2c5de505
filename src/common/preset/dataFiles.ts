// The files of the key-mapping console in the user-data folder. Their shipped originals lie in folders
// of the same names among the resources; those of the built-in functions in one folder for each system.

export const PRESET_FOLDER = 'presets';
export const SCENE_LIST_FILE_NAME = 'scene-list';
export const SCENE_LIST_SIGNAL_KEY = 'file.scene-list';
export const BUILD_IN_FOLDER = 'build-in';
export const SCENE_MANIFEST_FILE_NAME = 'scene-manifest';
/** In both folders: the release whose data lies there. */
export const DATA_VERSION_FILE_NAME = 'data-version';

/** A release that changes the shipped files gets new versions here. */
export const presetUpdateDataVersion = '2026.06.01-1';
export const buildInUpdateDataVersion = '2026.06.01-1';
