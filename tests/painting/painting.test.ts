/*
 * Checks that pickers and a painting application agree on the colours, although reports come late
 * and may be rounded. A choice sets the active source, then the controlled colour, and is then
 * posted, which reaches the listener given to open; answers come back through report. All of it
 * runs on a virtual clock, so a minute of painting needs no real minute. The first test plays
 * random acts from a seed against startPaintingApplication, while the others each set up one
 * course of events without it.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { ColorInfo, ColorSource } from '../../src/common/color/colorInfo';
import { createSeededRandom } from '../../src/common/createSeededRandom';
import type { FullColorInfo } from '../../src/pages/picker/color/fullColorInfo';
import {
  colorInfoFromProtocol,
  sourceFromProtocol,
} from '../../src/pages/picker/color/protocolColor';
import { type PickerPage, startPickerPages } from './openPickerPages';
import { startPaintingApplication } from './paintingApplication';

// Vitest calls a function that beforeEach returns as a cleanup, and a spy is a function. The void
// keeps it from being called.
beforeEach(() => void vi.spyOn(console, 'info').mockReturnValue());
afterEach(() => {
  // Brings back the real Date.now and performance.now; the timers and other stubbed globals return
  // with the next line.
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
});

/**
 * The step in which the tests let time pass, as long as the delay of a stubbed animation frame.
 */
const FRAME_MS = 16;
const WHEELS = ['HSV', 'HSL', 'VHSV', 'LAB'] as const;

/** A painter's hand on one picker; `see` is called with what each of its acts has chosen. */
function createHand(
  { scripts, use }: PickerPage,
  random: () => number,
  wait: (ms: number) => Promise<void>,
  see: () => void,
) {
  const post = scripts.postColorPickerMessage;
  const port = scripts.createColorPickerMorvaneTargetRouter();
  // One object serves all operations of this hand, so what one of them writes into it is there for
  // the next.
  const adjustmentSession = { active: false };
  const between = (low: number, high: number) => low + random() * (high - low);
  // The choice is noted before any time passes, so the checks during the wait compare with the
  // choice itself and not with what a report made of it.
  const act = async (does: () => void, ms: number) => {
    use(does);
    see();
    await wait(ms);
  };

  // The value that setActiveColorSource returns goes into both later calls. Moves within a drag
  // set a preview and are posted as 'move'; the last one is set for good and posted as 'up'.
  function choose(source: ColorSource, isEnd: boolean): void {
    scripts.notifyRestoredEditableTarget(post);
    const originalValue = scripts.setActiveColorSource(source);
    if (isEnd) scripts.setControlledColorInfo(originalValue);
    else scripts.setControlledColorInfoPreview(originalValue);
    scripts.postColorSelected(post, {
      originalValue,
      mouseOption: isEnd ? 'up' : 'move',
      isDraggingHue: false,
      isDraggingCenter: true,
      isKnobAdjust: false,
    });
  }

  return {
    /** Now and then along the edge, where colours are grey or black. */
    async drag(): Promise<void> {
      const type = WHEELS[Math.floor(random() * WHEELS.length)] ?? 'HSV';
      const h = between(0, 360);
      // Drawn once for the whole drag: below 0.3 all its colours are grey, above 0.8 all are
      // black, and between them s and v are free. LAB takes no notice of it.
      const edge = random();
      const moves = Math.ceil(between(2, 60));
      use(() => scripts.setColorPickerPointerDrag(true));
      // The bound is included, so 3 moves make four choices, 0 to 3, and only the last of them
      // ends the drag.
      for (let move = 0; move <= moves; move++) {
        const s = edge < 0.3 ? 0 : between(0, 100);
        const v = edge > 0.8 ? 0 : between(0, 100);
        const value =
          type === 'LAB'
            ? { l: between(20, 80), a: between(-20, 20), b: between(-20, 20) }
            : type === 'HSL'
              ? { h, s, l: v }
              : { h, s, v };
        await act(() => choose({ type, value } as ColorSource, move === moves), FRAME_MS);
      }
      // Comes after the frame that follows the last choice, so the page still counts as dragged
      // when that choice is posted.
      use(() => scripts.setColorPickerPointerDrag(false));
    },

    async turnKnob(): Promise<void> {
      // The operations below are given this port, so it has to know the hovered slider, here the
      // hue, before the first of them.
      port.setHoveredTarget({
        scope: { windowMode: 'temporary', tabId: 'tab-1', instanceId: 'sliders' },
        kind: 'color-value-slider',
        mode: 'hsv',
        channel: 'h',
        adjustable: true,
      });
      // Returns a function instead of acting at once, so that act can run it in the context of the
      // page.
      const operate = (operation: object) => () =>
        scripts.applyComponentMorvaneOperation(operation, {
          interactionPort: port,
          layoutMode: 'work',
          adjustmentSession,
          postMessage: post,
        });
      const reverse = random() < 0.5;
      // The bound is drawn again before each step, so long turns are rare. There is at least one
      // step, and there are at most 20.
      for (let step = 0; step < between(1, 20); step++) {
        await act(operate({ rotate: true, step: 1, reverse }), between(5, 60));
      }
      await act(operate({ up: true }), FRAME_MS);
    },

    async changeSlot(): Promise<void> {
      const target = (['FORE', 'BACK', 'TRANSPARENT'] as const)[Math.floor(random() * 3)] ?? 'FORE';
      await act(() => scripts.selectColorTarget(target), FRAME_MS);
    },
  };
}

