/**
 * The language of the system's own texts, as browsers name it: "de_AT.UTF-8" means "de". Only Chinese is
 * written in two ways, "zh-CN" and "zh-TW". The settings count in the order in which the system reads them.
 */
export function readLocale({ LC_ALL, LC_MESSAGES, LANG }: NodeJS.ProcessEnv): string {
  const [locale = ''] = (LC_ALL || LC_MESSAGES || LANG || '').split(/[.@]/);
  if (!/^[a-z]{2,3}(_[A-Z]{2})?$/.test(locale)) return 'en';
  const { language, script } = new Intl.Locale(locale.replace('_', '-')).maximize();
  if (language !== 'zh') return language;
  return script === 'Hant' ? 'zh-TW' : 'zh-CN';
}
