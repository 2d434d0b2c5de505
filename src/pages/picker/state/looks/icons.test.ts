/*
 * Holds the displayName of the icons in both modules to their export names, in the same order.
 */
import { expect, test } from 'vitest';
import * as sharedIcons from '../../../kit/icons/sharedIcons';
import * as icons from './icons';

test('every icon is known by the name under which it is imported', () => {
  const all = { ...icons, ...sharedIcons };
  expect(Object.values(all).map(icon => icon.displayName)).toEqual(Object.keys(all));
});