test.each([
  { seed: 3, tellsAllSpaces: false, latestMs: 350 },
  { seed: 2, tellsAllSpaces: true, latestMs: 350 },
  // So late, reports also bring back the slot that was selected then.
  { seed: 1, tellsAllSpaces: false, latestMs: 1500, keepsSlot: true },
])('a minute of painting with two pickers, %o', async ({ seed, keepsSlot, ...options }) => {
  // The hands and the application draw from this one generator, so a failed case can be repeated,
  // and one more draw anywhere changes all that follows.
  const random = createSeededRandom(seed);
  const desk = startPickerPages();
  const { clock } = desk;
  const pickers: PickerPage[] = [];
  // It has to exist before the pickers, which are opened with its hear. The list is still empty
  // here, but report reads it only when it is called.
  const application = startPaintingApplication({
    clock,
    random,
    ...options,
    report: colors => {
      for (const picker of pickers) picker.report(colors);
    },
  });
  for (const windowId of [1, 2]) pickers.push(await desk.open(windowId, 'PS', application.hear));
  application.choose({ originalType: 'RGB', rgbValue: { r: 200, g: 100, b: 50 } });

  const editedColor = ({ scripts, use }: PickerPage) => use(scripts.getEditedColor);
  // A grey or black says nothing of its hue in RGB. Comparing the source and the hue shows when an
  // echo has replaced the picker's own numbers, even if the colour looks the same.
  const ownNumbers = (color: ColorInfo) => ({
    source: sourceFromProtocol(color),
    hue: color.hsvValue.h,
  });

  const end = clock.now() + 60_000;
  while (clock.now() < end) {
    const picker = pickers[Math.floor(random() * 2)] as PickerPage;
    let chosen = ownNumbers(editedColor(picker));
    const see = () => {
      chosen = ownNumbers(editedColor(picker));
    };
    const wait = async (ms: number) => {
      // Time passes in whole frames, so a wait of 5 ms takes 16. After each frame the picker must
      // still have the numbers of the last act, whatever older reports have come in.
      for (let passed = 0; passed < ms; passed += FRAME_MS) {
        await clock.advance(FRAME_MS);
        expect(ownNumbers(editedColor(picker))).toEqual(chosen);
      }
    };
    const hand = createHand(picker, random, wait, see);
    // The drag is in the list twice: with the change of slot it has two chances in four, without
    // it two in three.
    const acts = [hand.drag, hand.drag, hand.turnKnob];
    if (!keepsSlot) acts.push(hand.changeSlot);
    await (acts[Math.floor(random() * acts.length)] ?? hand.drag)();
    // A pause of 200 to 800 ms. Some reports take longer, so the two pickers have to agree before
    // the last echo is in.
    await wait(200 + random() * 600);
    const shown = pickers.map(each => editedColor(each).rgbValue);
    expect(shown[0]).toEqual(shown[1]);
  }

  // Longer than the latest report, which takes 1500 ms at most, so nothing is on its way when both
  // sides are compared.
  await clock.advance(3000);
  const there = application.getColors();
  for (const { scripts, use } of pickers) {
    const here = use(scripts.getControlledFullColorInfo);
    expect(here.currentTarget).toBe(there.currentTarget);
    for (const slot of ['foreColor', 'backColor'] as const) {
      expect(colorInfoFromProtocol(here[slot]).rgbValue).toEqual(there[slot].rgbValue);
    }
  }

  // What the painter chooses over there shows in both, also soon after a choice here.
  const [first] = pickers as [PickerPage];
  const wait = (ms: number) => clock.advance(ms);
  await createHand(first, random, wait, () => {}).turnKnob();
  // By now the echo of the last turn has arrived, and the colour chosen next must not be taken for
  // one more of its kind.
  await wait(options.latestMs + 200);
  const rgbValue = { r: 12, g: 200, b: 90 };
  application.choose({ originalType: 'RGB', rgbValue });
  await clock.advance(100);
  for (const picker of pickers) expect(editedColor(picker).rgbValue).toEqual(rgbValue);
  for (const picker of pickers) picker.close();
});

