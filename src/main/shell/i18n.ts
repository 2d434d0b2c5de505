import { readdir, readFile } from 'node:fs/promises';
import { join } from 'node:path';
import {
  type TextValues,
  type TranslationKey,
  type Translations,
  type TranslationTexts,
  translate,
} from '../../common/translations';
import { desktop, perDesktop } from '../../desktop/current';
import { handleRequest } from './bridge';
import { logToErrorConsole } from './logger';

/** The texts of the main process itself, for native dialogs. */
const translations = perDesktop<Translations>(() => ({ language: 'en', texts: {}, fallback: {} }));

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
    await setLanguage(String(code));
    return true as const;
  });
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
  return names
    .filter(name => name.endsWith('.json'))
    .map(name => name.slice(0, -'.json'.length))
    .sort();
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
