/*
 * Runs the program against a virtual screen and checks the console by the colours of its pixels.
 * One screen, painter, program and controller are started once and shared by the tests, so each
 * test begins with the selection and the windows that the one before has left, and their order
 * matters. Input goes in as keys of the controller or as mouse clicks; since windows change in
 * their own time, the checks poll until the expected picture is there.
 */
import { mkdtempSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, describe, expect, test } from 'vitest';
import { WebSocketRequestMethod } from '../src/common/protocol/deviceServiceTexts';
import { killChromium } from './desktop/killChromium';
import { removeFolder } from './desktop/removeFolder';
import { type Painter, startPainting } from './desktop/startPainting';
import { canStartXvfb, startXvfb, type VirtualScreen } from './desktop/startXvfb';
import { connectController } from './device-service/connectController';
import { type ControllerKeys, playKeys } from './device-service/playKeys';
import { type RunningProgram, startProgram } from './device-service/startProgram';

if (!canStartXvfb()) console.warn('Xvfb or openbox is missing: the console is not tested.');

const deviceId = 'controller';
const KNOB = 4;
const TALL_BUTTON = 0;
/** The borders of selected rows, by the colour of their category. */
const ORANGE = '#ff9933';
const BLUE = '#2aa1ff';

describe.skipIf(!canStartXvfb())('the console on a screen', () => {
  const folder = mkdtempSync(join(tmpdir(), 'morvane-console-'));
  let screen: VirtualScreen;
  let painter: Painter;
  let program: RunningProgram;
  let keys: ControllerKeys;

  beforeAll(async () => {
    screen = await startXvfb();
    painter = await startPainting(screen.name);
    program = await startProgram({
      DISPLAY: screen.name,
      MORVANE_CONSOLE: '1',
      XDG_CONFIG_HOME: folder,
      XDG_DATA_HOME: folder,
    });
    keys = playKeys(await connectController(program, { deviceId }), deviceId);
  });

  // Also runs when the start has failed halfway, hence the optional calls. The folder goes last,
  // after the program has stopped.
  afterAll(async () => {
    await program?.stop();
    painter?.leave();
    screen?.stop();
    await removeFolder(folder);
  });

  /** What crosses the middle of the list, from top to bottom. */
  async function seeColors(): Promise<string[]> {
    // One column of pixels at y 60 to 759, so that a selected row is met wherever it stands there.
    const heights = Array.from({ length: 700 }, (_, index) => 60 + index);
    return Promise.all(heights.map(y => painter.seePixel({ x: 560, y })));
  }

  test('a key that is used on the controller is selected in the list', async () => {
    const findWindows = () => painter.findOtherWindows();
    await expect.poll(findWindows).toEqual([{ x: 0, y: 0, width: 1280, height: 800 }]);
    const listButton = { x: 34, y: 448 };
    await expect
      .poll(
        async () => {
          // Grey blocks take no clicks; they stand there until settings and language have come.
          await painter.clickAbove(listButton, async () => {});
          // Turned again at each look, since the list may not be open yet.
          keys.turn(KNOB);
          return seeColors();
        },
        // Quicker, all would be parts of one double-click, which is for what its first click has hit.
        { interval: 600 },
      )
      .toContain(ORANGE);
    keys.press(TALL_BUTTON);
    await expect.poll(seeColors).toContain(BLUE);
    expect(await seeColors()).not.toContain(ORANGE);
  });

  test('a picker opens above the console, although that fills the screen', async () => {
    const service = await connectController(program, { deviceId: 'painter' });
    painter.moveTo({ x: 700, y: 600 });
    const windowType = 'color-pick';
    const { windowId } = await service.request(WebSocketRequestMethod.WindowCreate, { windowType });
    await service.request(WebSocketRequestMethod.WindowShow, { windowId, windowType });
    // Colour in the middle of the second window found. With the console alone there is none, so
    // undefined also tells that the picker is gone.
    const middle = async () => {
      const [, place] = await painter.findOtherWindows();
      if (!place) return undefined;
      const { x, y, width, height } = place;
      return painter.seePixel({ x: x + Math.round(width / 2), y: y + Math.round(height / 2) });
    };
    await expect.poll(middle).toMatch(/^#(?!ffffff)/);
    await service.request(WebSocketRequestMethod.WindowDestroy, { windowId });
    await expect.poll(middle).toBe(undefined);
  });

  // Each case needs a colour that is not there yet: the first test has left blue, so the knob has
  // to bring orange, and then the button blue again. The uses are functions because `keys` is set
  // only in beforeAll, after this table is built.
  test.each<[string, string | undefined, () => void, string]>([
    ['its page', 'renderer', () => keys.turn(KNOB), ORANGE],
    ['Chromium', undefined, () => keys.press(TALL_BUTTON), BLUE],
  ])(
    'the console comes back after the end of %s and still hears of the keys',
    async (_, type, use, color) => {
      await killChromium(folder, type);
      await expect
        .poll(async () => {
          use();
          return seeColors();
        })
        .toContain(color);
    },
  );

  // Has to stay last, since it leaves no console for other tests. Only a running program can take
  // the new connection.
  test('the end of the console is not the end of the program', async () => {
    await painter.clickAbove({ x: 1248, y: 28 }, async () => {});
    await expect.poll(() => painter.findOtherWindows()).toEqual([]);
    await connectController(program, { deviceId: 'another controller' });
  });
});
