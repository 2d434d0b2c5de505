/*
 * Connects to an X server and joins the watchers of displays, pointer, focus and full-screen
 * programs into one window system. They all share a single connection. Displays come first, since
 * the scale factor is read from them, and the nursery precedes the full-screen watcher, which
 * needs it to tell Chromium's windows from others.
 */
import { roundPoint } from '../../../common/geometry';
import { toExactPoint } from '../screenPixels';
import type { WindowSystem } from '../windowSystem';
import { createWindowManagerWait } from './awaitWindowManager';
import { connectX11, type X11 } from './connectX11';
import { watchFocusLenders } from './focusLenders';
import { watchFullScreenProgram } from './fullScreenProgram';
import { createWindowNursery } from './windowNursery';
import { watchDisplays } from './x11Displays';
import { watchPointer, type X11Pointer } from './x11Pointer';
import { createX11Window } from './x11Window';

export interface X11System extends WindowSystem {
  readonly x11: X11;
  readonly pointer: X11Pointer;
  isOurs(window: number): boolean;
}

export async function connectX11System(displayName: string, lost: () => void): Promise<X11System> {
  const x11 = await connectX11(displayName, lost);
  const displays = await watchDisplays(x11);
  const getScaleFactor = () => displays.primary().scaleFactor;
  const pointer = watchPointer(x11);
  const lenders = watchFocusLenders(x11);
  const awaitManager = createWindowManagerWait(x11);
  const nursery = createWindowNursery(x11, getScaleFactor);
  const fullScreen = watchFullScreenProgram(x11, nursery.isChromiums, displays.areCoveredBy);
  const context = { x11, pointer, lenders, fullScreen, awaitManager };
  return {
    x11,
    pointer,
    isOurs: nursery.isChromiums,
    // A getter, so that readers get the primary display's present factor and not the one at
    // connection time.
    get scaleFactor() {
      return getScaleFactor();
    },
    displays: displays.all,
    primaryDisplay: displays.primary,
    onDisplays: displays.on,
    cursor: () => roundPoint(toExactPoint(pointer.position(), getScaleFactor())),
    updateCursor: pointer.update,
    watchProcess: nursery.watchProcess,
    expectWindow: nursery.expectWindow,
    // Each window takes the scale factor of this moment and keeps it; a later change does not
    // reach windows already attached.
    attach: (window, reports) =>
      createX11Window({ ...context, scaleFactor: getScaleFactor() }, window, reports),
    disconnect: x11.close,
  };
}
