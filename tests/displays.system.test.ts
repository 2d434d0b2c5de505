/*
 * Opens picker windows of a started program on a virtual X screen and compares where they stand
 * with expected rectangles. The screen, painter, program and folder are module variables:
 * startScreen has to run before start, and end takes them down. A test opens a picker through a
 * controller connection, moves the pointer with the painter and polls until the windows match. The
 * first group starts the program anew in each test at some scale. The second keeps one program on
 * two monitors, and its last test unplugs one of them.
 */
import { mkdtempSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, afterEach, beforeAll, describe, expect, test } from 'vitest';
import type { Point, Rectangle } from '../src/common/geometry';
import type {
  ColorPickModeConfig,
  ColorPickWindowMode,
} from '../src/common/protocol/colorPickConfig';
import {
  colorPickMouseInType,
  colorPickResidentMoveType,
  HSV_BAR_COLOR_WHEEL,
  WebSocketRequestMethod,
} from '../src/common/protocol/deviceServiceTexts';
import type { ColorPickShowData } from '../src/common/protocol/requests';
import { holds } from '../src/desktop/displayAt';
import { type Monitors, plugMonitors } from './desktop/plugMonitors';
import { removeFolder } from './desktop/removeFolder';
import { type Painter, startPainting } from './desktop/startPainting';
import { canStartXvfb, startXvfb, type VirtualScreen } from './desktop/startXvfb';
import { connectController } from './device-service/connectController';
import { type RunningProgram, startProgram } from './device-service/startProgram';

let folder: string;
let screen: VirtualScreen;
let painter: Painter;
let program: RunningProgram;

async function startScreen(size: string): Promise<void> {
  folder = mkdtempSync(join(tmpdir(), 'morvane-displays-'));
  screen = await startXvfb(size);
  painter = await startPainting(screen.name);
}

async function start(env: NodeJS.ProcessEnv = {}): Promise<void> {
  // These come after env in the spread, so a caller cannot replace the folders or the display. The
  // folder belongs to the group of tests, not to one start of the program.
  const folders = { XDG_CONFIG_HOME: folder, XDG_DATA_HOME: folder };
  program = await startProgram({ ...env, ...folders, DISPLAY: screen.name });
}

async function end(): Promise<void> {
  // The optional calls let this run when the setup failed halfway and some were never set. In the
  // first group afterEach has already stopped the last program, so stop must bear a second call.
  await program?.stop();
  painter?.leave();
  screen?.stop();
  await removeFolder(folder);
}

/** Answers once it can be used. */
async function openPicker(
  deviceId: string,
  windowMode: ColorPickWindowMode,
  modeConfig: ColorPickModeConfig = {},
  more: Partial<ColorPickShowData> = {},
) {
  const service = await connectController(program, { deviceId });
  const windowType = 'color-pick';
  const { windowId } = await service.request(WebSocketRequestMethod.WindowCreate, {
    windowType,
    deviceId,
    data: { windowMode },
  });
  // As high as makes no whole pixels at a fractional scale.
  const tabs = [{ height: 281, components: ['hsv-slider', 'lab-slider', 'rgb-slider'] }];
  // A caller's tabs replace these whole, as the wheel on the right display does. The same config
  // is sent for both modes, so it holds whichever of them the picker uses.
  const config = { panelSize: 0, tabs, ...modeConfig };
  await service.request(WebSocketRequestMethod.WindowShow, {
    windowId,
    windowType,
    data: { windowMode, config: { tempModeConfig: config, residentModeConfig: config }, ...more },
  });
  return {
    service,
    // Only the window goes; the connection of the controller stays open.
    close: () => service.request(WebSocketRequestMethod.WindowDestroy, { windowId }),
  };
}

/** The place of a pinned picker, seen from the corner of its display. */
function pinnedAt(relativeLoc: Point, monitorCount: number, isPrimary: boolean) {
  // The number of monitors is both the key and a part of the value. The index stays 0, so displays
  // are told apart by isPrimary alone.
  const location = { monitorCount, index: 0, isPrimary, extraFlag: 0, relativeLoc };
  return { isResident: true, locations: { [monitorCount]: location } };
}

/**
 * In pixels at scale 1. At 1.25 it makes 350 by 391.25, which is expected as 350 by 391.
 */
const SIZE = { width: 280, height: 313 };

