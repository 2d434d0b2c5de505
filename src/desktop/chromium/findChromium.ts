import { findOnPath } from './findOnPath';

/** The Chromium to use: the setting MORVANE_CHROMIUM, else the first one on PATH. */
export function findChromium(): string | undefined {
  return (
    process.env.MORVANE_CHROMIUM ||
    findOnPath('chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable')
  );
}
