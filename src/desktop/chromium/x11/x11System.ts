import { isSameRectangle } from '../../../common/geometry';
import type { Display } from '../../desktop';
import type { WindowSystem } from '../windowSystem';
import { createWindowManagerWait } from './awaitWindowManager';
import { connectX11, type X11 } from './connectX11';
import { watchFocusLenders } from './focusLenders';
import { watchFullScreenProgram } from './fullScreenProgram';
import { createWindowNursery } from './windowNursery';
import { toLogical, watchDisplays } from './x11Displays';
import { watchPointer, type X11Pointer } from './x11Pointer';
import { createX11Window } from './x11Window';

export interface X11System extends WindowSystem {
  readonly x11: X11;
  readonly pointer: X11Pointer;
  isOurs(window: number): boolean;
}

export async function connectX11System(displayName: string): Promise<X11System> {
  const x11 = await connectX11(displayName);
  const scaleFactor = await readScaleFactor(x11);
  const displays = await watchDisplays(x11, scaleFactor);
  const pointer = watchPointer(x11);
  const lenders = watchFocusLenders(x11);
  const awaitManager = createWindowManagerWait(x11);
  const nursery = createWindowNursery(x11, scaleFactor);
  const fullScreen = watchFullScreenProgram(x11, nursery.isChromiums, pixels =>
    displays.all().some(({ bounds }) => isSameRectangle(bounds, toLogical(pixels, scaleFactor))),
  );
  const context = { x11, pointer, lenders, fullScreen, scaleFactor, awaitManager };
  return {
    x11,
    pointer,
    isOurs: nursery.isChromiums,
    scaleFactor,
    displays: displays.all,
    primaryDisplay: displays.primary,
    onDisplays: displays.on,
    cursor() {
      const { x, y } = pointer.position();
      return { x: Math.round(x / scaleFactor), y: Math.round(y / scaleFactor) };
    },
    updateCursor: pointer.update,
    watchProcess: nursery.watchProcess,
    expectWindow: nursery.expectWindow,
    attach: (window, reports) => createX11Window(context, window, reports),
    disconnect: x11.close,
  };
}

/** One factor for all displays: X11 has no other. */
async function readScaleFactor(x11: X11): Promise<Display['scaleFactor']> {
  const resources = await x11.getProperty(x11.root, x11.atom('RESOURCE_MANAGER'));
  const dpi = /^Xft\.dpi:\s*([\d.]+)/m.exec(resources?.data.toString('latin1') ?? '')?.[1];
  return Math.max(1, dpi ? Number(dpi) / 96 : Number(process.env.GDK_SCALE ?? 1));
}
