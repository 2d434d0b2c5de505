interface ShortcutSearchLog {
  shortcutKey: string;
  systemLanguageCode: string;
  matches: { matchType: 'exact' | 'fuzzy' }[];
  /** The one that is shown. */
  match?: { matchType: 'exact' | 'fuzzy' };
}

let lastRecord = '';

/** On the page's console: why the pressed key has found this function. Searches that repeat are left out. */
export function logShortcutSearch({
  shortcutKey,
  systemLanguageCode,
  matches,
  match,
}: ShortcutSearchLog) {
  const exact = matches.filter(({ matchType }) => matchType === 'exact');
  const record = JSON.stringify({
    shortcutKey,
    normalizedShortcutKey: shortcutKey.replace(/\s/g, ''),
    systemLanguageCode,
    count: matches.length,
    exactCount: exact.length,
    fuzzyCount: matches.length - exact.length,
    returnedMatchType: match?.matchType ?? null,
    fuzzyData: matches[0],
    exactData: exact[0],
  });
  if (record === lastRecord) return;
  lastRecord = record;
  console.info('[built-in shortcut search]', record);
}
