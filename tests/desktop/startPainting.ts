import { expect, vi } from 'vitest';
import x11Package, { type XPointer } from 'x11';
import type { Point, Rectangle } from '../../src/common/geometry';
import { answer, connectX11, type X11 } from '../../src/desktop/chromium/x11/connectX11';

export const PAINTING_COLOR = '#335577';
const BARE_SCREEN_COLOR = '#000000';

const KEYCODES = { 2: 11, a: 38 };

/** Somebody who works in a painting program and has a mouse. */
export interface Painter {
  readonly x11: X11;
  /** The program's window, which has the focus. */
  readonly window: number;
  /** What that window hears of mouse buttons and keys; of releases, only those without a press. */
  readonly heard: string[];
  /** On a busy machine, a window that is just being made can have the focus for a moment. */
  readonly focusChanges: readonly string[];
  untilItHasFocus(): Promise<void>;
  moveTo(point: Point): void;
  /** As programs do it, of which no mouse tells. */
  putCursor(point: Point): void;
  press(): void;
  release(): void;
  /** With the first button, unless told otherwise; 4 and 5 turn the wheel. */
  click(point: Point, button?: number): void;
  /** Presses a window of another program there, as soon as that takes the mouse. */
  pressAbove<Effect>(point: Point, effect: () => Promise<Effect>): Promise<Effect>;
  clickAbove<Effect>(point: Point, effect: () => Promise<Effect>): Promise<Effect>;
  /**
   * Window managers and pages hold the pointer for a moment with each press, and lose others that come
   * quicker than any hand.
   */
  untilPointerIsFree(): Promise<void>;
  type(key: keyof typeof KEYCODES): void;
  fillScreen(fill: boolean): void;
  minimise(): void;
  /** Above all windows, as menus are; its presses are heard, too. Answers how to close it. */
  openMenu(area: Rectangle): () => void;
  /** Where the windows of other programs stand, as the X server knows it. */
  findOtherWindows(): Promise<Rectangle[]>;
  /** The colour that stands on the screen there, "#rrggbb". */
  seePixel(point: Point): Promise<string>;
  leave(): void;
}

