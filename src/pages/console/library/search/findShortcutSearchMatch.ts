import { normalizeShortcutText } from '../../shortcutText/shortcutText';
import { getShortcutTokenAliases } from '../../shortcutText/shortcutTokens';
import { getShortcutSearchCandidates } from './shortcutCandidates';

export interface ShortcutSearchMatch {
  shortcut: string;
  /** "fuzzy" when the key's name stands anywhere in the shortcut: S also finds Shift+A. */
  matchType: 'exact' | 'fuzzy';
}

/** Whether a function's shortcut text holds the pressed key; a shortcut of that key alone is preferred. */
export function findShortcutSearchMatch(
  shortcutText: string,
  pressedKey: string,
): ShortcutSearchMatch | null {
  const names = getShortcutTokenAliases(pressedKey).filter(Boolean);
  const candidates = getShortcutSearchCandidates(shortcutText).map(shortcut => ({
    shortcut,
    text: normalizeShortcutText(shortcut).replace(/\s/g, ''),
  }));
  const exact = candidates.find(({ text }) => names.includes(text));
  const match = exact ?? candidates.find(({ text }) => names.some(name => holdsKey(text, name)));
  return match ? { shortcut: match.shortcut, matchType: exact ? 'exact' : 'fuzzy' } : null;
}

/** Between other keys, "+" is no key. */
function holdsKey(shortcut: string, name: string): boolean {
  return name === '+' ? shortcut.endsWith('++') : shortcut.includes(name);
}
