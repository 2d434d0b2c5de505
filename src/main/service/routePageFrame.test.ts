import { afterEach, expect, it } from 'vitest';
import type { ColorPickTabConfig } from '../../common/protocol/colorPickConfig';
import {
  colorPickLayoutEditSaveType,
  colorPickUpdateSwatchCardsConfigType,
} from '../../common/protocol/deviceServiceTexts';
import { makeNotification } from '../../common/protocol/envelope';
import { SWATCH_CARDS_SIGNAL_KEY } from '../../common/protocol/swatchCardConfig';
import { startPickers } from '../picker/testPickers';
import { getSignal, setSignalValue } from '../shell/sharedValues';
import { dispatchRendererRawMessage } from './routePageFrame';

const { system, device, open, end } = startPickers();
afterEach(end);

const card = (title: string) => ({ id: 1, title, colors: [{ l: 0.5, c: 0.1, h: 20, name: null }] });
const tab = (...components: ColorPickTabConfig['components']) => ({ height: -1, components });
const old = { card: card('Old'), tab: tab('hsv-slider') };
const edited = { card: card('Edited'), tab: tab('history', 'hsv-slider') };
const theirs = { card: card('Theirs'), tab: tab('color-slot') };

it.each([
  ['are what it had before an edit that it has missed: the edited ones stay', false, old, edited],
  ['are that, and others later: the edited ones stay until then', false, old, edited, true],
  ['are others: they count', false, theirs, theirs],
  ['are older than an edit that it has heard of: they count', true, old, old],
])('cards and tabs that the device service brings %s', async (...row) => {
  const [, isHeard, brought, kept, bringsOthers = false] = row;
  const picker = await open('resident');
  const { deviceId } = device;
  const show = ({ card, tab }: typeof old) =>
    picker.show({ config: { residentModeConfig: { tabs: [tab] } }, swatchCardConfigs: [card] });
  const tell = (type: string, data: object) => {
    const params = { deviceId, windowId: picker.windowId, type, data };
    const notice = makeNotification('window/electron-notification', params);
    dispatchRendererRawMessage(JSON.stringify(notice), () => {});
  };
  await show(old);
  if (!isHeard) device.disconnect();
  setSignalValue(SWATCH_CARDS_SIGNAL_KEY, [edited.card]);
  tell(colorPickUpdateSwatchCardsConfigType, { swatchCards: [edited.card] });
  tell(colorPickLayoutEditSaveType, { tabs: [edited.tab] });
  if (!isHeard) device.connect();

  device.notices.length = 0;
  expect((await show(brought)).tabConfig).toEqual([kept.tab]);
  expect(getSignal(SWATCH_CARDS_SIGNAL_KEY)?.value).toEqual([kept.card]);
  const told = [colorPickUpdateSwatchCardsConfigType, colorPickLayoutEditSaveType].flatMap(type =>
    device.noticesOf(type).map(({ data }) => data),
  );
  const missed = [{ swatchCards: [edited.card] }, { tabs: [edited.tab] }];
  expect(told).toEqual(kept === edited ? missed : []);
  // Another show can have been under way by then. Later, or after others, it means what it brings.
  expect((await show(brought)).tabConfig).toEqual([kept.tab]);
  expect(getSignal(SWATCH_CARDS_SIGNAL_KEY)?.value).toEqual([kept.card]);
  if (bringsOthers) await show(theirs);
  else await system.clock.advance(10_000);
  expect((await show(old)).tabConfig).toEqual([old.tab]);
});
