/*
 * Runs the legacy connectors in a real browser page, with a test pointer and the same stores that
 * the picker uses. Before each test the target, the colour and two swatch cards are set to known
 * values, and a listener gathers the keys of posted messages. The tests then click, drag or write
 * to a store, and check both the stored state and the marks on the dots. The stores are module
 * state: a test that needs other contents must set them itself, and rendered results are mostly
 * polled because they follow the store later.
 */
import { testTransport } from '../../../../bridge/testTransport';
import '../../../kit/kit.css';
import { signal } from '@preact/signals-react';
import { afterEach, beforeEach, describe, expect, onTestFinished, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { hexToOklch, oklchToHex } from '../../../../common/color/oklch';
import type { Lch } from '../../../../common/color/spaces';
import { NumberKeyboardProvider } from '../../../kit/numberKeyboard/NumberKeyboardProvider';
import { render } from '../../../testing/render';
import { createTestPointer } from '../../../testPointer';
import { hexToColorInfo } from '../../color/colorInfoConversions';
import { SWATCH_CARD_DOT_MENU_GUARD_MS } from '../../components/swatchCard/SwatchColorMenu';
import { PickerTooltipProvider } from '../../components/tooltip/PickerTooltipProvider';
import { setSwatchCards, swatchCards } from '../../state/cards/swatchCardStore';
import { currentColor } from '../../state/colors/activeColor';
import { commitColorHistoryColor } from '../../state/colors/colorHistoryFile';
import { setColorStateTarget } from '../../state/colors/colorState';
import { setColorPickerPointerDrag } from '../../state/colors/echoGuard';
import { subscribeColorPickerMessages } from '../../state/messages/messageBus';
import { controlledFullColorInfo, setControlledColorInfo } from '../../sync/colors/controlledColor';
import { LegacyColorSlotConnector } from './LegacyColorSlotConnector';
import { LegacyColorValueSliderConnector } from './LegacyColorValueSliderConnector';
import { LegacyHistoryConnector } from './LegacyHistoryConnector';
import { LegacySwatchCardConnector } from './LegacySwatchCardConnector';
import { TabShownContext } from './TabShownContext';

const mouse = createTestPointer();
const look = { size: 'small', theme: 'dark', layoutMode: 'work' } as const;
/**
 * The cast rests on callers passing complete six-digit hex literals.
 */
const oklch = (hex: string) => hexToOklch(hex) as Lch;

const posted: string[] = [];
let stopListening: () => void;

beforeEach(() => {
  testTransport.answer('ColorPickSharedColorTaskPush', () => true);
  testTransport.answer('ColorPickWindowSetFocusable', () => {});
  setColorStateTarget('FORE');
  setControlledColorInfo(hexToColorInfo('#808080'));
  // With both cards rendered in this order, the dots found in the document are red and green of
  // card 7, then blue of card 8.
  setSwatchCards([
    { id: 7, title: 'Skin', colors: ['#ff0000', '#00ff00'].map(oklch) },
    { id: 8, title: 'Sky', colors: [oklch('#0000ff')] },
  ]);
  // Subscribing comes last, so that messages from the set-up above are not counted in a test.
  stopListening = subscribeColorPickerMessages(({ payload }) => posted.push(payload.key));
});
afterEach(() => {
  stopListening();
  // Emptied in place, because the listener and the tests share this one array.
  posted.length = 0;
});

const findAll = (name: string) => [...document.querySelectorAll(`[data-color-picker-${name}]`)];
/**
 * Compared as hex, so that tiny differences in the OKLCH numbers do not matter. An unknown card
 * gives undefined.
 */
const colorsOf = (id: number) =>
  swatchCards.value.find(card => card.id === id)?.colors.map(oklchToHex);

async function drag(from: Element | undefined, to: Element | undefined): Promise<void> {
  // An index past the end of findAll gives undefined; failing here names the cause before the
  // pointer moves.
  if (!from || !to) throw new Error('nothing to drag, or no place to drop it');
  await mouse.moveOnto(from);
  await mouse.press();
  // The pointer first goes about 8.5 px from the press, 6 on each axis, and only then heads for
  // the target.
  await mouse.moveBy(6, 6);
  await mouse.moveOnto(to);
  await mouse.release();
}

describe('the colour slot', () => {
  test('selects another colour and tells so once', async () => {
    render(<LegacyColorSlotConnector {...look} />);
    const [, background] = findAll('color-slot') as [Element, Element];
    await mouse.click(background);
    // The second click finds the background already selected, so it must add nothing to the two
    // keys of the first.
    await mouse.click(background);
    expect(controlledFullColorInfo.value.currentTarget).toBe('BACK');
    expect(posted).toEqual(['TargetChange', 'ColorSelected']);
  });
});

/**
 * Lives outside the component so that the test can hide and show the tab without rendering it
 * again by hand.
 */
const isTabShown = signal(true);

function Tab() {
  const scope = { windowMode: 'temporary', tabId: 'tab', instanceId: 'sliders' } as const;
  return (
    <NumberKeyboardProvider>
      <TabShownContext value={isTabShown.value}>
        <LegacyColorValueSliderConnector {...look} scope={scope} mode="rgb" />
        <LegacyColorSlotConnector {...look} />
      </TabShownContext>
    </NumberKeyboardProvider>
  );
}

test('a tab follows the colour while it shows, and has caught up when it shows again', async () => {
  render(<Tab />);
  const shown = () => [
    document.querySelector('input')?.value,
    document.querySelector<HTMLElement>('[data-color-picker-color-slot] span')?.style.background,
  ];
  isTabShown.value = false;
  // The tab gets a frame to take in that it is hidden before the colour changes; otherwise it
  // might still follow.
  await new Promise(requestAnimationFrame);
  setControlledColorInfo(hexToColorInfo('#010203'));
  await new Promise(requestAnimationFrame);
  // Still the grey from the set-up: hex 80 is 128. The frame before this gives an unwanted update
  // time to show up.
  expect(shown()).toEqual(['128', 'rgb(128, 128, 128)']);
  isTabShown.value = true;
  await expect.poll(shown).toEqual(['1', 'rgb(1, 2, 3)']);
});

describe('the history', () => {
  test('applies a colour with its own numbers and marks it until the colour changes', async () => {
    // These numbers are no exact hex colour, so a detour through hex would round them and fail the
    // comparison below.
    const color = { l: 0.7, c: 0.05, h: 123.456 };
    commitColorHistoryColor(oklch('#123456'));
    // Committed last, so it takes the first dot, which the test then clicks.
    commitColorHistoryColor(color);
    // Starting from a target other than FORE makes the click switch back first, which is why
    // TargetChange precedes ColorSelected.
    setColorStateTarget('TRANSPARENT');
    render(<LegacyHistoryConnector {...look} />);
    const [newest] = findAll('history-dot') as [Element];
    await mouse.click(newest);
    expect(controlledFullColorInfo.value).toMatchObject({
      currentTarget: 'FORE',
      foreColor: { oklchValue: color },
    });
    expect(posted).toEqual(['TargetChange', 'ColorSelected']);
    await expect.poll(() => newest.ariaPressed).toBe('true');
    setControlledColorInfo(hexToColorInfo('#abcdef'));
    await expect.poll(() => newest.ariaPressed).toBe('false');
  });
});

test('a press in the history means the colour that stood there when the hand set out', async () => {
  const [red, green, blue] = ['#ff0000', '#00ff00', '#0000ff'].map(oklch) as [Lch, Lch, Lch];
  // Green is the newer one, so it stands at place 0 and red at place 1.
  for (const color of [red, green]) commitColorHistoryColor(color);
  render(<LegacyHistoryConnector {...look} />);
  const places = findAll('history-dot') as Element[];
  const press = async (place: number) => {
    await mouse.click(places[place] as Element);
    return controlledFullColorInfo.value.foreColor?.oklchValue;
  };
  // However busy the machine is, the hand is quick.
  vi.spyOn(performance, 'now').mockReturnValue(1000);
  // Events carry the same frozen time as performance.now, so no time seems to pass between the
  // change of the history and a press.
  vi.spyOn(Event.prototype, 'timeStamp', 'get').mockReturnValue(1000);
  // Gives later tests the real clock back, even when this one fails.
  onTestFinished(() => void vi.restoreAllMocks());
  commitColorHistoryColor(blue);
  // The presses must wait until blue is on the page. Then place 1 shows green where red stood
  // before: the first press there still means red, the second means green.
  await expect.poll(() => places[0]?.ariaLabel).toBe('#0000ff');
  // The first press is near enough to see what the second one hits.
  expect([await press(1), await press(1)]).toEqual([red, green]);
});

describe('swatch cards', () => {
  test('take colours from the history and from each other, each colour once', async () => {
    commitColorHistoryColor(oklch('#ffff00'));
    render(
      <PickerTooltipProvider>
        <LegacyHistoryConnector {...look} />
        <LegacySwatchCardConnector {...look} boundCardId={7} />
        <LegacySwatchCardConnector {...look} boundCardId={8} />
      </PickerTooltipProvider>,
    );
    // Yellow is the newest in the history. Dropped on the dot at index 1, it goes in before green.
    await drag(findAll('history-dot')[0], findAll('swatch-card-dot')[1]);
    expect(colorsOf(7)).toEqual(['#ff0000', '#ffff00', '#00ff00']);
    // The card already holds yellow, so the drop is refused: the count stays at three and one dot
    // flashes, then stops by itself.
    await drag(findAll('history-dot')[0], findAll('swatch-card-dot')[0]);
    expect(colorsOf(7)).toHaveLength(3);
    await expect.poll(() => findAll('swatch-card-dot-flash')).toHaveLength(1);
    await expect.poll(() => findAll('swatch-card-dot-flash')).toHaveLength(0);

    const [red] = findAll('swatch-card-dot');
    // The second add button belongs to card 8. A drag between cards moves the colour: red leaves
    // card 7 and joins card 8 after blue.
    await drag(red, findAll('swatch-card-add')[1]);
    expect([colorsOf(7), colorsOf(8)]).toEqual([
      ['#ffff00', '#00ff00'],
      ['#0000ff', '#ff0000'],
    ]);
  });

  test('give a new name to no other colour when the device service replaces them meanwhile', async () => {
    render(
      <PickerTooltipProvider>
        <LegacySwatchCardConnector {...look} boundCardId={7} />
      </PickerTooltipProvider>,
    );
    await mouse.moveOnto(findAll('swatch-card-dot')[0] as Element);
    await mouse.press('right');
    await mouse.release('right');
    await expect.poll(() => findAll('swatch-color-menu')).toHaveLength(1);
    // The menu's guard time has to run out before its button is clicked.
    await new Promise(resolve => setTimeout(resolve, SWATCH_CARD_DOT_MENU_GUARD_MS));
    document.querySelector<HTMLElement>('[data-color-picker-swatch-color-menu] button')?.click();
    await expect.poll(() => findAll('swatch-card-rename-input')).toHaveLength(1);
    await userEvent.keyboard('Rust');
    // The card keeps its id while its colours change under the open input: index 0 held red when
    // the renaming began and holds blue now.
    setSwatchCards([{ id: 7, title: 'Sea', colors: [oklch('#0000ff')] }]);
    const enter = new KeyboardEvent('keydown', { key: 'Enter', bubbles: true });
    // Sent straight to the input, so the result does not depend on where the focus is after the
    // replacement.
    findAll('swatch-card-rename-input')[0]?.dispatchEvent(enter);
    await expect.poll(() => findAll('swatch-color-menu')).toHaveLength(0);
    // A rename that went by position alone would put "Rust" on blue, and the extra field would
    // fail this comparison.
    expect(swatchCards.value[0]?.colors).toEqual([oklch('#0000ff')]);
  });

  test('mark the present colour, and keep the mark while a colour is dragged', async () => {
    render(
      <PickerTooltipProvider>
        <LegacySwatchCardConnector {...look} boundCardId={7} />
      </PickerTooltipProvider>,
    );
    const [red, green] = findAll('swatch-card-dot') as [Element, Element];
    await mouse.click(red);
    expect(currentColor.value).toBe('#ff0000');
    await expect.poll(() => red.ariaPressed).toBe('true');
    // While this flag is up the colour turns green but the mark must stay on red; the frame
    // awaited below gives a wrong mark time to appear.
    setColorPickerPointerDrag(true);
    setControlledColorInfo(hexToColorInfo('#00ff00'));
    await new Promise(requestAnimationFrame);
    expect(red.ariaPressed).toBe('true');
    // Once the drag ends the mark catches up with green. Lowering the flag also keeps it from
    // reaching later tests.
    setColorPickerPointerDrag(false);
    await expect.poll(() => green.ariaPressed).toBe('true');
  });
});
