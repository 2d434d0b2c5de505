/*
 * Exercises the card store from outside: each test edits through the store, then looks at the list
 * signal, the duplicate feedback and the messages on the bus. The store is shared module state, so
 * the list, the reader of removed ids and the recorded messages are reset before each test. The
 * feedback is not, and tests compare it with its value beforehand.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import german from '../../../../../resources/translations/messages/de.json';
import { testTransport } from '../../../../bridge/testTransport';
import { loadPageLanguage } from '../../../kit/translations';
import { type ColorPickerMessage, useMessageChannel as getBus } from '../messages/messageBus';
import { DEFAULT_SWATCH_CARDS } from './defaultSwatchCards';
import type { SwatchCardRecord } from './swatchCard';
import * as store from './swatchCardStore';

const { swatchCards, swatchCardDuplicateFeedback: feedback } = store;
const black = { l: 0, c: 0, h: 0 };
const white = { l: 1, c: 0, h: 0 };
const grey = { l: 0.6, c: 0, h: 0 };
const cards: SwatchCardRecord[] = [
  { id: 4, title: 'Ink', colors: [black, grey] },
  { id: 1, title: 'Paper', colors: [white] },
];

/** What the device service is told. */
const posted = vi.fn<(message: ColorPickerMessage) => void>();
// Subscribed once for the whole file; only the recorded calls are cleared between tests.
getBus().subscribe(posted);

beforeEach(() => {
  store.setSwatchCards(cards);
  store.setRemovedSwatchCardIdsReader(() => []);
  // Comes last, so that nothing from the setup or an earlier test is counted.
  posted.mockClear();
});

test('an edit reaches the list and the device service once; an edit without effect reaches neither', () => {
  store.renameSwatchCard(1, ' Snow ');
  expect(swatchCards.value.map(card => card.title)).toEqual(['Ink', 'Snow']);
  // The message carries the whole list after the edit, not just the changed card.
  expect(posted).toHaveBeenCalledExactlyOnceWith({
    type: 'sync',
    sender: 'web',
    payload: { key: 'ColorPickerSwatchCardsUpdate', data: { swatchCards: swatchCards.value } },
  });

  // The card already has this title, and the empty addition brings no card, so the count stays at
  // one.
  store.renameSwatchCard(1, 'Snow');
  store.addSwatchCards([]);
  expect(posted).toHaveBeenCalledOnce();
});

test('the device service is not told of cards that the user has not changed', async () => {
  store.setSwatchCards([]);
  expect(swatchCards.value).toEqual([]);
  // Seeding fills the list but counts as no edit by the user, so nothing is posted.
  await store.seedDefaultSwatchCardsIfEmpty();
  expect(swatchCards.value).toEqual(DEFAULT_SWATCH_CARDS);
  expect(posted).not.toHaveBeenCalled();
});

test('built-in cards get names in the language of the page, and keep them', async () => {
  // Seeds only when the list is empty, so a second call shows the titles that are already there.
  const seeTitles = async () => {
    await store.seedDefaultSwatchCardsIfEmpty();
    return swatchCards.value.map(({ title }) => title).join();
  };
  testTransport.answer('I18nLoadTranslations', () => german);
  await loadPageLanguage('de');
  store.setSwatchCards([]);
  const titles = 'Haut,Blüten,Wald,Pigmente,Berge,Stein,Dämmerung';
  expect(await seeTitles()).toBe(titles);
  testTransport.answer('I18nLoadTranslations', () => ({}));
  // The list is no longer empty at this point: the German titles stay although the page language
  // has changed.
  await loadPageLanguage('en');
  expect(await seeTitles()).toBe(titles);
});

test('new cards go to the front, each with an id that no card had in this layout edit', () => {
  // The highest id is 4, so 5 would be next, but 5 and 6 are reported as removed. A gets 7 and B
  // gets 8; B is put in front last and so leads the list.
  store.setRemovedSwatchCardIdsReader(() => [5, 6]);
  store.addSwatchCards([
    { title: 'A', colors: [] },
    { title: 'B', colors: [] },
  ]);
  expect(swatchCards.value.map(({ id, title }) => [id, title])).toEqual([
    [8, 'B'],
    [7, 'A'],
    [4, 'Ink'],
    [1, 'Paper'],
  ]);
  // Two cards added together make one message.
  expect(posted).toHaveBeenCalledOnce();
});

// Edits are wrapped in functions so that they run after the reset, not while the table is built.
// The insert names place 9, beyond the end, and is still reported as a duplicate. The transfer
// first gives card 1 a black of its own, at place 1, and clears the message which that causes.
test.each<[string, () => void, { cardId: number; colorIndex: number }]>([
  ['append', () => store.appendSwatchCardColor(0, grey), { cardId: 4, colorIndex: 1 }],
  ['insert anywhere', () => store.insertSwatchCardColor(0, 9, grey), { cardId: 4, colorIndex: 1 }],
  [
    'replace by itself',
    () => store.replaceSwatchCardColor(0, 0, black),
    { cardId: 4, colorIndex: 0 },
  ],
  [
    'transfer',
    () => {
      store.appendSwatchCardColor(1, black);
      posted.mockClear();
      store.transferSwatchCardColor(0, 0, 1, 0);
    },
    { cardId: 1, colorIndex: 1 },
  ],
])('%s: a colour that the card has is refused and reported each time', (_case, edit, report) => {
  // Earlier tests may have raised the nonce already, so only the step of one is checked. It tells
  // two otherwise equal refusals apart.
  const before = feedback.value?.nonce ?? 0;
  edit();
  expect(feedback.value).toEqual({ ...report, nonce: before + 1 });
  expect(posted).not.toHaveBeenCalled();
});

// In turn: no card at place 2, no colour at place 2, a transfer within one card, and no colour at
// place 5. Black is in card 0, yet none of these counts as a duplicate.
test('bad places change and report nothing', () => {
  const before = feedback.value;
  store.appendSwatchCardColor(2, black);
  store.replaceSwatchCardColor(0, 2, black);
  store.transferSwatchCardColor(0, 0, 0, 2);
  store.transferSwatchCardColor(0, 5, 1, 0);
  // The same object as before, so not even an equal report was sent again.
  expect(feedback.value).toBe(before);
  expect(swatchCards.value).toBe(cards);
});
