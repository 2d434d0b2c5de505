import { expect, test } from 'vitest';
import { readLocale } from './readLocale';

test.each([
  [{ LANG: 'de_DE.UTF-8' }, 'de'],
  [{ LANG: 'de_DE.UTF-8', LC_MESSAGES: 'ja_JP.eucJP', LC_ALL: '' }, 'ja'],
  [{ LANG: 'ca_ES@valencia' }, 'ca'],
  [{ LANG: 'zh_CN.UTF-8' }, 'zh-CN'],
  [{ LANG: 'zh_HK.UTF-8' }, 'zh-TW'],
  [{ LANG: 'C.UTF-8' }, 'en'],
  [{}, 'en'],
])('%j means %s', (environment, locale) => {
  expect(readLocale(environment)).toBe(locale);
});