export async function startPainting(displayName: string): Promise<Painter> {
  const x11 = await connectX11(displayName);
  const { client, root, xtest } = x11;
  const { ButtonPress, ButtonRelease, FocusChange, KeyPress, StructureNotify } =
    x11Package.eventMask;
  const heard: string[] = [];
  const focusChanges: string[] = [];

  const window = client.AllocID();
  /** The window manager's own window around ours. */
  let frame = window;
  let menu: number | undefined;
  let pressed = 0;
  client.CreateWindow(window, root, 0, 0, 1000, 700, 0, 0, 0, 0, {
    eventMask: ButtonPress | ButtonRelease | FocusChange | KeyPress | StructureNotify,
    backgroundPixel: Number.parseInt(PAINTING_COLOR.slice(1), 16),
  });
  x11.onEvent(({ wid, name, mode, parent }) => {
    // A key that another program takes as a shortcut has the focus for itself while it is down. What changes
    // meanwhile is told, but for its return.
    // The very first focus can come while the window manager holds the keys.
    const isReturn = mode === 2 && focusChanges.at(-1) === 'FocusIn';
    const isGrab = name.startsWith('Focus') && (mode === 1 || isReturn);
    if (wid === menu && name === 'ButtonPress') heard.push('press in the menu');
    if (wid !== window || isGrab) return;
    if (name === 'ButtonPress') pressed += 1;
    if (name === 'ButtonRelease' && pressed > 0) pressed -= 1;
    else if (/^(Button|Key)/.test(name)) heard.push(name);
    if (name === 'FocusIn' || name === 'FocusOut') focusChanges.push(name);
    if (name === 'ReparentNotify') frame = parent === root ? window : parent;
  });
  client.ChangeProperty(0, window, x11.atom('_NET_WM_PID'), x11.atom('CARDINAL'), 32, [
    process.pid,
  ]);
  client.MapWindow(window);
  await vi.waitFor(() => {
    client.SendClientMessage(root, window, x11.atom('_NET_ACTIVE_WINDOW'), 32, [2, 0, 0]);
    if (focusChanges.at(-1) !== 'FocusIn') throw new Error('The painting program has no focus');
  }, 60_000);

  const windowList = await answer<number>(done => {
    client.InternAtom(false, '_NET_CLIENT_LIST', done);
  });

  async function findPlace(id: number): Promise<Rectangle> {
    const [{ width, height }, { destX, destY }] = await Promise.all([
      answer<{ width: number; height: number }>(done => client.GetGeometry(id, done)),
      answer<{ destX: number; destY: number }>(done => {
        client.TranslateCoordinates(id, root, 0, 0, done);
      }),
    ]);
    return { x: destX, y: destY, width, height };
  }

  const moveTo = ({ x, y }: Point) => xtest.FakeInput(6, 0, 0, root, x, y);
  const press = (button = 1) => xtest.FakeInput(4, button, 0, root, 0, 0);
  const release = (button = 1) => xtest.FakeInput(5, button, 0, root, 0, 0);
  async function seePixel({ x, y }: Point): Promise<string> {
    const { data } = await answer<{ data: Buffer }>(done => {
      client.GetImage(2, root, x, y, 1, 1, 0xffffff, done);
    });
    return `#${data.readUIntLE(0, 3).toString(16).padStart(6, '0')}`;
  }
  /**
   * Whether the mouse has arrived there, above a window of another program: a frame with something in it.
   * While that window changes, a still picture of it can lie above, in which there is nothing.
   */
  async function isAboveOther({ x, y }: Point): Promise<boolean> {
    const { rootX, rootY, child } = await answer<XPointer>(done => {
      client.QueryPointer(root, done);
    });
    if (rootX !== x || rootY !== y || child === 0 || child === frame) return false;
    const { children } = await answer<{ children: number[] }>(done => {
      client.QueryTree(child, done);
    }).catch(() => ({ children: [] }));
    return children.length > 0;
  }
  async function takeHold(point: Point): Promise<void> {
    release();
    moveTo(point);
    // A window can be known to the window manager, and listed, before it can be seen and takes the mouse.
    await expect.poll(() => seePixel(point)).not.toBeOneOf([PAINTING_COLOR, BARE_SCREEN_COLOR]);
    await expect.poll(() => isAboveOther(point)).toBe(true);
    press();
  }
  return {
    x11,
    window,
    heard,
    focusChanges,
    untilItHasFocus: () => expect.poll(() => focusChanges.at(-1)).toBe('FocusIn'),
    moveTo,
    putCursor: ({ x, y }) => client.WarpPointer(0, root, 0, 0, 0, 0, x, y),
    press: () => press(),
    release: () => release(),
    click(point, button) {
      moveTo(point);
      press(button);
      release(button);
    },
    async pressAbove(point, effect) {
      await takeHold(point);
      return effect();
    },
    async clickAbove(point, effect) {
      await takeHold(point);
      release();
      return effect();
    },
    async untilPointerIsFree() {
      const isFree = async () => {
        const status = await answer<number>(done =>
          client.GrabPointer(window, 1, ButtonPress, 1, 1, 0, 0, 0, done),
        );
        client.UngrabPointer(0);
        return status === 0;
      };
      await expect.poll(isFree, { interval: 1 }).toBe(true);
    },
    type(key) {
      xtest.FakeInput(2, KEYCODES[key], 0, root, 0, 0);
      xtest.FakeInput(3, KEYCODES[key], 0, root, 0, 0);
    },
    fillScreen(fill) {
      const change = [Number(fill), x11.atom('_NET_WM_STATE_FULLSCREEN'), 0];
      client.SendClientMessage(root, window, x11.atom('_NET_WM_STATE'), 32, change);
    },
    minimise: () => client.SendClientMessage(root, window, x11.atom('WM_CHANGE_STATE'), 32, [3]),
    openMenu({ x, y, width, height }) {
      const id = client.AllocID();
      menu = id;
      client.CreateWindow(id, root, x, y, width, height, 0, 0, 0, 0, {
        overrideRedirect: 1,
        eventMask: ButtonPress,
        backgroundPixel: 0xffffff,
      });
      client.MapWindow(id);
      return () => client.DestroyWindow(id);
    },
    async findOtherWindows() {
      const { data } = (await x11.getProperty(root, windowList)) ?? { data: Buffer.alloc(0) };
      const all = Array.from({ length: data.length / 4 }, (_, index) =>
        data.readUInt32LE(index * 4),
      );
      return Promise.all(all.filter(id => id !== window).map(findPlace));
    },
    seePixel,
    leave: x11.close,
  };
}
