import { expect, it } from 'vitest';
import { testTransport } from '../../bridge/testTransport';

it('leaves the shared language information as the pages before it have settled it', async () => {
  const settled = { codes: ['de', 'en'], systemLanguageCode: 'de', isReady: true };
  testTransport.signals.set('store.language-info', settled);
  const { languageInfoSignal } = await import('./language');

  await expect.poll(() => languageInfoSignal.value).toEqual(settled);
  await new Promise(resolve => setTimeout(resolve, 20));
  expect(testTransport.signals.get('store.language-info')).toEqual(settled);
});
