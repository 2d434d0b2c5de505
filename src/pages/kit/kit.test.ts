import { expect, it } from 'vitest';
import { cn } from './cn';
import { getNameToIconUrlMapFromModules } from './getNameToIconUrlMapFromModules';
import { toPascalCase } from './icons/createMvIcon';

it('joins classes, the later of two for one property', () => {
  expect(cn('p-2 flex', false, null, ['a', { b: true, c: false }], 'p-4')).toBe('flex a b p-4');
});

it('names icons and pictures', () => {
  expect(toPascalCase('color-setting-line')).toBe('ColorSettingLine');
  expect(toPascalCase('two  words_filled')).toBe('TwoWordsFilled');
  const picture = (url: string) => ({ default: url });
  expect(
    getNameToIconUrlMapFromModules({
      '/assets/app/Capture One.PNG': picture('a'),
      'CapCut.png': picture('b'),
      '/other/CapCut.png': picture('c'),
    }),
  ).toEqual({ 'Capture One': 'a', CapCut: 'c' });
});
