import x11Package, { type XEvent } from 'x11';
import type { ExpectedWindow } from '../windowSystem';
import type { X11 } from './connectX11';

interface WindowNursery {
  watchProcess(processId: number): void;
  expectWindow(): ExpectedWindow;
  /** Chromium's dialogs have connections of their own to the X server. */
  isChromiums(window: number): boolean;
}

const { eventMask } = x11Package;
const SIZE_STEP = 4;
const SIZES = 100;
const SMALLEST_SIZE = 200;

/**
 * Chromium shows each new window at once and gives it the focus, which the user's painting program
 * would lose. So new windows are moved, as soon as they exist and 30 to 80 ms before they appear,
 * into a window of ours that is never shown. There they come up unseen, and the window manager
 * first hears of them when they are shown for good. On a busy machine it may hear earlier, and takes
 * a window out again to show it: then the window is fetched back.
 */
export function createWindowNursery(x11: X11, getScaleFactor: () => number): WindowNursery {
  const { client, root, atom } = x11;
  const nursery = client.AllocID();
  client.CreateWindow(nursery, root, -10, -10, 1, 1, 0, 0, 0, 0, {
    overrideRedirect: 1,
    eventMask: eventMask.SubstructureNotify,
  });

  let processId: number | undefined;
  /** The first window, which opens all others and stays here. */
  let opener: number | undefined;
  /** Who waits for a window, by the number that its width stands for. */
  const expected = new Map<number, (id: number) => void>();
  /** Whether a window has come up, by its number. */
  const guests = new Map<number, boolean>();
  let count = 0;

  x11.onEvent(event => {
    const { name, wid, parent } = event;
    const isInside = wid === opener || guests.has(wid);
    if (name === 'CreateNotify' && parent === root) welcome(event);
    else if (name === 'ReparentNotify' && parent !== nursery && isInside) takeIn(wid);
    else if (name === 'DestroyNotify') guests.delete(wid);
    else if (name === 'MapNotify' && guests.has(wid)) {
      guests.set(wid, true);
      sendOff(wid);
    } else if (name === 'ConfigureNotify' && guests.get(wid)) sendOff(wid);
  });

  function welcome({ wid, width, overrideRedirect }: XEvent): void {
    // Helper windows, which nobody ever sees, have 10 pixels, or more where the display is scaled.
    // Real ones begin with a single pixel or in full size.
    const isHelper = width > 1 && width < SMALLEST_SIZE;
    if (overrideRedirect || isHelper) return;
    if (opener !== undefined) {
      takeInGuest(wid);
      return;
    }
    if (processId === undefined) return;
    const chromium = processId;
    x11.res.QueryClientIds([{ client: wid, mask: 2 }], (_error, ids) => {
      if (ids?.[0]?.value[0] !== chromium || chromium !== processId) return true;
      // The answer about the first window may come after the second window.
      if (opener !== undefined) takeInGuest(wid);
      else {
        opener = wid;
        takeIn(wid);
      }
      return true;
    });
  }

  const isChromiums = (id: number) =>
    opener !== undefined && x11.ownerOf(id) === x11.ownerOf(opener);

  function takeInGuest(id: number): void {
    if (!isChromiums(id) || expected.size === 0) return;
    guests.set(id, false);
    takeIn(id);
  }

  function takeIn(id: number): void {
    // A window manager that is about to show the window leaves the focus where it is.
    client.ChangeProperty(0, id, atom('_NET_WM_USER_TIME'), atom('CARDINAL'), 32, [0]);
    client.ReparentWindow(id, nursery, 0, 0);
  }

  function sendOff(id: number): void {
    client.GetGeometry(id, (_error, size) => {
      // A slow window manager may still hold back the window's size.
      if (!size || size.width === 1 || !guests.delete(id)) return true;
      client.UnmapWindow(id);
      client.ReparentWindow(id, root, 0, 0);
      const number = Math.round((size.width / getScaleFactor() - SMALLEST_SIZE) / SIZE_STEP);
      const found = expected.get(number);
      expected.delete(number);
      if (found) {
        // Chromium believes that a new window has the focus until it hears of a loss.
        for (const name of ['FocusIn', 'FocusOut']) {
          client.SendEvent(id, 0, eventMask.FocusChange, {
            name,
            wid: id,
            detail: 3,
            mode: 0,
          });
        }
        found(id);
      } else client.MapWindow(id);
      return true;
    });
  }

  return {
    watchProcess(id) {
      processId = id;
      opener = undefined;
      expected.clear();
      guests.clear();
    },
    expectWindow() {
      count = (count + 1) % SIZES;
      const number = count;
      const size = { width: SMALLEST_SIZE + number * SIZE_STEP, height: SMALLEST_SIZE };
      return { size, nativeId: new Promise(resolve => expected.set(number, resolve)) };
    },
    isChromiums,
  };
}
