import { setImmediate, setTimeout } from 'node:timers/promises';
import { afterAll, afterEach, beforeAll, beforeEach, describe, expect, test } from 'vitest';
import type { Point } from '../../src/common/geometry';
import { createWindowManagerWait } from '../../src/desktop/chromium/x11/awaitWindowManager';
import { answer } from '../../src/desktop/chromium/x11/connectX11';
import type { DesktopWindow, WindowOptions } from '../../src/desktop/desktop';
import { PAINTING_COLOR, type Painter, startPainting } from './startPainting';
import { startTestDesktop, type TestDesktop } from './startTestDesktop';
import { canStartXvfb, startXvfb, type VirtualScreen } from './startXvfb';

describe.skipIf(!canStartXvfb())('windows on X11', () => {
  let screen: VirtualScreen;
  let desktop: TestDesktop;
  let painter: Painter;

  beforeAll(async () => {
    screen = await startXvfb();
    process.env.DISPLAY = screen.name;
    painter = await startPainting(screen.name);
    desktop = await startTestDesktop();
  });

  beforeEach(() => {
    painter.heard.length = 0;
  });

  afterEach(() => {
    for (const window of desktop.windows.all()) window.destroy();
  });

  afterAll(async () => {
    await desktop?.end();
    painter?.leave();
    screen?.stop();
  });

  const until = (check: () => unknown) =>
    expect.poll(async () => void (await check())).toBeUndefined();

  async function moveTo(point: Point): Promise<void> {
    painter.moveTo(point);
    await until(() => expect(desktop.displays.cursor()).toEqual(point));
  }
  async function clickIn(window: DesktopWindow, point: Point): Promise<void> {
    const { x, y } = window.getBounds();
    await moveTo({ x: x + point.x, y: y + point.y });
    painter.press();
    painter.release();
  }

  /** A window of 300 × 200 with a red panel, 20 pixels from its edges. */
  async function showPicker(options: Partial<WindowOptions> = {}): Promise<DesktopWindow> {
    const window = await desktop.openPicker({
      x: 300,
      y: 200,
      focusable: false,
      alwaysOnTop: true,
      skipTaskbar: true,
      transparent: true,
      resizable: false,
      minimizable: false,
      ...options,
    });
    window.showInactive();
    // Chromium takes no input before it has drawn a page.
    await desktop.run(
      window.page,
      `globalThis.heard = [];
      for (const name of ['click', 'mousemove', 'mouseup', 'keydown']) {
        addEventListener(name, ({ clientX, clientY, key }) => {
          heard.push(name + ' ' + (key ?? [clientX, clientY]));
        });
      }
      new Promise(resolve => requestAnimationFrame(() => requestAnimationFrame(resolve)))`,
    );
    // On a busy machine, it may still be drawn for the size in which Chromium has opened it.
    await until(async () => {
      const { width, height } = window.getBounds();
      const size = await desktop.run(window.page, '[innerWidth, innerHeight]');
      expect(size).toEqual([width, height]);
    });
    return window;
  }
  const heardBy = ({ page }: DesktopWindow) => desktop.run(page, 'heard');

  /** Chromium loses a press that comes before it has noticed the mouse in a new window. */
  async function pressIn<Effect>(
    window: DesktopWindow,
    point: Point,
    effect: () => Promise<Effect>,
  ): Promise<Effect> {
    const { x, y } = window.getBounds();
    const place = { x: x + point.x, y: y + point.y };
    await until(async () => {
      await moveTo({ ...place, x: place.x + 1 });
      await moveTo(place);
      expect(await heardBy(window)).toContain(`mousemove ${point.x},${point.y}`);
    });
    return painter.pressAbove(place, effect);
  }

  test('a picker appears and takes clicks without taking the focus', async () => {
    const window = await showPicker();
    expect(await desktop.run(window.page, 'document.hasFocus()')).toBe(false);
    await until(async () => {
      await clickIn(window, { x: 150, y: 150 });
      expect(await heardBy(window)).toContain('click 150,150');
    });
    expect(painter.heard).toEqual([]);
    await painter.untilItHasFocus();
    const { x11, window: painting } = painter;
    await until(async () => {
      expect(await x11.getNumbers(x11.root, '_NET_ACTIVE_WINDOW')).toEqual([painting]);
    });
  });

  test('a page that opens a window at a press still gets the release, and all that follows', async () => {
    const window = await showPicker();
    window.page.setWindowOpenHandler(() => ({ width: 100, height: 100, show: false }));
    await desktop.run(
      window.page,
      `addEventListener('pointerdown', () => void open('portal.html', 'portal-menu'), { once: true })`,
    );
    await pressIn(window, { x: 60, y: 60 }, async () => painter.release());
    await until(() => expect(desktop.windows.all()).toHaveLength(2));
    await clickIn(window, { x: 80, y: 60 });
    await until(async () => {
      const clicks = (await heardBy(window)) as string[];
      expect(clicks.filter(text => text.startsWith('click'))).toEqual([
        'click 60,60',
        'click 80,60',
      ]);
    });
  });

  test('clicks beside the panel, and all clicks when asked, go to the program below', async () => {
    const window = await showPicker();
    // The panel stays as it is while its window grows.
    await desktop.run(
      window.page,
      `document.querySelector('.panel').style.inset = '20px auto auto 20px'; document.querySelector('.panel').style.width = '260px'; document.querySelector('.panel').style.height = '160px'`,
    );
    window.setBounds({ ...window.getBounds(), width: 340, height: 220 });
    await until(async () => {
      await clickIn(window, { x: 5, y: 5 });
      expect(painter.heard).toContain('ButtonPress');
    });

    painter.heard.length = 0;
    window.setIgnoreMouseEvents(true, { forward: true });
    await until(async () => {
      await clickIn(window, { x: 150, y: 140 });
      expect(painter.heard).toContain('ButtonPress');
    });
    await moveTo({ x: 460, y: 350 });
    await until(async () => expect(await heardBy(window)).toContain('mousemove 160,150'));

    window.setIgnoreMouseEvents(false);
    await until(async () => {
      await clickIn(window, { x: 170, y: 160 });
      expect(await heardBy(window)).toContain('click 170,160');
    });
  });

  test('the user drags a window by its handle, but only a movable one', async () => {
    const window = await showPicker();
    const events: string[] = [];
    for (const name of ['willMove', 'move', 'moveEnded'] as const) {
      window.on(name, () => events.push(name));
    }
    const drag = async () => {
      await moveTo({ x: 400, y: 230 });
      painter.press();
      // The page tells of the press; until then there is nothing to follow.
      await desktop.run(window.page, '0');
      await moveTo({ x: 430, y: 250 });
      await moveTo({ x: 460, y: 270 });
    };
    window.setMovable(false);
    await drag();
    painter.release();
    // Once it hears of a later move, it has told of the press, however busy the machine is.
    await moveTo({ x: 450, y: 280 });
    await until(async () => expect(await heardBy(window)).toContain('mousemove 150,80'));
    expect(window.getBounds()).toMatchObject({ x: 300, y: 200 });

    window.setMovable(true);
    events.length = 0;
    await drag();
    await until(() => expect(window.getBounds()).toMatchObject({ x: 360, y: 240 }));
    expect(events).not.toContain('moveEnded');
    painter.release();
    // Word of the last step may come later.
    await until(() => expect(events).toContain('moveEnded'));
    expect(events[0]).toBe('willMove');
    expect(events).toContain('move');
    await until(async () => {
      expect(await desktop.run(window.page, '[screenX, screenY]')).toEqual([360, 240]);
    });
  });

  test('a window that goes while it is pressed takes the press along', async () => {
    const [window, other] = [await showPicker(), await showPicker({ x: 650 })];
    const isHidden = (hidden: DesktopWindow) => new Promise<void>(done => hidden.on('hide', done));
    for (const [y, isBusy] of [
      [230, false],
      [230, true],
      [300, false],
    ] as const) {
      const place = window.getBounds();
      await desktop.run(window.page, 'heard.length = 0');
      // Then the page tells of the press only once the window has gone.
      const busy = 'for (const end = Date.now() + 200; Date.now() < end; );';
      await pressIn(window, { x: 100, y: y - place.y }, async () => {
        if (isBusy) void desktop.run(window.page, busy);
        painter.moveTo({ x: place.x + 120, y });
        // As soon as the program knows where the cursor is, it knows of the press.
        while (desktop.displays.cursor().x !== place.x + 120) await setImmediate();
      });
      const hidden = isHidden(window);
      window.hide();
      await hidden;
      await desktop.run(window.page, '0');
      const vanished = window.getBounds();
      await moveTo({ x: place.x + 60, y: y + 30 });
      painter.release();
      await painter.untilPointerIsFree();
      expect(window.getBounds()).toEqual(vanished);
      // With it, Chromium lets go of the pointer: on a busy machine so late that a press by now would end.
      await until(async () => {
        expect(await heardBy(window)).toContainEqual(expect.stringContaining('mouseup'));
      });

      await moveTo({ x: 750, y: 300 });
      painter.press();
      await moveTo({ x: 750 + y, y: 330 });
      await until(async () => expect(await heardBy(other)).toContain(`mousemove ${100 + y},130`));
      painter.release();
      window.showInactive();
    }
    expect(painter.heard).toEqual([]);
  });

  test('a press after the one that has hidden a window goes to the painting program', async () => {
    const window = await showPicker();
    // As soon as the program knows where the cursor is, it knows of the press.
    await pressIn(window, { x: 150, y: 150 }, () => moveTo({ x: 451, y: 350 }));
    painter.release();
    window.hide();
    await setImmediate();
    // A busy program has not yet heard of the release when the next press comes.
    Atomics.wait(new Int32Array(new SharedArrayBuffer(4)), 0, 0, 700);
    painter.press();
    painter.release();
    await until(() => expect(painter.heard).toContain('ButtonPress'));
  });

  test('windows come where they belong, although the window manager finds them first', async () => {
    const size = { width: 300, height: 200 };
    const places = [300, 320, 340].map(x => ({ x, y: 200, ...size }));
    for (const place of places) {
      screen.haltManager();
      const shown = showPicker(place);
      await setTimeout(10);
      // Meanwhile Chromium asks the window manager to show its new window.
      Atomics.wait(new Int32Array(new SharedArrayBuffer(4)), 0, 0, 700);
      await setTimeout(50);
      screen.resumeManager();
      await shown;
    }
    await until(async () => expect(await painter.findOtherWindows()).toEqual(places));
  });

  test('a window that the window manager has yet to move is not taken for one that the user moves', async () => {
    const window = await showPicker();
    const place = { x: 100, y: 100, width: 340, height: 220 };
    const moved = new Promise<void>(resolve => {
      const stop = window.on('move', () => {
        stop();
        // Word of the first move is still on its way.
        screen.haltManager();
        window.setBounds(place);
        resolve();
      });
    });
    try {
      window.setBounds({ x: 400, y: 300, width: 320, height: 210 });
      await moved;
      await setTimeout(500);
      expect(window.getBounds()).toEqual(place);
    } finally {
      screen.resumeManager();
    }
    await until(async () => expect(await painter.findOtherWindows()).toEqual([place]));
    expect(window.getBounds()).toEqual(place);
  });

  test('a window that moves by itself while the user paints is not taken for one that the user moves', async () => {
    const window = await showPicker();
    const events: string[] = [];
    for (const name of ['willMove', 'move'] as const) window.on(name, () => events.push(name));
    await moveTo({ x: 800, y: 500 });
    painter.press();
    await moveTo({ x: 810, y: 500 });
    const id = new DataView(window.getNativeHandle().buffer).getUint32(0, true);
    painter.x11.client.ConfigureWindow(id, { x: 100, y: 100 });
    await until(() => expect(window.getBounds()).toMatchObject({ x: 100, y: 100 }));
    expect(events).toEqual(['move']);
    painter.release();
  });

  test('a window that grows under a resting cursor is found there, however late its frame follows', async () => {
    const window = await showPicker();
    const besidePanel = { x: 310, y: 300 };
    await moveTo(besidePanel);
    await until(() => expect(window.isCoveredAtCursor()).toBe(true));
    const id = new DataView(window.getNativeHandle().buffer).getUint32(0, true);
    const { shape, onEvent } = painter.x11;
    const grown = new Promise<void>(resolve => {
      const stop = onEvent(event => {
        if (event.name !== 'ShapeNotify' || event.window !== id) return;
        stop();
        resolve();
      });
    });
    shape.SelectInput(id, 1);
    screen.haltManager();
    await desktop.run(window.page, `document.querySelector('.panel').style.inset = 0`);
    await grown;
    await desktop.displays.updateCursor();
    screen.resumeManager();
    await until(() => expect(window.isCoveredAtCursor()).toBe(false));
  });

  test('an ordinary window is pulled at its corner, and can be minimised again after its return', async () => {
    const window = await showPicker({
      focusable: true,
      alwaysOnTop: false,
      transparent: false,
      resizable: true,
    });
    await pressIn(window, { x: 298, y: 198 }, async () => {
      // The page tells of the press.
      await desktop.run(window.page, '0');
      await moveTo({ x: 628, y: 388 });
      await until(() =>
        expect(window.getBounds()).toEqual({ x: 300, y: 200, width: 330, height: 190 }),
      );
    });
    painter.release();

    const seeWindow = async () => (await painter.seePixel({ x: 400, y: 300 })) !== PAINTING_COLOR;
    const { client, root, atom } = painter.x11;
    const id = new DataView(window.getNativeHandle().buffer).getUint32(0, true);
    for (let time = 0; time < 2; time += 1) {
      const minimize = () => {
        // Again and again, since it may not have heard of its return yet.
        window.minimize();
        return seeWindow();
      };
      await expect.poll(minimize).toBe(false);
      client.SendClientMessage(root, id, atom('_NET_ACTIVE_WINDOW'), 32, [2, 0, 0]);
      await expect.poll(seeWindow).toBe(true);
    }
  });

  test('Chromium takes on each new scale, and a window that the user has minimised stays so', async () => {
    const { client, root, atom, getNumbers } = painter.x11;
    const window = await showPicker({
      focusable: true,
      alwaysOnTop: false,
      minimizable: true,
      transparent: false,
    });
    const id = () => new DataView(window.getNativeHandle().buffer).getUint32(0, true);
    const untilMinimised = () =>
      expect.poll(() => getNumbers(id(), '_NET_WM_STATE')).toContain(atom('_NET_WM_STATE_HIDDEN'));
    client.SendClientMessage(root, id(), atom('WM_CHANGE_STATE'), 32, [3]);
    await untilMinimised();
    /** Still pictures of the screen, which stay there until a page has painted itself. */
    let pictures = 0;
    const stopCounting = painter.x11.onEvent(({ name, overrideRedirect, width }) => {
      if (name === 'CreateNotify' && overrideRedirect && width === 300) pictures += 1;
    });

    const ends: unknown[] = [];
    window.page.on('lost', (_reason, isWished) => {
      ends.push(isWished);
      window.page.reload();
    });
    // More often than it may crash.
    for (let count = 1; count <= 12; count += 1) {
      const settings = `Xft.dpi: ${count % 2 === 0 ? 96 : 120}`;
      client.ChangeProperty(
        0,
        root,
        atom('RESOURCE_MANAGER'),
        client.atoms.STRING ?? 0,
        8,
        settings,
      );
      await expect.poll(() => ends).toEqual(Array(count).fill(true));
    }
    await untilMinimised();
    expect(await desktop.run(window.page, 'devicePixelRatio')).toBe(1);
    stopCounting();
    expect(pictures).toBe(0);
  });

  test('windows of a higher level stay above, whatever is raised', async () => {
    const keyboard = await showPicker();
    keyboard.setAlwaysOnTop(true, 'screen-saver');
    const picker = await showPicker({ x: 310 });
    picker.moveToTop();
    await until(async () => {
      // Each time, since a click raises what it hits.
      picker.moveToTop();
      await clickIn(keyboard, { x: 150, y: 150 });
      expect(await heardBy(keyboard)).toContain('click 150,150');
    });
    keyboard.setAlwaysOnTop(true, 'floating');
    await until(async () => {
      picker.moveToTop();
      await clickIn(picker, { x: 140, y: 152 });
      expect(await heardBy(picker)).toContain('click 140,152');
    });
  });

  test('a picker lies above a painting program that fills the screen, and stays when that is minimised', async () => {
    const picker = await showPicker();
    const point = { x: 450, y: 330 };
    const seeProgram = () => expect.poll(() => painter.seePixel({ x: 1200, y: 750 }));
    const seePicker = () => expect.poll(() => painter.seePixel(point)).toBe('#cc3333');
    await seePicker();
    painter.click({ x: 100, y: 100 });
    await painter.untilItHasFocus();
    painter.fillScreen(true);
    await seeProgram().toBe(PAINTING_COLOR);
    await seePicker();
    picker.hide();
    await expect.poll(() => painter.seePixel(point)).toBe(PAINTING_COLOR);
    picker.showInactive();
    await seePicker();
    await painter.untilItHasFocus();

    painter.minimise();
    await seeProgram().not.toBe(PAINTING_COLOR);
    await seePicker();
    const { x11, window } = painter;
    x11.client.MapWindow(window);
    painter.fillScreen(false);
    // In its middle: the window manager may give it another place after it filled the screen.
    painter.click({ x: 700, y: 500 });
    await painter.untilItHasFocus();
  });

  test('pickers above a program that fills the screen keep their order when that opens a dialog', async () => {
    const { client, root, atom, getNumbers } = painter.x11;
    const windows = [
      await showPicker(),
      await showPicker({ x: 330 }),
      await showPicker({ x: 360 }),
    ];
    const [oldest, middle, newest] = windows.map(window =>
      new DataView(window.getNativeHandle().buffer).getUint32(0, true),
    );
    painter.click({ x: 700, y: 500 });
    await painter.untilItHasFocus();
    painter.fillScreen(true);
    const seeOrder = (...order: unknown[]) =>
      expect
        .poll(async () => {
          const all = await getNumbers(root, '_NET_CLIENT_LIST_STACKING');
          return all.slice(-order.length);
        })
        .toEqual(order);
    await seeOrder(painter.window, oldest, middle, newest);
    // The window manager raises what the user clicks.
    // As soon as the program knows where the cursor is, it knows of the press.
    await pressIn(windows[0] as DesktopWindow, { x: 25, y: 150 }, () => moveTo({ x: 326, y: 350 }));
    painter.release();
    await seeOrder(painter.window, middle, newest, oldest);

    const dialog = client.AllocID();
    client.CreateWindow(dialog, root, 300, 200, 300, 200, 0, 0, 0, 0, {});
    const owner = atom('WM_TRANSIENT_FOR');
    client.ChangeProperty(0, dialog, owner, atom('WINDOW'), 32, [painter.window]);
    client.MapWindow(dialog);
    await seeOrder(dialog, middle, newest, oldest);
    client.DestroyWindow(dialog);
    painter.fillScreen(false);
    // In its middle: the window manager may have given it another place after it filled the screen.
    painter.click({ x: 700, y: 500 });
    await painter.untilItHasFocus();
  });

  test('a picker appears, although the active window has closed and its number is one of ours now', async () => {
    const { client, root, atom, res, isOwn } = painter.x11;
    const { children } = await answer<{ children: number[] }>(done => client.QueryTree(root, done));
    for (const id of children) {
      const [owner] = await answer<{ value: number[] }[]>(done => {
        res.QueryClientIds([{ client: id, mask: 2 }], done);
      });
      // The painting program and this one share a process.
      if (isOwn(id) || owner?.value[0] !== process.pid) continue;
      client.ChangeProperty(0, root, atom('_NET_ACTIVE_WINDOW'), atom('WINDOW'), 32, [id]);
    }
    await showPicker();
    await expect.poll(() => painter.seePixel({ x: 450, y: 330 })).toBe('#cc3333');
    // In its middle: the window manager may have given it another place after it filled the screen.
    painter.click({ x: 700, y: 500 });
    await painter.untilItHasFocus();
  });

  test('a focusable window gets keys, without those that its filter keeps, and gives the focus back', async () => {
    const window = await showPicker({ focusable: true });
    window.page.setKeyFilter(({ code }) => code === 'KeyW');
    // By the answer, the page knows of its filter.
    await desktop.run(window.page, '0');
    const focused = new Promise<void>(resolve => window.on('focus', resolve));
    window.focus();
    await focused;
    expect(desktop.windows.focused()).toBe(window);
    await until(async () => {
      const { processId } = desktop.app;
      expect(await desktop.input.foregroundApplication()).toMatchObject({ processId });
    });
    const keycodes = { w: 25, x: 53 };
    await until(async () => {
      for (const keycode of [keycodes.w, keycodes.x]) {
        painter.x11.xtest.FakeInput(2, keycode, 0, 0, 0, 0);
        painter.x11.xtest.FakeInput(3, keycode, 0, 0, 0, 0);
      }
      expect(await heardBy(window)).toContain('keydown x');
    });
    expect(await heardBy(window)).not.toContain('keydown w');

    window.setFocusable(false);
    await painter.untilItHasFocus();
    await until(() => expect(desktop.windows.focused()).toBeUndefined());
  });

  test('the focus goes back to the painting program, whoever had it in between', async () => {
    const pickers = [await showPicker({ focusable: true }), await showPicker({ focusable: true })];
    const dialog = await startPainting(screen.name);
    // It has asked for the focus more than once.
    await createWindowManagerWait(dialog.x11)();
    for (const picker of pickers) {
      picker.focus();
      await until(() => expect(desktop.windows.focused()).toBe(picker));
    }
    dialog.leave();
    await until(async () => expect(await painter.findOtherWindows()).toHaveLength(2));
    for (const picker of pickers) picker.setFocusable(false);
    await painter.untilItHasFocus();
  });

  test('a click on a picker whose layout is changing leaves the focus where it is', async () => {
    const window = await showPicker();
    painter.click({ x: 200, y: 100 });
    await painter.untilItHasFocus();
    const focusChanges = [...painter.focusChanges];
    const awaitManager = createWindowManagerWait(painter.x11);
    await moveTo({ x: 450, y: 300 });
    // Meanwhile the page can't paint itself, and a picture of the old layout takes the mouse.
    void desktop.run(window.page, 'for (const end = Date.now() + 400; Date.now() < end; );');
    window.setBounds({ x: 290, y: 190, width: 340, height: 220 });
    await until(async () => {
      expect(await painter.findOtherWindows()).toContainEqual(window.getBounds());
    });
    painter.press();
    painter.release();
    await awaitManager();
    expect(painter.focusChanges).toEqual(focusChanges);
  });

  test('keys of numbers are taken from the focused program, those of the keypad as well', async () => {
    const keycodes = { 7: 16, '-': 20, '.': 60, Enter: 36, num7: 79, numdec: 91, numsub: 82 };
    const taken: string[] = [];
    const releases = Object.keys(keycodes).map(key =>
      desktop.input.registerShortcut(key, () => taken.push(key)),
    );
    const { xtest } = painter.x11;
    for (const [key, keycode] of Object.entries(keycodes)) {
      await until(() => {
        xtest.FakeInput(2, keycode, 0, 0, 0, 0);
        xtest.FakeInput(3, keycode, 0, 0, 0, 0);
        expect(taken.at(-1)).toBe(key);
      });
    }
    for (const release of releases) release?.();
  });

  test('a hidden window keeps its pace and comes back where it was', async () => {
    const window = await showPicker();
    const hidden = new Promise<void>(resolve => window.on('hide', resolve));
    window.hide();
    await hidden;
    await desktop.run(
      window.page,
      `new Promise(resolve => {
        let frames = 0;
        const count = () => (++frames === 30 ? resolve() : requestAnimationFrame(count));
        count();
      })`,
    );
    const focusChanges = [...painter.focusChanges];
    window.setBounds({ x: 320, y: 220, width: 40, height: 30 });
    window.showInactive();
    await until(async () => {
      const place = '[screenX, screenY, innerWidth, innerHeight]';
      expect(await desktop.run(window.page, place)).toEqual([320, 220, 40, 30]);
    });
    expect(painter.focusChanges).toEqual(focusChanges);
  });

  test.each(['a transparent', 'an opaque'])(
    '%s window that has changed while it was hidden appears with its new look at once',
    async kind => {
      const window = await showPicker({ transparent: kind === 'a transparent' });
      const middle = { x: 450, y: 300 };
      const see = (color: string) => expect.poll(() => painter.seePixel(middle)).toBe(color);
      await see('#cc3333');
      for (const color of ['#33cc33', '#3333cc', '#cccc33', '#33cccc', '#cc33cc']) {
        window.hide();
        await see(PAINTING_COLOR);
        await desktop.run(
          window.page,
          `document.querySelector('.panel').style.background = '${color}';
          // It is painted late.
          void requestAnimationFrame(start => {
            while (performance.now() < start + 300);
          })`,
        );
        window.showInactive();
        let seen = PAINTING_COLOR;
        while (seen === PAINTING_COLOR) seen = await painter.seePixel(middle);
        expect(seen).toBe(color);
      }
    },
  );

  test('on a fine screen, where pixels do not divide evenly, pages know their real size and place', async () => {
    const { client, root, atom } = painter.x11;
    const settings = atom('RESOURCE_MANAGER');
    // Both count.
    process.env.GDK_SCALE = '2';
    client.ChangeProperty(0, root, settings, client.atoms.STRING as number, 8, 'Xft.dpi: 72');
    const fine = await startTestDesktop();
    const window = await fine.openPicker({ x: 333, y: 121, width: 261, height: 200 });
    window.showInactive();
    await until(async () => {
      const seen = '[screenX, screenY, innerWidth, innerHeight].map(length => length * 1.5)';
      const [x, y, width, height] = (await fine.run(window.page, seen)) as number[];
      expect([width, height]).toEqual([261 * 1.5, 300]);
      expect(await painter.findOtherWindows()).toEqual([{ x, y, width: 391, height: 300 }]);
    });
    await fine.end();
    delete process.env.GDK_SCALE;
    client.DeleteProperty(root, settings);
  });

  test('the hook and the foreground application tell what the user does elsewhere', async () => {
    const pressed: unknown[] = [];
    const stop = desktop.input.on('mousePress', input => pressed.push(input));
    desktop.input.startHook();
    await until(async () => {
      await moveTo({ x: 700, y: 500 });
      painter.press();
      painter.release();
      expect(pressed).toContainEqual(expect.objectContaining({ x: 700, y: 500, button: 1 }));
    });
    expect(await desktop.input.foregroundApplication()).toMatchObject({ processId: process.pid });
    desktop.input.stopHook();
    stop();
  });
});
