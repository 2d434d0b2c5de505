/*
 * Checks that the UUIDs are distinct and well formed, also across refills of the random bytes.
 */
import { expect, test } from 'vitest';
import { randomUuid } from './randomUuid';

test('every text is a random UUID of its own', () => {
  // At 16 bytes each, 3000 texts take 48000 bytes. The store holds 16384, enough for 1024 texts,
  // so it is filled three times.
  const texts = Array.from({ length: 3000 }, randomUuid);
  expect(new Set(texts).size).toBe(texts.length);
  const version4 = /^[0-9a-f]{8}-[0-9a-f]{4}-4[0-9a-f]{3}-[89ab][0-9a-f]{3}-[0-9a-f]{12}$/;
  expect(texts.filter(text => !version4.test(text))).toEqual([]);
});