test('a colour that is chosen in a picker is newer than what was reported before and had to wait', async () => {
  const { clock, open } = startPickerPages();
  // What these pages tell is dropped, so no echo comes and the one report is that made by hand
  // below.
  const [first, second] = [await open(1, 'PS', () => {}), await open(2, 'PS', () => {})];
  const choose = async ({ scripts, use }: PickerPage, g: number) => {
    use(() => {
      const source = { type: 'RGB', value: { r: 10, g, b: 10 } } as const;
      const originalValue = scripts.setActiveColorSource(source);
      scripts.setControlledColorInfo(originalValue);
      scripts.postColorSelected(scripts.postColorPickerMessage, {
        originalValue,
        mouseOption: 'up',
        isDraggingHue: false,
        isDraggingCenter: true,
        isKnobAdjust: false,
      });
    });
    await clock.advance(100);
  };
  await choose(second, 50);
  const there = { originalType: 'RGB', rgbValue: { r: 200, g: 100, b: 10 } } as const;
  for (const { report } of [first, second]) {
    report({ foreColor: there, backColor: there, transparentColor: there, currentTarget: 'FORE' });
  }
  // No time passes between the report and this choice, so a report that was held back is still
  // waiting. Five seconds later it must not have replaced 10, 150, 10.
  await choose(first, 150);
  await clock.advance(5000);
  for (const { scripts, use, close } of [first, second]) {
    expect(use(scripts.getEditedColor).rgbValue).toEqual({ r: 10, g: 150, b: 10 });
    close();
  }
});

test('a picker shows the colours of its own painting application from the start', async () => {
  const { clock, open } = startPickerPages();
  const show = ({ scripts, use }: PickerPage) => {
    const { foreColor, backColor, currentTarget } = use(scripts.getControlledFullColorInfo);
    return [foreColor.rgbValue, backColor.rgbValue, currentTarget];
  };
  const color = (r: number, g: number, b: number) =>
    ({ originalType: 'RGB', rgbValue: { r, g, b } }) as const;
  const [green, blue, grey] = [color(20, 200, 60), color(30, 60, 220), color(90, 90, 90)];
  const ofFirst = { transparentColor: grey, foreColor: green, backColor: blue } as const;

  const first = await open(1, 'PS', () => {});
  const waiting = await open(2, 'PS', () => {});
  first.report({ ...ofFirst, currentTarget: 'FORE' });
  await clock.advance(100);
  // The colour is set without postColorSelected, so the other page has to learn of it through the
  // shared values.
  first.use(() => {
    first.scripts.selectColorTarget('BACK');
    first.scripts.setControlledColorInfo(grey);
  });
  await clock.advance(100);
  const chosen = [green.rgbValue, grey.rgbValue, 'BACK'];
  expect([first, waiting].map(show)).toEqual([chosen, chosen]);

  // The clock is not advanced from here to the reports, so the page must drop the colours of PS at
  // once. Nothing was reported for SAI2 yet, hence red, black and FORE.
  waiting.serve('SAI2');
  expect(show(waiting)).toEqual([{ r: 255, g: 0, b: 0 }, { r: 0, g: 0, b: 0 }, 'FORE']);
  waiting.report({ ...ofFirst, foreColor: blue, currentTarget: 'FORE' });
  expect(show(waiting)).toEqual([blue.rgbValue, blue.rgbValue, 'FORE']);

  first.close();
  // The colours of PS outlive the page that set them, and what was reported for SAI2 has not
  // touched them.
  const anew = await open(1, 'PS', () => {});
  expect(show(anew)).toEqual(chosen);
  for (const picker of [anew, waiting]) picker.close();
});

test('a dark colour that is reported one step off stays as it was chosen, in both pickers', async () => {
  const { clock, open } = startPickerPages();
  const pickers: PickerPage[] = [];
  const tell = (
    _: string,
    { originalForeBackValue: told }: { originalForeBackValue: FullColorInfo },
  ) =>
    clock.setTimeout(() => {
      // The echo has one step more red than what was told, and goes to both pickers 100 ms later.
      const { r, g, b } = told.foreColor.rgbValue ?? { r: 0, g: 0, b: 0 };
      const foreColor = { originalType: 'RGB', rgbValue: { r: r + 1, g, b } } as const;
      for (const { report } of pickers) report({ ...told, foreColor });
    }, 100);
  for (const windowId of [1, 2]) pickers.push(await open(windowId, 'PS', tell));
  const [{ scripts, use }] = pickers as [PickerPage];
  // About 5, 9, 10 in RGB. With 6 for red the saturation would fall from 50 to about 40, so taking
  // over the echo would be plain to see.
  const value = { h: 200, s: 50, v: 4 };
  use(() => {
    const originalValue = scripts.setActiveColorSource({ type: 'HSV', value });
    scripts.setControlledColorInfo(originalValue);
    scripts.postColorSelected(scripts.postColorPickerMessage, {
      originalValue,
      mouseOption: 'up',
      isDraggingHue: false,
      isDraggingCenter: true,
      isKnobAdjust: false,
    });
  });
  // A picker that told the echo on would get one more step of red each time, so the numbers are
  // checked for several seconds.
  for (let second = 0; second < 5; second++) {
    await clock.advance(1000);
    for (const picker of pickers) {
      expect(picker.use(picker.scripts.getEditedColor).hsvValue).toEqual(value);
    }
  }
  for (const picker of pickers) picker.close();
});

