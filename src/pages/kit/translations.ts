import { signal } from '@preact/signals-react';
import english from '../../../resources/translations/messages/en.json';
import {
  type TextValues,
  type TranslationKey,
  type Translations,
  translate,
} from '../../common/translations';

const languageCodeMap: Readonly<Record<string, string>> = { zh: 'zh-CN' };

const translations = signal<Translations>({ language: 'en', texts: english, fallback: english });
let wantedLanguage = 'en';

export let settleLanguage = (): void => {};
/** The page speaks the user's language; until then, it speaks English. */
export const languageIsSettled = new Promise<void>(resolve => {
  settleLanguage = resolve;
});

/** The text in the page's language; a component that shows it follows the language. */
export function t(key: TranslationKey, values?: TextValues): string {
  return translate(translations.value, key, values);
}

/** For names that may be a key or the user's own words. */
export function translateName(name: string, defaultText = name): string {
  const text = translate(translations.value, name);
  return text === name ? defaultText : text;
}

/** As one would type it: without the hyphens and spaces that tell where a text may end its line. */
export function toTypedText(text: string): string {
  return text.replaceAll('\u00ad', '').replaceAll('\u00a0', ' ');
}

export function foldForSearch(text: string): string {
  return toTypedText(text).replace(/\s+/g, ' ').trim().toLowerCase();
}

export function getPageLanguage(): string {
  return translations.value.language;
}

export async function loadPageLanguage(language: string): Promise<void> {
  wantedLanguage = language;
  const texts = await api.i18n.loadTranslations(languageCodeMap[language] ?? language);
  // A later switch may have overtaken this one. And who follows the language may ask for the present one.
  if (wantedLanguage !== language || translations.peek().language === language) return;
  translations.value = { language, texts, fallback: english };
}
