import x11Package, { type XEvent } from 'x11';
import type { Size } from '../../../common/geometry';
import type { ExpectedWindow } from '../windowSystem';
import type { X11 } from './connectX11';

interface WindowNursery {
  watchProcess(processId: number): void;
  expectWindow(): ExpectedWindow;
}

const { eventMask } = x11Package;
const SIZE_STEP = 4;
const SIZES = 100;
const SMALLEST_SIZE = 200;

/**
 * Chromium shows each new window at once and gives it the focus, which the user's painting program
 * would lose. So new windows are moved, as soon as they exist and 30 to 80 ms before they appear,
 * into a window of ours that is never shown. There they come up unseen, and the window manager
 * first hears of them when they are shown for good.
 */
export function createWindowNursery(x11: X11, scaleFactor: number): WindowNursery {
  const { client, root } = x11;
  const nursery = client.AllocID();
  client.CreateWindow(nursery, root, -10, -10, 1, 1, 0, 0, 0, 0, {
    overrideRedirect: 1,
    eventMask: eventMask.SubstructureNotify,
  });

  let processId: number | undefined;
  /** Chromium's own connection to the X server; its dialogs use others. */
  let owner: number | undefined;
  /** Who waits for a window, by the number that its width stands for. */
  const expected = new Map<number, (id: number) => void>();
  const guests = new Map<number, Size>();
  let count = 0;

  x11.onEvent(event => {
    if (event.name === 'CreateNotify' && event.parent === root) welcome(event);
    else if (event.name === 'DestroyNotify') guests.delete(event.wid);
    else if (event.name === 'ConfigureNotify' && guests.has(event.wid)) {
      guests.set(event.wid, { width: event.width, height: event.height });
    } else if (event.name === 'MapNotify' && guests.has(event.wid)) sendOff(event.wid);
  });

  function welcome({ wid, width, overrideRedirect }: XEvent): void {
    // Helper windows, which nobody ever sees, have 10 pixels, or more where the display is scaled.
    // Real ones begin with a single pixel or in full size.
    const isHelper = width > 1 && width < SMALLEST_SIZE;
    if (overrideRedirect || isHelper) return;
    if (owner === undefined && processId !== undefined) {
      const chromium = processId;
      x11.res.QueryClientIds([{ client: wid, mask: 2 }], (_error, ids) => {
        if (ids?.[0]?.value[0] !== chromium || owner !== undefined) return true;
        // The first window opens all others and stays here.
        owner = x11.ownerOf(wid);
        client.ReparentWindow(wid, nursery, 0, 0);
        return true;
      });
    } else if (x11.ownerOf(wid) === owner && expected.size > 0) {
      guests.set(wid, { width: 0, height: 0 });
      client.ReparentWindow(wid, nursery, 0, 0);
    }
  }

  function sendOff(id: number): void {
    const width = (guests.get(id)?.width ?? 0) / scaleFactor;
    guests.delete(id);
    client.UnmapWindow(id);
    client.ReparentWindow(id, root, 0, 0);
    const number = Math.round((width - SMALLEST_SIZE) / SIZE_STEP);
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
  }

  return {
    watchProcess(id) {
      processId = id;
      owner = undefined;
      expected.clear();
      guests.clear();
    },
    expectWindow() {
      count = (count + 1) % SIZES;
      const number = count;
      const size = { width: SMALLEST_SIZE + number * SIZE_STEP, height: SMALLEST_SIZE };
      return { size, nativeId: new Promise(resolve => expected.set(number, resolve)) };
    },
  };
}
