/*
 * Checks small helpers of the pages, each by a few inputs and the exact result.
 */
import { expect, it, vi } from 'vitest';
import { cn } from './cn';
import { debounce } from './debounce';
import { getNameToIconUrlMapFromModules } from './getNameToIconUrlMapFromModules';
import { toPascalCase } from './icons/createMvIcon';
import { foldForSearch } from './translations';

it('joins classes, the later of two for one property', () => {
  expect(cn('p-2 flex', false, null, ['a', { b: true, c: false }], 'p-4')).toBe('flex a b p-4');
});

it('finds what is typed in a text that tells where its lines may end', () => {
  // The soft hyphen is dropped and the no-break space becomes a plain one, so typed text can
  // match.
  expect(foldForSearch('Ebenen\u00addeckkraft 20\u00a0%')).toBe('ebenendeckkraft 20 %');
});

it('names icons and pictures', () => {
  expect(toPascalCase('color-setting-line')).toBe('ColorSettingLine');
  expect(toPascalCase('two  words_filled')).toBe('TwoWordsFilled');
  const picture = (url: string) => ({ default: url });
  // The ending goes in capitals, too. Two paths lead to the name "CapCut", and the later one wins.
  expect(
    getNameToIconUrlMapFromModules({
      '/assets/app/Capture One.PNG': picture('a'),
      'CapCut.png': picture('b'),
      '/other/CapCut.png': picture('c'),
    }),
  ).toEqual({ 'Capture One': 'a', CapCut: 'c' });
});

it('runs a debounced action once, for the last call, unless it is cancelled', () => {
  vi.useFakeTimers();
  const action = vi.fn();
  const debounced = debounce(action, 100);
  // Each call comes 99 ms after the one before, 1 ms short of the wait, and starts it anew. So
  // nothing has run after 297 ms, and 1 ms more runs the action for "red".
  for (const text of ['r', 're', 'red']) {
    debounced(text);
    vi.advanceTimersByTime(99);
  }
  expect(action).not.toHaveBeenCalled();
  vi.advanceTimersByTime(1);
  debounced('green');
  debounced.cancel();
  vi.runAllTimers();
  expect(action.mock.calls).toEqual([['red']]);
  vi.useRealTimers();
});
