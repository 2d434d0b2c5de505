import type { ColorWheelStyle } from '../../../../common/picker/colorModes';

/** The tablet driver's own interface, or the pen input of the operating system. */
export type PenInputMode = 'wintab' | 'ink';
export const DEFAULT_PEN_INPUT_MODE: PenInputMode = 'ink';

// The main process gives neither value: they serve addresses written by hand.

export function readInitialPenInputModeFromLocation(): PenInputMode {
  const mode = readPageQuery('penInputMode');
  return isPenInputMode(mode) ? mode : DEFAULT_PEN_INPUT_MODE;
}

export function readInitialWheelStyleFromLocation(): ColorWheelStyle | undefined {
  const style = readPageQuery('wheelStyle');
  return style === 'bar' || style === 'ring' ? style : undefined;
}

export function isPenInputMode(value: unknown): value is PenInputMode {
  return value === 'wintab' || value === 'ink';
}

function readPageQuery(key: string): string | null {
  const isInPage = typeof location !== 'undefined';
  return isInPage ? new URLSearchParams(location.search).get(key) : null;
}
