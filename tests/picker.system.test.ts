/*
 * Drives colour pickers on a virtual X screen the way a user and a device service would: a painter
 * moves the pointer, types and reads windows and pixels, while controller connections ask a
 * running program to create, show, hide and destroy pickers. Screen, painter and first program are
 * started once and shared, so pickers are destroyed after each test, and tests that compare what
 * the painter heard empty that list first. Window changes and notices arrive in their own time, so
 * a step is normally followed by a poll of the screen or by waiting for a notice before the next
 * step begins.
 */
import { execFileSync } from 'node:child_process';
import { mkdtempSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setTimeout } from 'node:timers/promises';
import { afterAll, afterEach, beforeAll, describe, expect, test } from 'vitest';
import { createSeededRandom } from '../src/common/createSeededRandom';
import type { Point, Rectangle } from '../src/common/geometry';
import type {
  ColorPickModeConfig,
  ColorPickWindowMode,
} from '../src/common/protocol/colorPickConfig';
import {
  colorPickColorSelectedType,
  colorPickDragOutsideType,
  colorPickGuidanceConfirmType,
  colorPickLayoutEditSaveType,
  colorPickMouseInType,
  colorPickMouseOutType,
  colorPickResidentMoveType,
  colorPickTempWindowResidentElectronType,
  colorPickUpdateColorType,
  HSV_BAR_COLOR_WHEEL,
  HSV_RING_COLOR_WHEEL,
  WebSocketNotificationMethod,
  WebSocketRequestMethod,
} from '../src/common/protocol/deviceServiceTexts';
import type { ColorPickShowData } from '../src/common/protocol/requests';
import { systemClock } from '../src/desktop/systemClock';
import { colorInfoToHex } from '../src/pages/picker/color/colorInfoConversions';
import { removeFolder } from './desktop/removeFolder';
import { PAINTING_COLOR, type Painter, startPainting } from './desktop/startPainting';
import { canStartXvfb, startXvfb, type VirtualScreen } from './desktop/startXvfb';
import { connectController } from './device-service/connectController';
import {
  type RunningProgram,
  type ServerAddress,
  startProgram,
} from './device-service/startProgram';
import { startPaintingApplication } from './painting/paintingApplication';

// Said while the file loads, because the suite below is then skipped and would not tell the reason
// itself.
if (!canStartXvfb()) console.warn('Xvfb or openbox is missing: pickers are not tested.');

