import type { LogLevel } from '../../common/logLine';

/** The system runs as the host of the pickers: it has no console window. */
export const envMainOnlyColorPicker: boolean = true;

/** Level of every log output in a development run. */
export const envDevLogLevel: LogLevel = 'silly';
