/*
 * Shows one notice for 2000 ms, its text and timer both kept on home.
 */
import type { TranslationKey } from '../../../common/translations';
import type { Home } from './createHome';

const NOTICE_MS = 2000;

/** Replaces any other notice. */
export function showNotice(home: Home, key: TranslationKey): void {
  // Otherwise the timer of the older notice would cut the new one short.
  clearTimeout(home.notice.timer);
  home.notice.text.value = key;
  home.notice.timer = setTimeout(() => clearNotice(home), NOTICE_MS);
}

export function clearNotice(home: Home): void {
  clearTimeout(home.notice.timer);
  home.notice.text.value = null;
}