describe.skipIf(!canStartXvfb())('a picker on a fine screen', () => {
  beforeAll(() => startScreen('1600x1200'));
  afterEach(async () => {
    // The pointer belongs to the shared screen, so a test that fails during a drag would leave its
    // button down for the next one.
    painter.release();
    await program.stop();
  });
  afterAll(end);

  // 96 dpi stands for scale 1, so 1.25 writes "Xft.dpi: 120". Mode 0 replaces the whole property
  // on the root window, and a running program is expected to follow the change.
  function scaleTo(scale: number): void {
    const { client, root, atom } = painter.x11;
    const { STRING = 0 } = client.atoms;
    const settings = `Xft.dpi: ${96 * scale}`;
    client.ChangeProperty(0, root, atom('RESOURCE_MANAGER'), STRING, 8, settings);
  }

  test('it has its place again when the scale was another one for a while', async () => {
    scaleTo(1);
    await start();
    // Flush with the right edge: 1600 - 280 is 1320. At 1.25 the picker would reach to 1670 from
    // there, so it has to move and later find its way back.
    const place = { x: 1600 - SIZE.width, y: 40 };
    const seePicker = (window: Rectangle) =>
      expect.poll(() => painter.findOtherWindows()).toEqual([window]);
    const picker = await openPicker('scaled', 'temporary', pinnedAt(place, 1, true));
    await seePicker({ ...place, ...SIZE });
    // The second round shows a shift that would add up with each change of scale. At 1.25 the top
    // goes from 40 to 50.
    for (let change = 0; change < 2; change += 1) {
      scaleTo(1.25);
      await seePicker({ x: 1600 - 350, y: 50, width: 350, height: 391 });
      scaleTo(1);
      await seePicker({ ...place, ...SIZE });
    }
    await picker.close();
  });

  test.each([1, 1.25, 1.5, 1.75, 2])(
    'at %d it is where the hand left it, and only there',
    async scale => {
      scaleTo(scale);
      await start();
      const corner = { x: 40, y: 40 };
      const picker = await openPicker(`at ${scale}`, 'temporary', pinnedAt(corner, 1, true));

      const pixels = (length: number) => Math.round(length * scale);
      /** To a logical pixel, once the picker has its size. */
      async function findAt({ x, y }: Point, meanwhile?: () => void): Promise<Rectangle> {
        // Holds what the last poll found, which ends only with exactly one window near the wanted
        // place. That real place is returned, so rounding does not add up over the drags.
        let places: Rectangle[] = [];
        // One logical pixel is as many real ones as the scale says, so the tolerance grows with
        // it.
        const isNear = (found: number, wanted: number) => Math.abs(found - wanted) <= scale;
        await expect
          .poll(async () => {
            meanwhile?.();
            places = await painter.findOtherWindows();
            return places.map(found => {
              const isLaidOut = isNear(found.width, pixels(SIZE.width));
              return isLaidOut && isNear(found.x, x) && isNear(found.y, y);
            });
          })
          .toEqual([true]);
        return places[0] as Rectangle;
      }
      let place = await findAt({ x: pixels(corner.x), y: pixels(corner.y) });
      const titleOf = ({ x, y }: Point) => ({ x: x + pixels(100), y: y + pixels(36) });
      painter.moveTo(titleOf(place));
      await picker.service.waitForType(colorPickMouseInType);

      for (let drag = 0; drag < 10; drag += 1) {
        // Even drags go right and down, odd ones left and up: 51, 14, then -50, -5. With the
        // releases, ten drags add up to 325, 225, which keeps the picker on the screen even at
        // scale 2.
        const step = drag % 2 === 0 ? { x: 51 + drag, y: 14 } : { x: -50, y: -4 - drag };
        const by = ({ x, y }: Point) => ({ x: x + step.x, y: y + step.y });
        const title = titleOf(place);
        await painter.pressAbove(title, () => {
          // Both moves are repeated before each look, and the second ends on the wanted point, so
          // the picker can catch up while the button is held.
          return findAt(by(place), () => {
            // A hand is never quite still.
            painter.moveTo({ ...by(title), y: by(title).y + 1 });
            painter.moveTo(by(title));
          });
        });
        // It lets go in full motion.
        const end = { x: 30, y: 20 };
        // The release follows without waiting for the window. These last 30, 20 must still count,
        // as the picker is then looked for at the step plus this end.
        painter.moveTo({ x: by(title).x + end.x, y: by(title).y + end.y });
        painter.release();
        await picker.service.waitForType(colorPickResidentMoveType);
        await painter.untilPointerIsFree();
        place = await findAt({ x: by(place).x + end.x, y: by(place).y + end.y });
      }
      await picker.close();
      await expect.poll(() => painter.findOtherWindows()).toEqual([]);
    },
  );
});

