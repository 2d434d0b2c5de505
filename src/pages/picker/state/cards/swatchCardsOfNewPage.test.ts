/*
 * Runs a whole picker page against the test transport and checks whose swatch cards it ends up
 * with. openPage loads fresh copies of the page's modules, gives the page its configuration first
 * and lets the shared signals answer only afterwards. The tests then poll the card titles, the
 * components shown and the messages heard. What the page itself sent under the cards' key shows
 * whether it put a list of its own over the shared one.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import german from '../../../../../resources/translations/messages/de.json';
import { testTransport } from '../../../../bridge/testTransport';
import { DEFAULT_COLOR_PICK_CONFIG } from '../../../../common/picker/windowConfig';
import type { ColorPickConfigPayload } from '../../../../common/picker/windowRecords';
import { SWATCH_CARDS_SIGNAL_KEY } from '../../../../common/protocol/swatchCardConfig';

const cards = [1, 2].map(id => ({ id, title: `Card ${id}`, colors: [] }));
const told = () =>
  testTransport.sentOn('IpcSignalSet').filter(([key]) => key === SWATCH_CARDS_SIGNAL_KEY);

/**
 * Taken once, before any spy is set. Read inside openPage, it could be the mock of the page
 * before, which would then end up calling itself.
 */
const { subscribe } = api.ipcSignal;

/** A page that has its configuration before it knows what other pages know of the cards. */
async function openPage(deviceId: string) {
  testTransport.answer(
    'ColorPickWindowGetConfig',
    (): ColorPickConfigPayload => ({
      context: { deviceId, windowId: 1, windowMode: 'resident' },
      config: { ...DEFAULT_COLOR_PICK_CONFIG, isResident: true },
      tabConfig: [{ height: -1, components: ['hsv-slider', 'swatch-card:2'] }],
      tabPlacement: { side: 'right', verticalAlign: 'top', cursorOffsetY: 0 },
      isHeld: false,
      revision: 1,
    }),
  );
  // Holds back each signal subscription until the caller runs answer(), so the configuration is
  // sure to come first.
  let answer = () => {};
  const answered = new Promise<void>(resolve => {
    answer = resolve;
  });
  vi.spyOn(api.ipcSignal, 'subscribe').mockImplementation(key =>
    answered.then(() => subscribe(key)),
  );
  // The imports below have to follow this reset: each page then gets its own stores and signals,
  // as a newly opened window would, and not the state left by the test before.
  vi.resetModules();
  const { startSynchronisation } = await import('../../sync/startSynchronisation');
  const { colorPickerHomeMockBridge } = await import('../layout/pickerHomeStore');
  const translations = await import('../../../kit/translations');
  const { swatchCards } = await import('./swatchCardStore');
  const { subscribeColorPickerMessages } = await import('../messages/messageBus');
  const heard: string[] = [];
  subscribeColorPickerMessages(({ payload }) => heard.push(payload.key));
  startSynchronisation();
  // A timer runs after the promise callbacks that are already queued, so the start-up gets its
  // turn before the bindings are resolved. At that point the subscriptions are still waiting, and
  // the page knows nothing of the shared cards.
  await new Promise(resolve => setTimeout(resolve));
  colorPickerHomeMockBridge.resolveSwatchCardBindings();
  answer();
  return {
    heard,
    translations,
    titles: () => swatchCards.value.map(({ title }) => title),
    shownTypes: () =>
      colorPickerHomeMockBridge
        .getSnapshot()
        .tabs[0]?.componentInstances.map(({ componentType }) => componentType),
  };
}

beforeEach(() => {
  // The transport object is shared by the tests here, so signals and sent messages of one page
  // would otherwise be counted for the next.
  vi.stubGlobal('document', { visibilityState: 'hidden' });
  testTransport.signals.clear();
  testTransport.forgetSent();
});

// The third column is what the first tab shows in the end. With cards 1 and 2 shared, both
// components of the configuration stay; with an empty list the swatch card goes and only the
// slider is left. An empty list is thus an answer too, unlike null.
test.each([
  ['cards', cards, ['hsv-slider', 'swatch-card']],
  ['the word that there are none', [], ['hsv-slider']],
])('a new page takes %s from the others, and puts none in their place', async (...row) => {
  const [, shared, types] = row;
  testTransport.signals.set(SWATCH_CARDS_SIGNAL_KEY, shared);
  const page = await openPage('controller');
  await expect.poll(page.shownTypes).toEqual(types);
  // The single null is the store's initial value. The comparison is exact, so a list of default
  // cards sent after it would fail here.
  expect(told()).toEqual([[SWATCH_CARDS_SIGNAL_KEY, null]]);
});

test('without a device service, cards are made once the page knows how to name them', async () => {
  const page = await openPage('ipc-local-1');
  // Waits until the page has sent its initial null, so that the empty titles below are read from a
  // page that is already running.
  await expect.poll(told).toHaveLength(1);
  testTransport.answer('I18nLoadTranslations', () => german);
  await page.translations.loadPageLanguage('de');
  // Loading the messages is not enough to make the cards; they appear only after settleLanguage,
  // and then with German titles.
  expect(page.titles()).toEqual([]);
  page.translations.settleLanguage();
  await expect.poll(page.titles).toContain('Wald');
});

test('colours that come once the page listens are newer than its configuration', async () => {
  // The transport emits a colour the moment the page says it is ready. The order of the heard keys
  // proves that the configuration was passed on first, so it can't overwrite that colour.
  testTransport.answer('ColorPickColorUpdateReady', () =>
    testTransport.emit('ColorPickColorUpdated', { x: 0, y: 0 }),
  );
  const page = await openPage('controller');
  await expect.poll(() => page.heard).toEqual(['ColorPickConfig', 'ColorPick']);
});
