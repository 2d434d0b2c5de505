import { cp, mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { userConfigSaveFileName, userConfigSignalKey } from '../../common/userConfig';
import { installDesktop } from '../../desktop/current';
import { createRecordingDesktop } from '../../desktop/recording/createRecordingDesktop';
import { configureLanguage, initTranslations, setupI18n, t } from './i18n';
import { flushSignalFiles, loadFileSignal } from './signalStore';

let perUser: string;

beforeEach(async () => {
  perUser = await mkdtemp(join(tmpdir(), 'language-'));
});
afterEach(async () => {
  await flushSignalFiles();
  await rm(perUser, { recursive: true });
});

async function start(resources: string) {
  const system = createRecordingDesktop({
    app: { locale: 'de-DE', folders: { perUser, applicationData: '', resources } },
  });
  installDesktop(system);
  await initTranslations();
  setupI18n();
  return { page: system.windows.create({ width: 100, height: 100 }).page };
}

it('serves the ten languages to pages and speaks them itself', async () => {
  const { page } = await start('resources');
  expect(await page.request('I18nListLanguages')).toEqual([
    'de',
    'en',
    'es',
    'fr',
    'it',
    'ja',
    'ko',
    'ru',
    'zh-CN',
    'zh-TW',
  ]);
  expect(await page.request('I18nGetSystemLanguage')).toBe('de-DE');
  expect(await page.request('I18nLoadTranslations', 'fr')).toMatchObject({
    'DialogWindow.cancel': 'Annuler',
  });

  expect(t('DialogWindow.cancel')).toBe('Cancel');
  const switches = ['ja', 'de'].map(code => page.request('I18nSetMainLanguage', code));
  expect(await Promise.all(switches)).toEqual([true, true]);
  expect(t('DialogWindow.cancel')).toBe('Abbrechen');
  await page.request('I18nSetMainLanguage', 'de-DE');
  expect(t('DialogWindow.cancel')).toBe('Cancel');
});

it('answers an empty record for a file that it does not have or cannot read', async () => {
  const { page } = await start('resources');
  expect(await page.request('I18nLoadTranslations', '../../../package')).toEqual({});

  const folder = await mkdtemp(join(tmpdir(), 'translations-'));
  const { page: otherPage } = await start(folder);
  const errors = vi.spyOn(console, 'error').mockReturnValue();
  expect(await otherPage.request('I18nLoadTranslations', 'fr')).toEqual({});
  expect(errors).toHaveBeenCalledWith(expect.stringContaining('"fr"'), expect.any(Error));
  vi.restoreAllMocks();
  await rm(folder, { recursive: true });
});

it('stores what pages speak only while no language is configured that there is', async () => {
  const { page } = await start('resources');
  const stored = async () => {
    await flushSignalFiles();
    const file = { saveFileName: userConfigSaveFileName };
    return (await loadFileSignal(userConfigSignalKey, file)).content;
  };
  // Nobody has read the settings yet.
  await page.request('I18nSetMainLanguage', 'fr');
  expect(await stored()).toEqual({});
  await page.request('I18nSetMainLanguage', 'de');
  expect(await stored()).toEqual({ language: 'de' });
  for (const [code, language] of [
    ['fr', 'fr'],
    ['ja-JP', 'ja'],
    ['zh', 'zh-CN'],
    ['zh-Hans-HK', 'zh-CN'],
    ['zh-SG', 'zh-CN'],
    ['zh-TW', 'zh-TW'],
    ['zh-HK', 'zh-TW'],
    ['zh-Hant-TW', 'zh-TW'],
    ['fr-FR@euro', 'fr'],
    ['pt-BR', 'en'],
  ] as const) {
    configureLanguage(code);
    // Chosen before the page has heard of it.
    await page.request('I18nSetMainLanguage', 'en');
    expect(await stored()).toEqual({ language });
  }
});

it('keeps the configured language when its files could not be listed at the start', async () => {
  const resources = join(perUser, 'resources');
  const { page } = await start(resources);
  const file = { saveFileName: userConfigSaveFileName, content: { language: 'de' } };
  await loadFileSignal(userConfigSignalKey, file);
  await cp('resources/translations', join(resources, 'translations'), { recursive: true });
  await page.request('I18nListLanguages');
  await page.request('I18nSetMainLanguage', 'fr');
  await flushSignalFiles();
  expect((await loadFileSignal(userConfigSignalKey, file)).content).toEqual({ language: 'de' });
});