describe.skipIf(!canStartXvfb())('on two displays', () => {
  const left = { x: 0, y: 0, width: 1280, height: 800 };
  const right = { ...left, x: 1280 };
  let monitors: Monitors;

  beforeAll(async () => {
    await startScreen('2560x800');
    monitors = await plugMonitors(painter.x11);
    await monitors.plug('left', left);
    await monitors.plug('right', right, true);
    await start({ MORVANE_CONSOLE: '1' });
  });
  afterAll(end);

  // The list may hold other windows, too: the first test finds one that fills the right display
  // before any picker is open.
  const seeWindow = (window: Rectangle) =>
    expect.poll(() => painter.findOtherWindows()).toContainEqual(window);

  test('what opens beside a picker stands on the same display', async () => {
    await seeWindow(right);
    // 1000 + 280 is 1280, so the picker ends just where the left display does.
    const atEdge = { x: 1000, y: 200 };
    const picker = await openPicker('left', 'temporary', pinnedAt(atEdge, 2, false));
    await seeWindow({ ...atEdge, ...SIZE });
    const number = { x: atEdge.x + 234, y: atEdge.y + 113 };
    painter.moveTo(number);
    await picker.service.waitForType(colorPickMouseInType);
    // 834 + 178 is 1012, so it opens at the left of the picker, overlapping it by 12 pixels, and
    // does not cross to the right display.
    const keyboard = { x: 834, y: 232, width: 178, height: 178 };
    await painter.clickAbove(number, () => seeWindow(keyboard));

    // This picker gets no pinned place, so the pointer is put on the right display before it
    // opens. Its guide, from 1608 to 1828, has to be there as well.
    painter.moveTo({ x: 1290, y: 700 });
    const wheel = { tabs: [{ height: -1, components: [HSV_BAR_COLOR_WHEEL] }] };
    await openPicker('right', 'temporary', wheel, { showWheelGuide: true });
    painter.moveTo({ x: 1480, y: 600 });
    const guide = { x: 1608, y: 326, width: 220, height: 308 };
    await seeWindow(guide);
  });

  test('a picker lies above a program without a frame that has grown over both', async () => {
    const { x11, seePixel } = painter;
    const { client, root, atom, getNumbers } = x11;
    const game = client.AllocID();
    const color = '#112233';
    client.CreateWindow(game, root, 100, 100, 900, 600, 0, 0, 0, 0, {
      backgroundPixel: Number.parseInt(color.slice(1), 16),
    });
    const hints = atom('_MOTIF_WM_HINTS');
    // The flag 2 says that the third number, the decorations, counts, and its 0 asks for none.
    const WITHOUT_FRAME = [2, 0, 0, 0, 0];
    client.ChangeProperty(0, game, hints, hints, 32, WITHOUT_FRAME);
    client.MapWindow(game);
    // The window grows only after the window manager has made it the active one.
    await expect.poll(() => getNumbers(root, '_NET_ACTIVE_WINDOW')).toEqual([game]);
    client.ConfigureWindow(game, { x: 0, y: 0, width: 2560, height: 800 });
    const place = { x: 300, y: 300 };
    const inPicker = { x: 440, y: 400 };
    // This point lies outside the first 900 by 600 pixels, so its colour proves that the window
    // has grown before the picker opens.
    await expect.poll(() => seePixel({ x: 2500, y: 20 })).toBe(color);
    const picker = await openPicker('above', 'temporary', pinnedAt(place, 2, false));
    await expect.poll(() => seePixel(inPicker)).not.toBe(color);
    await picker.close();
    client.DestroyWindow(game);
  });

  // This has to be the last test, as the right display is not plugged in again.
  test('nothing stays on a display that is unplugged', async () => {
    await monitors.unplug('right');
    await expect
      .poll(async () => {
        const windows = await painter.findOtherWindows();
        return windows.filter(window => !holds(left, window));
      })
      .toEqual([]);
    // The empty list above would also fit if all windows had gone, so one that fills the left
    // display must be there.
    expect(await painter.findOtherWindows()).toContainEqual(left);
  });
});
