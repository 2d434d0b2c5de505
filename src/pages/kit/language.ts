import { computed } from '@preact/signals-react';
import { createIpcSignal } from './createIpcSignal';
import { logger } from './logger';
import { storageState } from './storageState';
import { getPageLanguage, loadPageLanguage, settleLanguage } from './translations';
import { userConfigIsLoading, userConfigLanguageCode } from './userConfig';

interface LanguageInfo {
  codes: string[];
  systemLanguageCode: string;
  /** Some page has settled its language. */
  isReady: boolean;
}

const LANGUAGE_INFO_KEY = 'store.language-info';

/** Filled once by the first page that starts. */
export const languageInfoSignal = createIpcSignal<LanguageInfo>(LANGUAGE_INFO_KEY, {
  codes: [],
  systemLanguageCode: '',
  isReady: false,
});

export const languageCodes = computed(() => languageInfoSignal.value.codes);
export const systemLanguageCode = computed(() => languageInfoSignal.value.systemLanguageCode);
export const languageIsReady = computed(() => languageInfoSignal.value.isReady);

async function initLanguageInfo(): Promise<void> {
  if (isComplete(languageInfoSignal.peek())) return;
  const [stored, codes, systemLanguageCode] = await Promise.all([
    api.ipcSignal.get(LANGUAGE_INFO_KEY) as Promise<LanguageInfo | undefined>,
    api.i18n.listLanguages(),
    api.i18n.getSystemLanguage(),
  ]);
  // An earlier page has filled it; the signal may hear of that only after this.
  const info = languageInfoSignal.peek();
  if (isComplete(stored) || isComplete(info)) return;
  languageInfoSignal.value = { ...info, codes, systemLanguageCode };
}

function isComplete(info: LanguageInfo | undefined): boolean {
  return Boolean(info?.codes.length && info.systemLanguageCode);
}

/** Chooses and applies the language of the interface; the main process stores it when none was stored. */
export async function setLanguageFromUserConfig(): Promise<void> {
  // All that an effect is to follow is read before the first wait.
  const systemCode = systemLanguageCode.value;
  const codes = languageCodes.value;
  if (!systemCode || codes.length === 0) return;
  if (userConfigIsLoading.value) {
    if (!storageState.value.isUnreadable) return;
    await applyLanguage(findLanguage(systemCode));
    settleLanguage();
    return;
  }

  const configured = userConfigLanguageCode.value;
  if (configured !== getPageLanguage()) {
    await applyLanguage(findLanguage(configured, systemCode));
  }
  settleLanguage();
  const info = languageInfoSignal.value;
  if (!info.isReady) languageInfoSignal.value = { ...info, isReady: true };
}

/** The first that there is. */
function findLanguage(...wanted: string[]): string {
  return wanted.find(code => languageCodes.peek().includes(code)) ?? 'en';
}

async function applyLanguage(code: string): Promise<void> {
  document.documentElement.lang = code;
  // Both are asked at once: in quick changes a language that loads late would be the last to ask.
  await Promise.all([loadPageLanguage(code), api.i18n.setMainLanguage(code)]);
}

/** The name of a language in that language: "Français". */
export function languageDisplayName(code: string): string {
  const name = nameInItself(code)
    .replaceAll('中文（中国）', '简体中文')
    .replaceAll('中文（台灣）', '繁體中文');
  return name ? name.charAt(0).toLocaleUpperCase(code) + name.slice(1) : code;
}

function nameInItself(code: string): string {
  try {
    return new Intl.DisplayNames([code], { type: 'language', fallback: 'none' }).of(code) ?? '';
  } catch {
    return '';
  }
}

initLanguageInfo().catch(error => logger.error('[language] no language information:', error));