describe.skipIf(!canStartXvfb())('pickers on a screen', () => {
  let screen: VirtualScreen;
  let painter: Painter;
  let program: RunningProgram;
  // Holds one subfolder of settings for each program. The last test also searches the process list
  // for the path of such a subfolder.
  const folder = mkdtempSync(join(tmpdir(), 'morvane-pickers-'));
  // Filled by openPicker and emptied after each test. The last test clears it by hand, as its
  // program is dead by then.
  const pickers: { destroy(): Promise<unknown> }[] = [];

  beforeAll(async () => {
    // The order is fixed: the painter needs the name of the screen, and start() reads screen.name
    // for DISPLAY.
    screen = await startXvfb();
    painter = await startPainting(screen.name);
    program = await start('first');
  });

  afterEach(async () => {
    // splice(0) empties the list before the first request, so a destroy that fails does not leave
    // old pickers to the cleanup of the next test.
    for (const picker of pickers.splice(0)) await picker.destroy();
  });

  afterAll(async () => {
    // Programs end before the screen they draw on. The optional calls matter when beforeAll failed
    // half-way, which leaves the later variables unset.
    await program?.stop();
    painter?.leave();
    screen?.stop();
    await removeFolder(folder);
  });

  /** A program with settings of its own. */
  function start(name: string, env: NodeJS.ProcessEnv = {}): Promise<RunningProgram> {
    // Programs with different names share no settings. The fixed variables are spread after env,
    // so a test can add variables such as GDK_SCALE but cannot replace DISPLAY or the folders.
    const settings = join(folder, name);
    return startProgram({
      ...env,
      DISPLAY: screen.name,
      XDG_CONFIG_HOME: settings,
      XDG_DATA_HOME: settings,
    });
  }

  /** The picker of a new controller, as the device service sees it. */
  async function openPicker(
    deviceId: string,
    windowMode: ColorPickWindowMode,
    server: ServerAddress = program,
    paintingApplication?: ReturnType<typeof startPaintingApplication>,
  ) {
    // Notices in the order of their arrival. Those about dragging outside are kept out, so that
    // tests can compare whole lists, but they still reach the painting application below.
    const heard: unknown[] = [];
    const service = await connectController(server, { deviceId }, (direction, message) => {
      if (direction !== 'received' || message.type !== 'notification') return;
      const params = message.params as { type: string; data: never };
      if (params.type !== colorPickDragOutsideType) heard.push(params);
      paintingApplication?.hear(params.type, params.data);
    });
    // Kept as a function, so that a test can ask a second time for the same device and see that it
    // gets the window it already has.
    const create = () =>
      service.request(WebSocketRequestMethod.WindowCreate, {
        windowType: 'color-pick',
        deviceId,
        data: { applicationKey: 'CSP', windowMode },
      });
    const { windowId } = await create();
    const picker = {
      windowId,
      create,
      // Sends the same mode settings for both modes, so a caller need not care which of them the
      // window is in. Fields of more come last and replace whole fields of the data.
      async show(config: ColorPickModeConfig = {}, more: Partial<ColorPickShowData> = {}) {
        // One tab at this panel size gives the window the measures in SIZE. A test that passes
        // other tabs must expect another size.
        const modeConfig = { panelSize: 0, tabs: [TAB], ...config };
        const { shown } = await service.request(WebSocketRequestMethod.WindowShow, {
          windowId,
          windowType: 'color-pick',
          data: {
            windowMode,
            config: { tempModeConfig: modeConfig, residentModeConfig: modeConfig },
            ...more,
          },
        });
        expect(shown).toBe(true);
      },
      hide: () => service.request(WebSocketRequestMethod.WindowHide, { windowId }),
      destroy: () => service.request(WebSocketRequestMethod.WindowDestroy, { windowId }),
      // A notification has no answer to wait for, so the caller has to watch the screen for its
      // effect.
      tell: (type: string, data: unknown) =>
        service.notify(WebSocketNotificationMethod.WindowJavaNotification, {
          deviceId,
          windowId,
          type,
          data,
        }),
      /** The data of the next notice of this type. */
      async hear(type: string, timeoutMs?: number) {
        const { params } = await service.waitForType(type, timeoutMs);
        // Catches a notice that was sent to this connection but belongs to another device or
        // window.
        expect(params).toMatchObject({ deviceId, windowId });
        return (params as { data: unknown }).data;
      },
      // Messages of one WebSocket arrive in order, so when the ping is answered, every notice sent
      // before that answer is in the list. The result is the live array and goes on growing: a
      // test that compares two moments must note the length at the first.
      async heardSoFar() {
        await service.request(WebSocketRequestMethod.HeartbeatPing, {});
        return heard;
      },
    };
    pickers.push(picker);
    return picker;
  }

  // Waits until the other windows on the screen are exactly these, in this order, with place and
  // size. Without arguments it waits until none is left.
  const seePickers = (...places: Rectangle[]) =>
    expect.poll(() => painter.findOtherWindows()).toEqual(places);

  // X numbers the mouse buttons from 1 for the left one, and reports a turn of the wheel downwards
  // as a press of button 5.
  const LEFT = 1;
  const WHEEL_DOWN = 5;
  /** One tab, so that no rail stands beside the panel. */
  const TAB = { height: -1, components: [HSV_BAR_COLOR_WHEEL, 'hsv-slider', 'color-slot'] };
  /** With the margins of 16 px for the shadow. */
  const SIZE = { width: 280, height: 458 };
  /** Where a picker opens that is to stand above and to the right of the cursor. */
  const beside = ({ x, y }: Point) => ({ x: x + 50, y: y - 50 - SIZE.height, ...SIZE });
  // The outer object is compared as a whole, so a further field beside locations fails. The entry
  // itself may hold more than relativeLoc.
  const remembered = ({ x, y }: Point) => ({
    locations: { 1: expect.objectContaining({ relativeLoc: { x, y } }) },
  });

  test('a picker opens beside the cursor, and then stays where the user puts it', async () => {
    const picker = await openPicker('knob', 'temporary');
    painter.moveTo({ x: 200, y: 600 });
    await picker.show();
    // For the cursor at 200/600 this is x = 200 + 50 = 250 and y = 600 - 50 - 458 = 92.
    await seePickers(beside({ x: 200, y: 600 }));

    // This point lies inside the window, which spans 250 to 530 and 92 to 550, and 600/580 lies
    // outside. Waiting for each notice makes sure that the picker has noticed one move before the
    // next.
    painter.moveTo({ x: 300, y: 300 });
    await picker.hear(colorPickMouseInType);
    painter.moveTo({ x: 600, y: 580 });
    await picker.hear(colorPickMouseOutType);
    // Showing a picker that is already visible places it anew beside the cursor, now at 650/72.
    await picker.show();
    const opened = beside({ x: 600, y: 580 });
    await seePickers(opened);

    const pinButton = { x: opened.x + SIZE.width - 36, y: opened.y + 36 };
    painter.moveTo(pinButton);
    await picker.hear(colorPickMouseInType);
    const pinned = await painter.clickAbove(pinButton, () =>
      picker.hear(colorPickResidentMoveType),
    );
    expect(pinned).toEqual(remembered(opened));
    // Pinning causes two notices with the same place: one about the position and one that says the
    // resident mode is on.
    expect(await picker.hear(colorPickTempWindowResidentElectronType)).toEqual({
      status: 'on',
      ...remembered(opened),
    });

    const title = { x: opened.x + 100, y: opened.y + 36 };
    const movedBy = (step: number) => ({ ...opened, x: opened.x - step, y: opened.y + step });
    // The button stays down after this call, until painter.release(). The first 40 px are awaited
    // on the screen, so the longer move below shows that the window goes on following the same
    // drag.
    await painter.pressAbove(title, () => {
      painter.moveTo({ x: title.x - 40, y: title.y + 40 });
      return seePickers(movedBy(40));
    });
    painter.moveTo({ x: title.x - 120, y: title.y + 120 });
    await seePickers(movedBy(120));
    painter.release();
    const dropped = movedBy(120);
    // The drop reports the final place: from 650/72 by 120 px to the left and down, so 530/192.
    const dropNotice = await picker.hear(colorPickResidentMoveType);
    expect(dropNotice).toEqual(remembered(dropped));

    await picker.hide();
    // The pointer still rests on the title, so hiding the window counts as leaving it, although
    // the mouse has not moved.
    await picker.hear(colorPickMouseOutType);
    await seePickers();
    // Far from the old place, so that a picker which opened beside the cursor again would not
    // match the remembered place.
    painter.moveTo({ x: 100, y: 700 });
    await picker.show({ isResident: true, ...(dropNotice as ColorPickModeConfig) });
    await seePickers(dropped);

    // The window ends with a margin of 16 px for the shadow, so 18 px from its end is 2 px inside
    // the lower edge of the panel.
    const bottomEdge = { x: dropped.x + 100, y: dropped.y + SIZE.height - 18 };
    // Until the release, the window has room for every height that the panel may get.
    await painter.pressAbove(bottomEdge, () => {
      painter.moveTo({ x: bottomEdge.x, y: bottomEdge.y - 10 });
      return expect
        .poll(async () => (await painter.findOtherWindows())[0]?.height)
        .toBeGreaterThan(SIZE.height);
    });
    painter.moveTo({ x: bottomEdge.x, y: bottomEdge.y - 100 });
    painter.release();
    // The edge was dragged up by 100 px, so the window is cut to 458 - 100 = 358 px while its
    // corner stays where it was.
    await seePickers({ ...dropped, height: SIZE.height - 100 });

    expect(await picker.destroy()).toEqual({ destroyed: true });
    await seePickers();
    // Nothing of this has taken the focus or a click from the painting program.
    expect(painter.heard).toEqual([]);
    await painter.untilItHasFocus();
  });

  test('each controller has a picker of its own and hears of no other', async () => {
    const left = await openPicker('left', 'temporary');
    const right = await openPicker('right', 'resident');
    // A second request for the same device gives back the existing window instead of making
    // another.
    expect(await left.create()).toEqual({ windowId: left.windowId, created: false });
    expect(right.windowId).not.toBe(left.windowId);

    painter.moveTo({ x: 50, y: 600 });
    await left.show();
    await right.show();
    // A resident picker without a remembered place opens in the middle of the screen of 1280 by
    // 800, here at 500/171. The left one spans 100 to 380, so the two do not overlap.
    const centre = { x: (1280 - SIZE.width) / 2, y: (800 - SIZE.height) / 2, ...SIZE };
    await seePickers(beside({ x: 50, y: 600 }), centre);

    painter.moveTo({ x: 640, y: 400 });
    await right.hear(colorPickMouseInType);
    // Hiding a resident picker reports its place even if nobody has dragged it.
    await right.hide();
    expect(await right.hear(colorPickResidentMoveType)).toEqual(remembered(centre));
    await seePickers(beside({ x: 50, y: 600 }));
    // The pointer has been on the right picker only, so a notice in this list would have leaked
    // from there.
    expect(await left.heardSoFar()).toEqual([]);
  });

  test('pickers of one painting application show one colour, whichever is dragged', async () => {
    const application = startPaintingApplication({
      clock: systemClock,
      random: Math.random,
      tellsAllSpaces: false,
      latestMs: 350,
      // Names left and right before they are declared, so it must not be called until both pickers
      // exist. Both are told, also the one being dragged.
      report(colorInfo) {
        for (const picker of [left, right]) picker.tell(colorPickUpdateColorType, { colorInfo });
      },
    });
    const left = await openPicker('left', 'temporary', program, application);
    const right = await openPicker('right', 'resident', program, application);
    const corner = { x: 100, y: 100 };
    const location = { monitorCount: 1, index: 0, isPrimary: true, extraFlag: 0 };
    // With isResident the given place counts even for a window made as temporary. It spans 100 to
    // 380 and so stays clear of the right picker, which starts at 500.
    await left.show({ isResident: true, locations: { 1: { ...location, relativeLoc: corner } } });
    await right.show();
    const places = [
      { ...corner, ...SIZE },
      { x: (1280 - SIZE.width) / 2, y: (800 - SIZE.height) / 2, ...SIZE },
    ] as const;
    await seePickers(...places);

    // Both strokes begin at the same spot of their picker but end on different colours, so the
    // second cannot pass on what the first has left behind.
    const strokes = [
      { place: places[0], end: { x: 160, y: 170 }, color: '#823535' },
      { place: places[1], end: { x: 60, y: 220 }, color: '#473e3e' },
    ];
    for (const { place, end, color } of strokes) {
      const at = ({ x, y }: Point) => ({ x: place.x + x, y: place.y + y });
      await painter.pressAbove(at({ x: 100, y: 120 }), async () => {
        // Moves in steps of 10 px with a short pause, as a hand would. For an end at 170 these are
        // 120 to 160, and the end itself follows after the loop.
        for (let y = 120; y < end.y; y += 10) {
          painter.moveTo(at({ x: 100, y }));
          await setTimeout(10);
        }
        // Nothing waits between the last move and the release, so this also shows that the final
        // colour of a quick stroke is not lost.
        painter.moveTo(at(end));
        painter.release();
        const toldColor = () => colorInfoToHex(application.getColors().foreColor);
        await expect.poll(() => toldColor()).toBe(color);
      });
      // Both windows have the same size and parts, so one offset finds the colour slot in each:
      // 180/518 on the left and 580/589 on the right.
      const slots = places.map(({ x, y }) => ({ x: x + 80, y: y + 418 }));
      await expect
        .poll(() => Promise.all(slots.map(slot => painter.seePixel(slot))))
        .toEqual([color, color]);
    }
  });

  test('guide and number keyboard stand beside their picker and leave the keys to the painting program', async () => {
    const picker = await openPicker('knob', 'temporary');
    // Empties the array in place, since the painter goes on adding to this same one. Presses of
    // earlier tests would spoil the comparison at the end.
    painter.heard.length = 0;
    painter.moveTo({ x: 200, y: 600 });
    await picker.show({}, { showWheelGuide: true });
    const opened = beside({ x: 200, y: 600 });
    // For a picker at 250/92 the guide starts at 42/108 and ends at x = 262. These 12 px of
    // overlap lie within the picker's shadow margin of 16 px.
    const guideOf = ({ x, y }: Point) => ({ x: x - 208, y: y + 16, width: 220, height: 308 });
    const pinButton = { x: opened.x + SIZE.width - 36, y: opened.y + 36 };
    painter.moveTo(pinButton);
    await seePickers(opened, guideOf(opened));

    await painter.clickAbove(pinButton, () => picker.hear(colorPickResidentMoveType));
    const title = { x: opened.x + 100, y: opened.y + 36 };
    const moved = { ...opened, x: opened.x + 120, y: opened.y + 120 };
    await painter.pressAbove(title, () => {
      painter.moveTo({ x: title.x + 120, y: title.y + 120 });
      // The guide has to move along while the button is still down, not just after the drop.
      return seePickers(moved, guideOf(moved));
    });
    painter.release();
    expect(await picker.hear(colorPickResidentMoveType)).toEqual(remembered(moved));
    const guide = guideOf(moved);
    // A click near the lower end of the guide closes it and leaves the picker standing. The
    // confirmation is told to the controller as well.
    await painter.clickAbove({ x: guide.x + 110, y: guide.y + 262 }, () => seePickers(moved));
    await picker.hear(colorPickGuidanceConfirmType);

    const numberOfLowestSlider = { x: moved.x + 234, y: moved.y + 385 };
    // With the picker at 370/212 the keyboard stands at 638/476, again 12 px into the shadow on
    // the right.
    const keyboard = { x: moved.x + 268, y: moved.y + 264, width: 178, height: 178 };
    await painter.clickAbove(numberOfLowestSlider, () => seePickers(moved, keyboard));
    const key7 = { x: keyboard.x + 23, y: keyboard.y + 23 };
    // Chromium loses a press that comes before it has noticed the mouse in a new window.
    const seeKey = () => expect.poll(() => painter.seePixel({ ...key7, x: key7.x - 10 }));
    // Waits until the keyboard is painted. The colour read next is that of a key without the
    // pointer on it, and its change then tells that the page has noticed the mouse.
    await seeKey().not.toBe(PAINTING_COLOR);
    const idle = await painter.seePixel({ ...key7, x: key7.x - 10 });
    painter.moveTo(key7);
    await seeKey().not.toBe(idle);
    const change = await painter.clickAbove(key7, () => picker.hear(colorPickColorSelectedType));
    expect(change).toMatchObject({ originalValue: { hsvValue: { v: 7 } } });
    // The digits of the keyboard go to the number, though the painting program keeps the focus.
    painter.type(2);
    // Each accepted digit can cause a notice of its own, so the newest one counts.
    const lastColor = async () =>
      ((await picker.heardSoFar()) as { type: string }[]).findLast(
        ({ type }) => type === colorPickColorSelectedType,
      );
    // The 7 already entered and a typed 2 make 72. The list is emptied on each look, so a 2 that
    // went to the painting program is typed again and leaves no trace for the exact comparison
    // further down.
    await expect
      .poll(() => {
        // Typed so soon after the press, it may come before a busy program has taken the digits.
        if (painter.heard.splice(0).includes('KeyPress')) painter.type(2);
        return lastColor();
      })
      .toMatchObject({ data: { originalValue: { hsvValue: { v: 72 } } } });
    // A letter is no input for the number, so it must reach the painting program even while the
    // keyboard is open.
    painter.type('a');
    await expect.poll(() => painter.heard).toContain('KeyPress');
    const cross = { x: keyboard.x + 155, y: keyboard.y + 23 };
    await painter.clickAbove(cross, () => seePickers(moved));
    // Exactly the one letter: neither the clicks on guide, keys and cross nor the accepted digits
    // were heard there.
    expect(painter.heard).toEqual(['KeyPress']);
    await painter.untilItHasFocus();
  });

  test('a menu of the painting program that opens above a picker has the mouse for itself', async () => {
    const picker = await openPicker('knob', 'resident');
    await picker.show();
    const place = { x: (1280 - SIZE.width) / 2, y: (800 - SIZE.height) / 2, ...SIZE };
    await seePickers(place);
    const onWheel = { x: place.x + 140, y: place.y + 150 };
    painter.moveTo(onWheel);
    await picker.hear(colorPickMouseInType);
    painter.heard.length = 0;
    // The menu covers 560 to 720 and 231 to 391, and with that the resting pointer at 640/321. The
    // picker must report that the mouse has left although it did not move.
    const closeMenu = painter.openMenu({
      x: place.x + 60,
      y: place.y + 60,
      width: 160,
      height: 160,
    });
    await picker.hear(colorPickMouseOutType);
    // Takes the number and not the list, because the list goes on growing.
    const { length: before } = await picker.heardSoFar();
    painter.click(onWheel);
    await expect.poll(() => painter.heard).toEqual(['press in the menu']);
    closeMenu();
    await picker.hear(colorPickMouseInType);
    // Since the menu opened over the picker, only the return of the mouse was told. A colour
    // notice here would mean that the click went through the menu.
    expect((await picker.heardSoFar()).slice(before)).toEqual([
      expect.objectContaining({ type: colorPickMouseInType }),
    ]);
    await painter.clickAbove(onWheel, () => picker.hear(colorPickColorSelectedType));
  });

  test('a painter picks a colour, arranges the picker and finds it so when it comes back', async () => {
    const picker = await openPicker('arranged', 'temporary');
    const components = [HSV_RING_COLOR_WHEEL, 'hsv-slider', 'history', 'color-slot'];
    const tabs = [
      { height: -1, components },
      { height: -1, components: ['lab-slider'] },
    ];
    /** The picker, once it is as large as that; places in it are told from its corner. */
    async function findPicker(size: Partial<Rectangle>): Promise<Rectangle> {
      let window: Rectangle | undefined;
      // Keeps the window seen last in the variable outside, so that its place can be returned once
      // its size fits. If no window fits, the poll fails first, so the cast below does not hide an
      // undefined.
      const look = async () => {
        [window] = await painter.findOtherWindows();
        return window;
      };
      await expect.poll(look).toMatchObject(size);
      return window as Rectangle;
    }
    const at = ({ x, y }: Rectangle, place: Point) => ({ x: x + place.x, y: y + place.y });

    painter.moveTo({ x: 200, y: 700 });
    await picker.show({ tabs });
    const atWork = { width: 312, height: 492 };
    const opened = await findPicker(atWork);
    const chosen = await painter.clickAbove(at(opened, { x: 140, y: 178 }), () =>
      picker.hear(colorPickColorSelectedType),
    );
    const { originalValue } = chosen as { originalValue: { hsvValue: { s: number } } };
    // A precision of -1 allows a difference of less than 5, so a saturation between 45 and 55
    // passes. A pixel on the wheel is not exact enough for more.
    expect(originalValue.hsvValue.s).toBeCloseTo(50, -1);

    const menu = at(opened, { x: 216, y: 36 });
    const editEntry = { x: menu.x - 30, y: menu.y + 35 };
    // The colour at the entry before the menu opens. Its change is the sign that the menu is
    // there.
    const uncovered = await painter.seePixel(editEntry);
    const editing = await painter.clickAbove(menu, async () => {
      await expect.poll(() => painter.seePixel(editEntry)).not.toBe(uncovered);
      // A menu takes no choice until it has stood open for a moment.
      await setTimeout(500);
      painter.click(editEntry);
      // Editing makes the window wider, because the library of parts stands beside the panel.
      return findPicker({ width: 552, height: 518 });
    });
    // Parts can be dragged once the one under the pointer shows the button that removes it.
    painter.moveTo(at(editing, { x: 100, y: 150 }));
    await expect.poll(() => painter.seePixel(at(editing, { x: 256, y: 60 }))).toBe('#6b6f7d');
    // From the library beside it, a part goes to the end of the tab, for which the window grows.
    const grown = { width: 552, height: 574 };
    const filled = await painter.pressAbove(at(editing, { x: 380, y: 224 }), () => {
      // Leads the part in several moves from the library to the lower end of the tab. The window
      // then grows from 518 to 574 px while the part is still held.
      for (const x of [360, 300, 200, 140]) painter.moveTo(at(editing, { x, y: 440 }));
      return findPicker(grown);
    });
    painter.release();
    await painter.untilPointerIsFree();
    // Ends the editing: the library goes, so the width falls back to 312 px, but the height of 574
    // px stays because the tab has one part more.
    const arranged = await painter.clickAbove(at(filled, { x: 439, y: 534 }), () =>
      findPicker({ width: atWork.width, height: grown.height }),
    );
    const saved = (await picker.hear(colorPickLayoutEditSaveType)) as { tabs: typeof tabs };
    // Sorted on both sides, since the test asks which parts were saved and not in what order.
    expect(saved.tabs[0]?.components.toSorted()).toEqual([...components, 'rgb-slider'].toSorted());

    await picker.hide();
    await seePickers();
    painter.putCursor({ x: 300, y: 700 });
    await picker.show({ tabs: saved.tabs });
    // beside() reckons with the height in SIZE and does not fit here. With 574 px the top is at
    // 700 - 50 - 574 = 76.
    await seePickers({ ...arranged, x: 350, y: 700 - 50 - 574 });
  });

  test('a picker follows a stroke of the painter, and is not there any more once it is hidden', async () => {
    const picker = await openPicker('knob', 'temporary');
    painter.heard.length = 0;
    painter.moveTo({ x: 200, y: 600 });
    await picker.show();
    await seePickers(beside({ x: 200, y: 600 }));
    painter.press();
    painter.moveTo({ x: 400, y: 650 });
    // The window moves on while the button is still held in the painting program, from 250/92 to
    // 450/142.
    await seePickers(beside({ x: 400, y: 650 }));
    painter.release();
    const { x, y } = beside({ x: 400, y: 650 });
    const onPanel = { x: x + 100, y: y + 100 };
    await painter.clickAbove(onPanel, () => picker.hear(colorPickColorSelectedType));
    // The one press is the start of the stroke. The click on the panel went to the picker.
    expect(painter.heard).toEqual(['ButtonPress']);
    await picker.hide();
    await seePickers();
    await painter.untilPointerIsFree();
    // Clicks the very point where the panel was. The second press in the list shows that the
    // hidden window no longer catches the mouse.
    painter.click(onPanel);
    await expect.poll(() => painter.heard).toEqual(['ButtonPress', 'ButtonPress']);
  });

  test('the painting program keeps its focus and gets every press, wheel turn and key beside a panel', async () => {
    const picker = await openPicker('knob', 'resident');
    await picker.show();
    const place = { x: (1280 - SIZE.width) / 2, y: (800 - SIZE.height) / 2, ...SIZE };
    await seePickers(place);
    painter.heard.length = 0;

    // A fixed seed gives the same points and choices in each run, so a failure can be tried again
    // with the same input.
    const random = createSeededRandom(1);
    const between = (low: number, high: number) => Math.round(low + random() * (high - low));
    const shadow = 16;
    // The panel without its shadow: 516 up to 764 across and 187 up to 613 down. Points on the
    // shadow count as beside it, so clicks there must reach the painting program as well.
    const isOnPanel = ({ x, y }: Point) =>
      x >= place.x + shadow &&
      x < place.x + place.width - shadow &&
      y >= place.y + shadow &&
      y < place.y + place.height - shadow;
    const countPicks = async () => {
      const heard = (await picker.heardSoFar()) as { type: string }[];
      return heard.filter(({ type }) => type === colorPickColorSelectedType).length;
    };
    const expected: string[] = [];
    for (let visit = 1; visit <= 10; visit++) {
      // Each visit fills the list up by 200, so ten visits make 2000 events. A point on the panel
      // is drawn again and does not count.
      while (expected.length < visit * 200) {
        const point = { x: between(150, 980), y: between(70, 700) };
        if (isOnPanel(point)) continue;
        await painter.untilPointerIsFree();
        // One event in five is a key. Of the others four in five are left clicks and the rest
        // turns of the wheel, which arrive as ButtonPress too.
        if (random() < 0.2) {
          painter.type('a');
          expected.push('KeyPress');
        } else {
          painter.click(point, random() < 0.8 ? LEFT : WHEEL_DOWN);
          expected.push('ButtonPress');
        }
        // Each event is awaited before the next, which keeps the two lists in step. The short
        // interval matters with 2000 waits. Surplus events pass here but fail in the final
        // comparison.
        const isHeard = () => painter.heard.length >= expected.length;
        await expect.poll(isHeard, { interval: 1 }).toBe(true);
      }
      const onWheel = {
        x: between(place.x + 60, place.x + 220),
        y: between(place.y + 80, place.y + 250),
      };
      await painter.untilPointerIsFree();
      const before = await countPicks();
      // Between the rounds the picker is really used, so the next 200 events show whether that has
      // cost the painting program its focus or its mouse.
      await painter.clickAbove(onWheel, () =>
        expect.poll(() => countPicks()).toBeGreaterThan(before),
      );
      painter.moveTo({ x: 980, y: 700 });
      await picker.hear(colorPickMouseOutType);
    }
    expect(painter.heard).toEqual(expected);
    await painter.untilItHasFocus();
    await seePickers(place);
  });

  test('a program beside the first has its own port and scale, and leaves no Chromium when killed', async () => {
    const second = await start('second', { GDK_SCALE: '2' });
    expect(second.port).not.toBe(program.port);
    painter.moveTo({ x: 100, y: 780 });
    const picker = await openPicker('knob', 'temporary', second);
    await picker.show({ tabs: [{ height: -1, components: ['hsv-slider'] }] });
    // All measures are doubled: the offset of 50 becomes 100, so x = 100 + 100 = 200 and y = 780 -
    // 100 - 448 = 232, and the width is 2 * 280 = 560.
    await seePickers({ x: 200, y: 232, width: 560, height: 448 });

    // SIGKILL cannot be caught, so the program has no chance to close its browser itself.
    second.process.kill('SIGKILL');
    // The dead program could not answer the destroy requests of afterEach.
    pickers.length = 0;
    await seePickers();
    // Looks for the second program's settings folder in the command lines of all processes. Those
    // of the first program name another folder and do not count.
    const isChromiumLeft = () =>
      execFileSync('ps', ['-eo', 'args'], { encoding: 'utf8' }).includes(join(folder, 'second'));
    await expect.poll(() => isChromiumLeft()).toBe(false);
    await openPicker('still there', 'temporary');
  });
});
