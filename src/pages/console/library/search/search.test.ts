/*
 * Tests the search from its parts up to the whole: splitting shortcut texts, choosing one by
 * language, then searching a small tree by name and by pressed key. The tests share the silenced
 * console and the record that the logging module keeps of its last message.
 */
import { afterEach, expect, it, vi } from 'vitest';
import type { BuiltInFunctionConfig, BuiltInTreeNode } from '../../../../common/preset/builtIn';
import { getBuiltInFunctionShortcutBySystemLanguage } from './functionShortcut';
import { createBuiltInMixedSearchResults } from './searchFunctions';
import { getShortcutSearchCandidates } from './shortcutCandidates';

/**
 * Clearing forgets the calls but keeps the mock, so the console stays quiet in every test.
 */
const log = vi.spyOn(console, 'info').mockReturnValue();
afterEach(() => log.mockClear());

// Only the first key with a slash is split: "Ctrl/Cmd+K/L" keeps "K/L" in both results. In "Ctrl +
// /" the slash stands alone and is itself the key, and in "Shift+:" the plus before the colon
// shows that no label precedes it.
it.each([
  ['Windows: Ctrl+Z\r\nMac：Cmd+Z', ['Ctrl+Z', 'Cmd+Z']],
  ['Shift+:', ['Shift+:']],
  [':', [':']],
  ['Ctrl+[/]', ['Ctrl+[', 'Ctrl+]']],
  ['Ctrl/Cmd+K/L', ['Ctrl+K/L', 'Cmd+K/L']],
  ['Ctrl + /', ['Ctrl + /']],
  ['Ctrl++', ['Ctrl++']],
  ['\n ', []],
])('reads the shortcuts in %j', (text, shortcuts) => {
  expect(getShortcutSearchCandidates(text)).toEqual(shortcuts);
});

// The full code is tried before the bare language. "zh-HK" matches nothing, so "zh" takes the
// first locale that begins with "zh-"; an empty code leaves no locale to try.
it.each([
  ['zh-TW', 'Taiwan'],
  ['zh_cn', 'China'],
  ['zh-HK', 'China'],
  ['en-US', 'English'],
  // The text for "de" is empty.
  ['de', 'Austria'],
  ['fr', 'system'],
  ['', 'system'],
])('takes the shortcut for the system language %j', (languageCode, shortcut) => {
  // The order matters: "zh-CN" has to stand before "zh_TW" for "zh-HK" to give "China".
  const config: BuiltInFunctionConfig = {
    id: 1,
    localeShortcuts: {
      'zh-CN': 'China',
      zh_TW: 'Taiwan',
      en: 'English',
      de: '',
      'de-AT': 'Austria',
    },
    systemLocaleShortcut: 'system',
    shortcut: { default: 'default' },
  };
  expect(getBuiltInFunctionShortcutBySystemLanguage(config, languageCode)).toBe(shortcut);
  const { shortcut: byDefault } = config;
  expect(getBuiltInFunctionShortcutBySystemLanguage({ id: 1, shortcut: byDefault }, 'fr')).toBe(
    'default',
  );
});

const functions: Record<number, BuiltInFunctionConfig> = {
  1: { id: 1, text: 'Set the brush size', keyType: 'Rot', shortcut: { default: '[/]' } },
  2: { id: 2, text: 'Undo', shortcut: { default: 'Ctrl+Z\nShift+U' } },
  3: { id: 3, text: 'Background colour', shortcut: { default: 'Ctrl+B' } },
  4: { id: 4, text: 'Brush', shortcut: { default: 'B' } },
  5: { id: 5, text: 'Zoom in', shortcut: { default: 'Ctrl++' } },
  6: { id: 6, text: 'First page', shortcut: { default: 'Page Up' } },
};
const fn = (id: number): BuiltInTreeNode => ({ type: 'Function', id });
/**
 * Brush stands in both categories and is therefore listed twice; 99 has no config and is never
 * found.
 */
const nodes: BuiltInTreeNode[] = [
  { type: 'Category', key: 'all', children: [1, 2, 3, 4, 5].map(fn) },
  { type: 'Category', key: 'favourites', children: [fn(4), fn(99), fn(6)] },
];

/**
 * `pressed` is undefined without a shortcut result, and `toEqual` ignores undefined properties, so
 * expectations may leave it out.
 */
function search(query: string, shortcutKey = '', keyType: 'key' | 'rot' | null = null) {
  const { shortcutResult, fnResults, isOpen } = createBuiltInMixedSearchResults({
    nodes,
    functions,
    keyType,
    query,
    shortcutKey,
    getText: ({ id = 0 }) => functions[id]?.text ?? '',
    systemLanguageCode: 'en',
  });
  const { shortcutKey: shortcut, title } = shortcutResult ?? {};
  return { pressed: title && `${shortcut} ${title}`, typed: fnResults.map(f => f.title), isOpen };
}

it('finds functions by their names, whole names first', () => {
  // The tree has "Set the brush size" first, but the two whole names move ahead of it.
  const everywhere = ['Brush', 'Brush', 'Set the brush size'];
  expect(search(' BRUSH ')).toEqual({ typed: everywhere, isOpen: true });
  expect(search('size brush').typed).toEqual(['Set the brush size']);
  expect(search('brush sizes')).toEqual({ typed: [], isOpen: true });
  expect(search('brush', '', 'rot').typed).toEqual(['Set the brush size']);
  expect(search('  ')).toEqual({ typed: [], isOpen: false });
});

it.each([
  // Not the earlier Ctrl+B.
  ['B', 'B Brush'],
  ['CTRL', 'Ctrl+Z Undo'],
  ['Z', 'Ctrl+Z Undo'],
  [']', '] Set the brush size'],
  // Not the first of all combinations, which are written with a plus.
  ['+', 'Ctrl++ Zoom in'],
  ['PAGE UP', 'Page Up First page'],
  // Also where it is only a part of the name of a key.
  ['H', 'Shift+U Undo'],
  ['F5', undefined],
])('finds what the key %s does', (key, pressed) => {
  // A key that finds nothing leaves the search closed, unlike a typed text without results.
  expect(search('', key)).toEqual({ pressed, typed: [], isOpen: pressed !== undefined });
});

// The typed results drop whatever has the id of the shortcut result, so both places of Brush
// disappear from them.
it('shows a function that is found in both ways once', () => {
  expect(search('b', 'B')).toEqual({
    pressed: 'B Brush',
    typed: ['Set the brush size', 'Background colour'],
    isOpen: true,
  });
  // Brush is filtered out by key type before the shortcuts are compared, so B finds nothing here.
  expect(search('b', 'B', 'rot')).toEqual({ typed: ['Set the brush size'], isOpen: true });
});

// The search for B makes the last record differ from that for Z, whatever ran before. The two
// searches for Z differ only in the typed text, which the record does not hold, so the second is
// not logged.
it('tells the console once what a key has found', () => {
  search('', 'B');
  log.mockClear();
  search('', 'Z');
  search('z', 'Z');
  expect(log).toHaveBeenCalledOnce();
  expect(JSON.parse(log.mock.calls[0]?.[1])).toMatchObject({
    shortcutKey: 'Z',
    count: 1,
    exactCount: 0,
    fuzzyData: { result: { title: 'Undo' } },
  });
});
