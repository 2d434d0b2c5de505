/*
 * Checks that page language and texts follow the configuration, the language of the system and the
 * list of available languages. The tests play the main process: they answer requests and emit new
 * signal values through the test transport, then wait until the document shows the result. Modules
 * and rendered component are set up once, so a test starts with the state that the one before has
 * left, and their order matters.
 */
import { flushSync } from 'react-dom';
import { createRoot } from 'react-dom/client';
import { beforeAll, expect, it } from 'vitest';
import { testTransport } from '../../bridge/testTransport';
import { t, translateName } from './translations';

/**
 * Attribute and text together, so that a wait ends when both have changed.
 */
const shown = () => [document.documentElement.lang, t('DialogWindow.cancel')];
const configured = (code: string) => {
  const value = {
    saveFileName: 'user-config',
    content: { language: code, viewMode: 'list' },
    isLoaded: true,
  };
  testTransport.emit('IpcSignalUpdated', { key: 'file.user-config', value });
};

/**
 * Just the types are imported here; the modules themselves must load after the answer "ja" has
 * been set.
 */
let language: typeof import('./language');
let userConfig: typeof import('./userConfig');

beforeAll(async () => {
  // These ask the main process while they load.
  testTransport.answer('I18nGetSystemLanguage', () => 'ja');
  language = await import('./language');
  userConfig = await import('./userConfig');
  const { LanguageSync } = await import('./LanguageSync');
  // The element is never put into the document, as the tests look at the page's language and not
  // at what is drawn.
  flushSync(() => createRoot(document.createElement('div')).render(<LanguageSync />));
});

it('starts a new installation in the language of the system, and leaves it to others to store it', async () => {
  await expect.poll(shown).toEqual(['ja', 'キャンセル']);
  await expect.poll(() => language.languageIsReady.value).toBe(true);
  expect(userConfig.userConfig.value).toEqual({});
  expect(testTransport.sentOn('I18nSetMainLanguage').at(-1)).toEqual(['ja']);
});

it('follows the configuration, and replaces a language that it does not have', async () => {
  configured('fr');
  await expect.poll(shown).toEqual(['fr', 'Annuler']);
  userConfig.setUserConfig('language', 'zh-TW');
  await expect.poll(shown).toEqual(['zh-TW', '取消']);
  // Setting one key must leave the others of the configuration in place.
  expect(userConfig.getUserConfig('viewMode')).toBe('list');

  testTransport.emit('IpcSignalUpdated', {
    key: 'store.language-info',
    value: { codes: ['de', 'en'], systemLanguageCode: 'de-DE', isReady: true },
  });
  // The system's German is on the list, yet an unknown code ends in English.
  configured('xx');
  await expect.poll(shown).toEqual(['en', 'Cancel']);
});

it('shows names of users as they are', () => {
  expect(translateName('100% DialogWindow.cancel: a')).toBe('100% DialogWindow.cancel: a');
  // Relies on the English that the test before has left. A key is translated when it is the whole
  // name, not when it is a part of it.
  expect(translateName('DialogWindow.cancel')).toBe('Cancel');
  expect(translateName('id99', 'Brush')).toBe('Brush');
});

it.each([
  ['fr', 'Français'],
  ['zh-CN', '简体中文'],
  ['zh-TW', '繁體中文'],
  ['no language', 'no language'],
])('offers %s as %s', (code, name) => {
  expect(language.languageDisplayName(code)).toBe(name);
});

it('ends in the last of several languages, whichever loads first', async () => {
  testTransport.emit('IpcSignalUpdated', {
    key: 'store.language-info',
    value: { codes: ['de', 'fr'], systemLanguageCode: 'de', isReady: true },
  });
  // A placeholder for the type checker; the promise below puts its resolver here at once.
  let loadFrench = (_texts: Record<string, string>) => {};
  const french = new Promise<Record<string, string>>(resolve => {
    loadFrench = resolve;
  });
  testTransport.answer('I18nLoadTranslations', code =>
    code === 'fr' ? french : { 'DialogWindow.cancel': 'Abbrechen' },
  );
  // French is asked for first, but its texts are held back until German is shown.
  configured('fr');
  configured('de');
  await expect.poll(shown).toEqual(['de', 'Abbrechen']);
  loadFrench({ 'DialogWindow.cancel': 'Annuler' });
  // Lets the late French texts be handled first. Polling would not do, since the expected state
  // already holds and would pass at once.
  await new Promise(resolve => setTimeout(resolve));
  expect(shown()).toEqual(['de', 'Abbrechen']);
  expect(testTransport.sentOn('I18nSetMainLanguage').at(-1)).toEqual(['de']);
});

// The configuration counts as not loaded and the storage as unreadable, so the French set just
// before must give way to the system's Japanese.
it('takes the language of the system while the settings cannot be read', async () => {
  testTransport.emit('IpcSignalUpdated', {
    key: 'store.language-info',
    value: { codes: ['fr', 'ja'], systemLanguageCode: 'ja', isReady: true },
  });
  configured('fr');
  const value = { saveFileName: 'user-config', content: {}, isLoaded: false };
  testTransport.emit('IpcSignalUpdated', { key: 'file.user-config', value });
  testTransport.emit('IpcSignalUpdated', {
    key: 'store.storage-state',
    value: { isUnreadable: true, isUnsaved: false },
  });
  await expect.poll(() => document.documentElement.lang).toBe('ja');
  // A configuration that is loaded counts again, although the storage state has not been reported
  // as readable since.
  configured('fr');
  await expect.poll(() => document.documentElement.lang).toBe('fr');
});
