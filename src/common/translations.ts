import type english from '../../resources/translations/messages/en.json';

/** Every text that a page can ask for has its English wording in "en.json". */
export type TranslationKey = keyof typeof english;
export type TranslationTexts = Readonly<Record<string, string>>;
export type TextValues = Readonly<Record<string, string | number>>;

export interface Translations {
  language: string;
  texts: TranslationTexts;
  /** English, for the texts that the language lacks. */
  fallback: TranslationTexts;
}

/** A text without translation comes back as it is: names that users gave pass through here too. */
export function translate(
  { texts, fallback }: Translations,
  key: string,
  values: TextValues = {},
): string {
  const source = [texts, fallback].find(candidate => Object.hasOwn(candidate, key));
  return source ? formatText(source[key] ?? '', values) : key;
}

/** "%(title)s" stands for the value "title", "%%" for a percent sign. */
function formatText(text: string, values: TextValues): string {
  return text.replace(/%%|%\((\w+)\)[sd]/g, (placeholder, name: string | undefined) =>
    name === undefined ? '%' : String(values[name] ?? placeholder),
  );
}
