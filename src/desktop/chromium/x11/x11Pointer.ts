import x11Package, { type XPointer } from 'x11';
import type { Point } from '../../../common/geometry';
import type { Unsubscribe } from '../../desktop';
import { createListeners } from '../../listeners';
import type { X11 } from './connectX11';

export interface X11Pointer {
  /** In pixels. */
  position(): Point;
  isPrimaryDown(): boolean;
  /** The windows that would get a press now, the outermost first. */
  windows(): readonly number[];
  /** Those that got the press of the primary button that goes on. */
  pressedWindows(): readonly number[];
  onChange(listener: () => void): Unsubscribe;
  /** Answers once all that the user has done until now is known here. */
  update(): Promise<void>;
  /** No other program gets the rest of that press. */
  keepPress(): void;
  moveTo(pixels: Point): void;
  releasePrimary(): void;
}

const { ButtonPress, ButtonRelease } = x11Package.eventMask;

/** Fast mice report a thousand moves a second. */
const QUERY_INTERVAL_MS = 8;
const PRIMARY_BUTTON = 1;
const PRIMARY_BUTTON_MASK = 0x100;
/** How a halted pointer goes on: to the next press or release, or from the last one as if nothing held it. */
const UNTIL_NEXT_BUTTON = 1;
const REPLAY = 2;
/** Another window may lie under the pointer, although that has not moved. */
const WINDOW_CHANGES = new Set(['MapNotify', 'UnmapNotify', 'ConfigureNotify', 'ShapeNotify']);

/**
 * Callers want the cursor's place at once, and the X server can only be asked. So the place is kept
 * here, and asked for again when any pointer device has moved.
 */
export function watchPointer({ client, root, xinput, xtest, onEvent }: X11): X11Pointer {
  const { on, emit } = createListeners<{ change: () => void }>();
  let position: Point = { x: 0, y: 0 };
  let isPrimaryDown = false;
  let windows: readonly number[] = [];
  let pressedWindows: readonly number[] = [];
  let updates = Promise.resolve();
  let isAsking = false;
  let isOutdated = false;

  /** Nothing when the window has just gone. */
  const query = (window: number) =>
    new Promise<XPointer | undefined>(resolve => {
      client.QueryPointer(window, (_error, pointer) => {
        resolve(pointer);
        return true;
      });
    });

  /** All of it changes at once: a press is known together with the windows that have got it. */
  async function look(): Promise<void> {
    const pointer = await query(root);
    if (!pointer) return;
    const found: number[] = [];
    for (let inner: XPointer | undefined = pointer; inner?.child; ) {
      found.push(inner.child);
      inner = await query(inner.child);
    }
    const wasPrimaryDown = isPrimaryDown;
    position = { x: pointer.rootX, y: pointer.rootY };
    isPrimaryDown = (pointer.keyMask & PRIMARY_BUTTON_MASK) !== 0;
    windows = found;
    if (!isPrimaryDown) pressedWindows = [];
    else if (!wasPrimaryDown) pressedWindows = found;
    emit('change');
  }

  /** One after the other, so that those who wait go on in their order. */
  function update(): Promise<void> {
    updates = updates.then(look, look);
    return updates;
  }

  async function ask(): Promise<void> {
    isOutdated = isAsking;
    if (isAsking) return;
    isAsking = true;
    await update();
    setTimeout(() => {
      isAsking = false;
      if (isOutdated) void ask();
    }, QUERY_INTERVAL_MS);
  }

  const allMasterDevices = 1;
  xinput.XISelectEvents(root, {
    deviceId: allMasterDevices,
    mask: ['RawMotion', 'RawButtonPress', 'RawButtonRelease'],
  });
  onEvent(({ name }) => {
    // What is dragged stays where the button is let go, and the cursor may move on at once.
    if (name === 'XIRawButtonRelease') void update();
    else if (name.startsWith('XIRaw') || WINDOW_CHANGES.has(name)) void ask();
  });
  void ask();

  return {
    position: () => ({ ...position }),
    isPrimaryDown: () => isPrimaryDown,
    windows: () => windows,
    pressedWindows: () => pressedWindows,
    onChange: listener => on('change', listener),
    update,
    keepPress() {
      const buttons = ButtonPress | ButtonRelease;
      client.GrabPointer(root, 0, buttons, 0, 1, 0, 0, 0, () => true);
      client.AllowEvents(UNTIL_NEXT_BUTTON, 0);
      const end = () => {
        for (const stop of stops) stop();
        client.UngrabPointer(0);
      };
      // The user may have let go just before, and press again by now: that is for whoever lies there.
      const giveBack = () => {
        client.AllowEvents(REPLAY, 0);
        end();
      };
      const stops = [
        on('change', () => isPrimaryDown || giveBack()),
        onEvent(({ name, wid, keycode }) => {
          if (wid !== root || !name.startsWith('Button')) return;
          if (keycode !== PRIMARY_BUTTON) client.AllowEvents(UNTIL_NEXT_BUTTON, 0);
          else if (name === 'ButtonPress') giveBack();
          else end();
        }),
      ];
      void update();
    },
    moveTo(pixels) {
      position = pixels;
      xtest.FakeInput(6, 0, 0, root, position.x, position.y);
    },
    releasePrimary: () => xtest.FakeInput(5, 1, 0, root, 0, 0),
  };
}
