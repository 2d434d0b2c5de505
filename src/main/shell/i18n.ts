import { readdir, readFile } from 'node:fs/promises';
import { join } from 'node:path';
import {
  type TextValues,
  type TranslationKey,
  type Translations,
  type TranslationTexts,
  translate,
} from '../../common/translations';
import { userConfigSaveFileName, userConfigSignalKey } from '../../common/userConfig';
import { desktop, perDesktop } from '../../desktop/current';
import { handleRequest } from './bridge';
import { logger, logToErrorConsole } from './logger';
import { getSignal } from './sharedValues';
import type { ChangeReason } from './signalFile';
import { changeFileSignal } from './signalStore';

/** The texts of the main process itself, for native dialogs. */
const translations = perDesktop<Translations & { codes: string[] }>(() => ({
  language: 'en',
  texts: {},
  fallback: {},
  /** Of all languages that have texts, as their folder was read last: each time that texts are loaded. */
  codes: [],
}));

export function t(key: TranslationKey, values?: TextValues): string {
  return translate(translations, key, values);
}

export async function initTranslations(): Promise<void> {
  translations.fallback = await loadTexts('en');
}

export function setupI18n(): void {
  handleRequest('I18nListLanguages', listLanguages);
  handleRequest('I18nLoadTranslations', (_page, code) => loadTexts(String(code)));
  handleRequest('I18nGetSystemLanguage', () => desktop.app.getLocale());
  handleRequest('I18nSetMainLanguage', async (_page, code) => {
    // While the settings cannot be read, they may well name one.
    if (getSignal(userConfigSignalKey)) storeDefaultLanguage(String(code));
    await setLanguage(String(code));
    return true as const;
  });
}

/** Pages choose a language when the settings name none that there is; by now these may name one. */
function storeDefaultLanguage(code: string): void {
  changeConfiguredLanguage('default language', configured =>
    translations.codes.includes(configured) ? configured : code,
  );
}

/** For the user's settings, which all pages follow: "ja-JP" is stored as "ja" when only that has texts. */
export function configureLanguage(code: string): void {
  const { codes } = translations;
  const languageOf = (name: string) => name.split('-')[0];
  const similar =
    codes.find(known => readWriting(known) === readWriting(code)) ??
    codes.find(known => languageOf(known) === languageOf(code)) ??
    code;
  changeConfiguredLanguage('language', () => (codes.includes(code) ? code : similar));
}

/** Chinese is written in two ways: in Hong Kong as in Taiwan, in Singapore as in China. */
function readWriting(code: string): string {
  try {
    const { language, script } = new Intl.Locale(code).maximize();
    return `${language}-${script}`;
  } catch {
    // Some systems tell more than a language: "de-DE@euro".
    return code;
  }
}

function changeConfiguredLanguage(
  reason: ChangeReason,
  choose: (configured: string) => string,
): void {
  const file = { saveFileName: userConfigSaveFileName, content: {} };
  changeFileSignal(userConfigSignalKey, file, reason, content => {
    const { language = '' } = content as { language?: string };
    const chosen = choose(language);
    return chosen === language ? content : { ...(content as object), language: chosen };
  }).catch(error => logger.error('[i18n] the language could not be stored:', error));
}

async function setLanguage(language: string): Promise<void> {
  translations.language = language;
  const texts = await loadTexts(language);
  // A later switch may have overtaken this one.
  if (translations.language === language) translations.texts = texts;
}

function messagesDir(): string {
  return join(desktop.app.folders.resources, 'translations', 'messages');
}

async function listLanguages(): Promise<string[]> {
  const names = await readdir(messagesDir());
  translations.codes = names
    .filter(name => name.endsWith('.json'))
    .map(name => name.slice(0, -'.json'.length))
    .sort();
  return translations.codes;
}

/** Empty for a language that has no file: its texts show in English. */
async function loadTexts(code: string): Promise<TranslationTexts> {
  try {
    // A code from a page or the device service must not lead out of the folder.
    if (!(await listLanguages()).includes(code)) return {};
    return JSON.parse(await readFile(join(messagesDir(), `${code}.json`), 'utf8'));
  } catch (error) {
    logToErrorConsole(`[i18n] translations of "${code}" could not be loaded:`, error);
    return {};
  }
}
