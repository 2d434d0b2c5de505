import { expect, test } from 'vitest';
import { readLocale } from './readLocale';

test.each([
  [{ LANG: 'de_DE.UTF-8' }, 'de-DE'],
  [{ LANG: 'de_DE.UTF-8', LC_MESSAGES: 'ja_JP.eucJP', LC_ALL: '' }, 'ja-JP'],
  [{ LANG: 'ca_ES@valencia' }, 'ca-ES'],
  [{ LANG: 'C.UTF-8' }, 'en-US'],
  [{}, 'en-US'],
])('%j means %s', (environment, locale) => {
  expect(readLocale(environment)).toBe(locale);
});
