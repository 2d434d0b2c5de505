/*
 * Tests how `translate` fills in texts, then holds each translation file on disk against the
 * English one. A new file in the folder is covered without a change here.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { describe, expect, it } from 'vitest';
import { type TranslationTexts, translate } from './translations';

/**
 * The slash at the end matters: without it, names would be resolved against the parent folder.
 */
const folder = new URL('../../resources/translations/messages/', import.meta.url);
const files = Object.fromEntries(
  readdirSync(folder).map(name => [
    name.replace('.json', ''),
    JSON.parse(readFileSync(new URL(name, folder), 'utf8')) as TranslationTexts,
  ]),
);

describe('translate', () => {
  const translations = {
    language: 'de',
    texts: { 'Tab.clear': '%(title)s zu 100%% leeren (%(count)d)' },
    fallback: { 'Tab.clear': 'Clear %(title)s', 'Tab.add': 'Add' },
  };

  // In the first row the title itself looks like a placeholder. It stays as it is, because
  // inserted values are not searched again. A key found in neither language comes back whole, with
  // even its "%%" untouched.
  it.each([
    [
      'fills in the values',
      'Tab.clear',
      { title: '%(count)d %%', count: 3 },
      '%(count)d %% zu 100% leeren (3)',
    ],
    [
      'leaves a placeholder without value',
      'Tab.clear',
      { title: 'A' },
      'A zu 100% leeren (%(count)d)',
    ],
    ['falls back to English', 'Tab.add', {}, 'Add'],
    [
      'returns names of users untouched',
      'My.Preset: 100%% %(title)s',
      { title: 'A' },
      'My.Preset: 100%% %(title)s',
    ],
    ['knows no inherited keys', 'constructor', {}, 'constructor'],
  ])('%s', (_what, key, values, text) => {
    expect(translate(translations, key, values)).toBe(text);
  });
});

describe('the translation files', () => {
  const english = files.en ?? {};
  // Sorted, as a translation may put its placeholders in another order; one that is missing, added
  // or doubled still shows.
  const placeholders = (text = '') => text.match(/%\(\w+\)[sd]|\{\w+\}/g)?.sort() ?? [];

  it.each(Object.entries(files))('%s has the English keys and placeholders', (_code, texts) => {
    // Compares lists, so the keys must also stand in the order of the English file.
    expect(Object.keys(texts)).toEqual(Object.keys(english));
    for (const [key, text] of Object.entries(texts)) {
      expect(text.trim(), key).not.toBe('');
      expect(placeholders(text), key).toEqual(placeholders(english[key]));
    }
  });

  it.each(Object.entries(files))('%s lets lines end at the right places', (_code, texts) => {
    for (const [key, text] of Object.entries(texts)) {
      // At a plain space, a line could end between a number and its percent sign.
      expect(text, key).not.toMatch(/\d %/);
      // Names of functions stand on cards that are no wider.
      if (key.startsWith('id')) expect(text, key).not.toMatch(/\p{L}{15}/u);
    }
  });
});
