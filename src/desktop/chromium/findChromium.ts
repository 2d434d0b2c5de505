import { findOnPath } from './findOnPath';

/** The Chromium to use: the setting MORVANE_CHROMIUM, else the first one on PATH. */
export function findChromium(): string | undefined {
  const { MORVANE_CHROMIUM: chosen } = process.env;
  return chosen
    ? findOnPath(chosen)
    : findOnPath('chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable');
}
