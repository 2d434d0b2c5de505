import type { LogLevel } from '../../common/logLine';

/** The system runs as the host of the pickers: it has no console window, unless it is asked for. */
export const envMainOnlyColorPicker: boolean = process.env.MORVANE_CONSOLE !== '1';

/** Level of every log output in a development run. */
export const envDevLogLevel: LogLevel = 'silly';