test.each([
  ['tells the colour again after its echo', false],
  ['does not undo what was chosen over there meanwhile', true],
])('a finger that has rested on the wheel %s', async (_, isSwapped) => {
  const { clock, open } = startPickerPages();
  const told: FullColorInfo[] = [];
  const picker = await open(1, 'PS', (_, data) => told.push(data.originalForeBackValue));
  const { scripts, use, report } = picker;
  const color = (r: number, g: number, b: number) =>
    ({ originalType: 'RGB', rgbValue: { r, g, b } }) as const;
  const [green, blue] = [color(20, 200, 60), color(30, 60, 220)];
  report({ foreColor: blue, backColor: blue, transparentColor: blue, currentTarget: 'FORE' });
  const send = use(() =>
    scripts.createColorSelectedSender({
      post: scripts.postColorPickerMessage,
      // This and the two positions are fixed, because the test looks only at the number of
      // messages and at the colours.
      getColor: () => '',
      getIndicatorPosition: () => ({ x: 0, y: 0 }),
      getCanvasOffset: () => ({ left: 0, top: 0 }),
      getOriginalValue: scripts.getEditedColor,
    }),
  );
  const flags = { isDraggingHue: true, isDraggingCenter: false, isKnobAdjust: false };
  // The drag is marked before 'down' and unmarked only after 'up', so the report in between meets
  // a picker in use.
  use(() => {
    scripts.setColorPickerPointerDrag(true);
    scripts.setActiveColorSource({ type: 'RGB', value: green.rgbValue });
    send('down', flags);
  });
  await clock.advance(1000);
  // Green in front is the echo of the finger's choice. Blue in front with green behind means that
  // the two were swapped over there after it arrived.
  const [foreColor, backColor] = isSwapped ? [blue, green] : [green, blue];
  report({ foreColor, backColor, transparentColor: blue, currentTarget: 'FORE' });
  await clock.advance(1000);
  // Neither the resting finger nor the report makes the picker tell anything more.
  expect(told).toHaveLength(1);
  use(() => {
    send('up', flags);
    scripts.setColorPickerPointerDrag(false);
  });
  await clock.advance(1000);
  // After the echo, lifting the finger tells green a second time. After the swap it has to stay
  // silent, since green would overwrite the blue that is now in front.
  expect(told).toHaveLength(isSwapped ? 1 : 2);
  const shown = use(scripts.getControlledFullColorInfo);
  expect(shown.foreColor.rgbValue).toEqual(foreColor.rgbValue);
  expect(shown.backColor.rgbValue).toEqual(backColor.rgbValue);
  picker.close();
});

test('two colours that are swapped over there, again and again, are swapped in both pickers', async () => {
  const { clock, open } = startPickerPages();
  const pickers = [await open(1, 'PS', () => {}), await open(2, 'PS', () => {})];
  const red = { originalType: 'RGB', rgbValue: { r: 200, g: 20, b: 20 } } as const;
  const blue = { originalType: 'RGB', rgbValue: { r: 20, g: 20, b: 200 } } as const;
  // One hears of it before the other, which hears it from the first, too.
  for (const [turn, order] of [pickers, pickers, pickers.toReversed(), pickers].entries()) {
    // Red is in front in turns 0 and 2, blue in 1 and 3, so each report swaps the pair of the turn
    // before.
    const [foreColor, backColor] = turn % 2 === 0 ? [red, blue] : [blue, red];
    for (const hearing of order) {
      hearing.report({ foreColor, backColor, transparentColor: red, currentTarget: 'FORE' });
      // Both pickers are checked after each hearing: the new pair must show in both when only one
      // was told, and the second report must not swap it back.
      await clock.advance(20);
      for (const { scripts, use } of pickers) {
        const shown = use(scripts.getControlledFullColorInfo);
        expect(shown.foreColor.rgbValue).toEqual(foreColor.rgbValue);
        expect(shown.backColor.rgbValue).toEqual(backColor.rgbValue);
      }
    }
  }
  for (const picker of pickers) picker.close();
});
