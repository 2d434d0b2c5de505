import type { BuiltInFunctionConfig } from '../../../../common/preset/builtIn';

/** The host application's shortcut for the function, which may differ with its language. */
export function getBuiltInFunctionShortcutBySystemLanguage(
  { localeShortcuts, systemLocaleShortcut, shortcut }: BuiltInFunctionConfig,
  languageCode: string,
): string | undefined {
  return (
    getShortcutBySystemLanguage(localeShortcuts, languageCode) ||
    systemLocaleShortcut ||
    shortcut?.default
  );
}

/** That of the same language elsewhere will do: for "zh-HK" the first Chinese one. */
function getShortcutBySystemLanguage(
  localeShortcuts: Readonly<Record<string, string>> = {},
  languageCode: string,
): string | undefined {
  const texts = Object.entries(localeShortcuts).map(
    ([locale, text]) => [normalizeLocale(locale), text] as const,
  );
  const code = normalizeLocale(languageCode);
  const [language = ''] = code.split('-');
  for (const wanted of [code, language].filter(Boolean)) {
    const text =
      texts.find(([locale]) => locale === wanted)?.[1] ||
      texts.find(([locale]) => locale.startsWith(`${wanted}-`))?.[1];
    if (text) return text;
  }
  return undefined;
}

function normalizeLocale(locale: string): string {
  return locale.trim().replaceAll('_', '-').toLowerCase();
}
