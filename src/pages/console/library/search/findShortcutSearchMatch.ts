import { normalizeShortcutText, splitShortcutText } from '../../shortcutText/shortcutText';
import { getShortcutTokenAliases } from '../../shortcutText/shortcutTokens';
import { getShortcutSearchCandidates } from './shortcutCandidates';

export interface ShortcutSearchMatch {
  shortcut: string;
  /** "fuzzy" when the shortcut has other keys, too. */
  matchType: 'exact' | 'fuzzy';
}

/** Whether a function's shortcut text holds the pressed key; a shortcut of that key alone is preferred. */
export function findShortcutSearchMatch(
  shortcutText: string,
  pressedKey: string,
): ShortcutSearchMatch | null {
  const names = getShortcutTokenAliases(pressedKey);
  const found = getShortcutSearchCandidates(shortcutText)
    .map(shortcut => ({ shortcut, keys: splitShortcutText(normalizeShortcutText(shortcut)) }))
    .filter(({ keys }) => keys.some(key => names.includes(key.replace(/\s/g, ''))));
  const exact = found.find(({ keys }) => keys.length === 1);
  const match = exact ?? found[0];
  return match ? { shortcut: match.shortcut, matchType: exact ? 'exact' : 'fuzzy' } : null;
}
