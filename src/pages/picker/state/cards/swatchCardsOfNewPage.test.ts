import { expect, test, vi } from 'vitest';
import { testTransport } from '../../../../bridge/testTransport';

const card = (id: number) => ({ id, title: `${id}`, colors: [] });

test.each<[string, (store: typeof import('./swatchCardStore')) => unknown, number]>([
  ['those that the device service sends', store => store.setSwatchCardsFromJava([card(2)]), 2],
  ['not the built-in ones', store => store.seedDefaultSwatchCardsIfEmpty(), 1],
])('while the cards of the other pickers are on their way, a new page takes %s', async (...row) => {
  const [, take, expected] = row;
  testTransport.signals.set('store.swatch-cards', [card(1)]);
  let answer = () => {};
  const answered = new Promise<void>(resolve => {
    answer = resolve;
  });
  const { subscribe } = api.ipcSignal;
  vi.spyOn(api.ipcSignal, 'subscribe').mockImplementationOnce(key =>
    answered.then(() => subscribe(key)),
  );

  vi.resetModules();
  const store = await import('./swatchCardStore');
  void take(store);
  answer();
  await new Promise(resolve => setTimeout(resolve));
  expect(store.swatchCards.value).toEqual([card(expected)]);
  expect(testTransport.signals.get('store.swatch-cards')).toEqual([card(expected)]);
});
