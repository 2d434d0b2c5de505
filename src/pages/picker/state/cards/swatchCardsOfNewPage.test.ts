import { expect, it, vi } from 'vitest';
import { testTransport } from '../../../../bridge/testTransport';

it('keeps the cards that the device service sends while older ones are still on their way', async () => {
  const card = (id: number) => ({ id, title: `${id}`, colors: [] });
  testTransport.signals.set('store.swatch-cards', [card(1)]);
  let answer = () => {};
  const answered = new Promise<void>(resolve => {
    answer = resolve;
  });
  const { subscribe } = api.ipcSignal;
  vi.spyOn(api.ipcSignal, 'subscribe').mockImplementation(key =>
    answered.then(() => subscribe(key)),
  );

  const { setSwatchCardsFromJava, swatchCards } = await import('./swatchCardStore');
  setSwatchCardsFromJava([card(2)]);
  answer();
  await new Promise(resolve => setTimeout(resolve));
  expect(swatchCards.value).toEqual([card(2)]);
  expect(testTransport.signals.get('store.swatch-cards')).toEqual([card(2)]);
});
