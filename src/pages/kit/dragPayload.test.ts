/*
 * Tries the check that recognises a drag payload on what the builder makes and on data that merely
 * resembles it.
 */
import { expect, it } from 'vitest';
import { createDndPayload, isDndPayload } from './dragPayload';

const source = { id: 'a', type: 'card' };

it('knows its own payloads by their type', () => {
  const payload = createDndPayload('card', source, { scope: 'board' });
  expect(payload.scope).toBe('board');
  expect(isDndPayload(payload, 'card')).toBe(true);
  expect(isDndPayload(payload, 'row')).toBe(false);
});

// The builder spreads the further fields first and writes its own over them, so neither "row" nor
// false survives here.
it('lets no further field replace those of the protocol', () => {
  const payload = createDndPayload('card', source, { type: 'row', dndProtocol: false });
  expect(isDndPayload(payload, 'card')).toBe(true);
});

it.each([
  ['nothing', undefined],
  ['text', 'card'],
  ['no mark', { type: 'card', source }],
  ['no source', { dndProtocol: true, type: 'card', source: null }],
  [
    'a source without text id',
    { dndProtocol: true, type: 'card', source: { id: 1, type: 'card' } },
  ],
])('refuses data with %s', (_, data) => {
  expect(isDndPayload(data, 'card')).toBe(false);
});
