import x11Package, { type XEvent } from 'x11';
import {
  isSameRectangle,
  isSameSize,
  type Rectangle,
  roundPoint,
  type Size,
} from '../../../common/geometry';
import type { Unsubscribe } from '../../desktop';
import { resizeByEdge } from '../resizeByEdge';
import { toExactPoint, toLogical, toScreen, toScreenPoint } from '../screenPixels';
import type { NativeWindow, SystemWindow, WindowReports, WindowState } from '../windowSystem';
import type { X11 } from './connectX11';
import type { FocusLenders } from './focusLenders';
import { forwardMoves } from './forwardMoves';
import type { FullScreenProgram } from './fullScreenProgram';
import { createStillPicture } from './stillPicture';
import { statesOf, writeProperties } from './windowProperties';
import { applyShape, BOUNDING, toPixelAreas } from './windowShape';
import type { X11Pointer } from './x11Pointer';

interface X11WindowContext {
  x11: X11;
  pointer: X11Pointer;
  lenders: FocusLenders;
  fullScreen: FullScreenProgram;
  scaleFactor: number;
  /** Until the window manager has done what it was asked. */
  awaitManager(): Promise<void>;
}

const {
  FocusChange,
  PropertyChange,
  StructureNotify,
  SubstructureNotify,
  SubstructureRedirect,
  VisibilityChange,
} = x11Package.eventMask;

const ALL_DESKTOPS = 0xffffffff;
const NO_BACKGROUND = 0;
/** Of a change of focus: the focus is nowhere, but the pointer is in the window. */
const ONLY_POINTER = 5;

/** Another place than the wanted one counts once the window has stayed there for so long. */
const STAY_MS = 100;

/** Controls one of Chromium's windows from outside, beside Chromium itself. */
export function createX11Window(
  { x11, pointer, lenders, fullScreen, scaleFactor, awaitManager }: X11WindowContext,
  { session, nativeId: id }: SystemWindow,
  reports: WindowReports,
): NativeWindow {
  const { client, root, atom } = x11;
  const picture = createStillPicture(x11, id);
  let applied: WindowState | undefined;
  /** Where the window belongs, in pixels. */
  let wanted: Rectangle | undefined;
  /** The size for which the page has painted itself, unless it has changed unseen since. */
  let painted: Size | undefined;
  /** The window manager's own window around ours. */
  let frame = id;
  /** The window manager may still be about to bring the window where it belongs. */
  let isOnItsWay = false;
  /** The window manager has yet to show the window: what Chromium paints until then is lost. */
  let isAppearing = false;
  let isMovedByUser = false;
  let isFocused = false;
  /** The window that this one always lies above. */
  let owner: number | undefined;
  let placeTimer: NodeJS.Timeout | undefined;
  /** Brings the window to the cursor while the user drags it. */
  let follow = () => {};
  let stopDrag = () => {};
  let stopForwarding: Unsubscribe = () => {};

  const askManager = (...message: Parameters<X11['client']['SendClientMessage']>) =>
    client.SendClientMessage(...message);

  client.ChangeWindowAttributes(id, {
    eventMask: StructureNotify | FocusChange | PropertyChange | VisibilityChange,
    // Chromium's is white and would flash up before each picture of a window that has just appeared.
    backgroundPixmap: NO_BACKGROUND,
  });
  x11.shape.SelectInput(id, 1);
  const stopEvents = x11.onEvent(event => {
    // With every new size, Chromium gives its window back the shape that it had.
    const isReset = event.name === 'ShapeNotify' && event.kind === BOUNDING && !event.shaped;
    if (isReset && event.window === id && applied) {
      applyShape(x11, id, applied, undefined, scaleFactor);
    }
    if (event.wid !== id && event.wid !== frame) return;
    if (event.name === 'ConfigureNotify') checkPlace(event);
    if (event.wid === id) receive(event);
  });
  const stopPointer = pointer.onChange(() => {
    follow();
    // The window manager raises what the user presses.
    if (pointer.isPrimaryDown() && isPressed()) fullScreen.lift(id);
    if (!isMovedByUser || pointer.isPrimaryDown()) return;
    isMovedByUser = false;
    reports.userMoveEnded();
  });

  const stopFullScreen = fullScreen.onChange(() => {
    if (!applied) return;
    applyOwner(applied);
    comeBack();
  });

  /** A program that is minimised takes along what belongs to it, and would come back with that. */
  function comeBack(): void {
    if (!applied?.visible || applied.minimizable || applied.minimized) return;
    if (!owner) client.MapWindow(id);
  }

  function applyOwner({ parent, level }: WindowState): void {
    const before = owner;
    owner = parent?.nativeId ?? (level === 'normal' ? undefined : fullScreen.window());
    if (owner === before) return;
    const property = atom('WM_TRANSIENT_FOR');
    fullScreen.owners.set(id, owner);
    if (owner) client.ChangeProperty(0, id, property, atom('WINDOW'), 32, [owner]);
    else client.DeleteProperty(id, property);
  }

  function receive(event: XEvent): void {
    // Grabs by shortcuts and menus look like a change of focus and end by themselves.
    const isGrab = event.mode === 1 || event.mode === 2;
    const isChange = !isGrab && event.detail !== ONLY_POINTER;
    if (event.name === 'FocusIn' && isChange) {
      isFocused = true;
      // The window manager was slower than whoever has changed their mind.
      if (!applied?.focusable) void returnFocus();
      reports.focused();
    }
    if (event.name === 'FocusOut' && isChange) {
      isFocused = false;
      reports.blurred();
    }
    if (event.name === 'MapNotify') {
      // Hidden before the window manager had come to showing it.
      if (!applied?.visible) hide();
      // Some window managers choose the place of a window that appears, whatever it has asked for.
      else if (wanted) client.ConfigureWindow(id, wanted);
      setMinimized(false);
    }
    if (event.name === 'VisibilityNotify' && isAppearing) {
      isAppearing = false;
      if (picture.isHeld()) reports.waitsForPage();
    }
    if (event.name === 'PropertyNotify' && event.atom === atom('_NET_WM_STATE')) void readStates();
    if (event.name === 'UnmapNotify') comeBack();
    if (event.name === 'ReparentNotify') {
      frame = event.parent === root ? id : event.parent;
      // The window manager cuts it like the window, but later: only then does another one lie under the cursor.
      x11.shape.SelectInput(frame, 1);
    }
  }

  /** The user has other ways than ours to minimise a window. */
  async function readStates(): Promise<void> {
    const states = await x11.getNumbers(id, '_NET_WM_STATE');
    // What goes with the program that it belongs to comes back at once.
    if (!applied?.visible || !applied.minimizable) return;
    // Until the window manager has shown it, these are only our own wishes.
    if (isAppearing) return;
    setMinimized(states.includes(atom('_NET_WM_STATE_HIDDEN')));
  }

  function setMinimized(minimized: boolean): void {
    if (!applied || applied.minimized === minimized) return;
    applied = { ...applied, minimized };
    reports.minimized(minimized);
  }

  /**
   * Told positions are relative to frames, or to the screen, or missing: so ask for the place. Where
   * the user has no hand in it, another place than the wanted one counts only once it stays: window
   * managers take their time, and some of them let windows fly about when they are minimised.
   */
  function checkPlace(event: XEvent, stays = false): void {
    let size: Size = { width: 0, height: 0 };
    client.GetGeometry(id, (_error, geometry) => {
      if (geometry) size = geometry;
      return true;
    });
    client.TranslateCoordinates(id, root, 0, 0, (_error, place) => {
      if (!place || !applied || !wanted) return true;
      const { width, height } = size;
      const pixels = { x: place.destX, y: place.destY, width, height };
      clearTimeout(placeTimer);
      // Chromium places its menus by this; the window manager's own word may come too early.
      if (!isSynthetic(event)) tellPlace(pixels);
      if (isSameRectangle(pixels, wanted)) {
        isOnItsWay = false;
        reports.placed(applied.bounds);
      } else if (!isOnItsWay && (stays || isPressed())) displace(pixels);
      else placeTimer = setTimeout(() => void checkStay(event), STAY_MS);
      return true;
    });
  }

  async function checkStay(event: XEvent): Promise<void> {
    const asked = wanted;
    await awaitManager();
    if (wanted !== asked || !applied) return;
    isOnItsWay = false;
    checkPlace(event, true);
  }

  function tellPlace(pixels: Rectangle): void {
    client.SendEvent(id, 0, StructureNotify, {
      name: 'ConfigureNotify',
      wid: id,
      wid1: id,
      ...pixels,
    });
  }

  function displace(pixels: Rectangle): void {
    wanted = pixels;
    isMovedByUser ||= isPressed();
    const bounds = toLogical(pixels, scaleFactor);
    if (applied) applied = { ...applied, bounds };
    reports.displaced(bounds, isMovedByUser);
  }

  /** Window managers leave it with a window that does not want it any more. */
  async function returnFocus(): Promise<void> {
    const lender = await lenders.findLast(id);
    // By now, it may be somewhere else, or wanted here again.
    if (!lender || !isFocused || applied?.focusable) return;
    askManager(root, lender, atom('_NET_ACTIVE_WINDOW'), 32, [2, 0, 0]);
  }

  function applyStates(state: WindowState, before: WindowState): void {
    const [old, now] = [statesOf(before), statesOf(state)];
    const ask = (action: 0 | 1, name: (typeof now)[number]) =>
      askManager(root, id, atom('_NET_WM_STATE'), 32, [action, atom(name), 0, 1]);
    for (const name of old) if (!now.includes(name)) ask(0, name);
    for (const name of now) if (!old.includes(name)) ask(1, name);
    if (state.onAllDesktops !== before.onAllDesktops) void changeDesktop(state.onAllDesktops);
    if (state.minimized === before.minimized) return;
    if (state.minimized) minimize();
    else client.MapWindow(id);
  }

  async function changeDesktop(toAll: boolean): Promise<void> {
    const [current = 0] = await x11.getNumbers(root, '_NET_CURRENT_DESKTOP');
    askManager(root, id, atom('_NET_WM_DESKTOP'), 32, [toAll ? ALL_DESKTOPS : current, 1]);
  }

  function show(state: WindowState): void {
    client.ChangeProperty(
      0,
      id,
      atom('_NET_WM_STATE'),
      atom('ATOM'),
      32,
      statesOf(state).map(atom),
    );
    // Without a number of its own, the window appears where the user is.
    if (state.onAllDesktops) {
      client.ChangeProperty(0, id, atom('_NET_WM_DESKTOP'), atom('CARDINAL'), 32, [ALL_DESKTOPS]);
    } else client.DeleteProperty(id, atom('_NET_WM_DESKTOP'));
    // The time 0 stands for a window that nobody asked for, so it appears without the focus.
    client.ChangeProperty(0, id, atom('_NET_WM_USER_TIME'), atom('CARDINAL'), 32, [0]);
    isAppearing = true;
    isOnItsWay = true;
    client.MapWindow(id);
    if (state.minimized) void keepMinimized();
  }

  /** Chromium may have written over the wish to begin so. */
  async function keepMinimized(): Promise<void> {
    await awaitManager();
    if (applied?.visible && !applied.minimized) minimize();
  }

  const minimize = () => askManager(root, id, atom('WM_CHANGE_STATE'), 32, [3]);

  const isAmong = (windows: readonly number[]) =>
    windows.some(window => window === id || picture.is(window));

  function isPressed(): boolean {
    const pressed = pointer.pressedWindows();
    // A quick hand may have left it again before the window in the frame was found.
    return isAmong(pressed) || pressed.includes(frame);
  }

  function hide(): void {
    stopDrag();
    const takesPressAlong = isPressed();
    // Chromium would wait for it, and give the next drag in another window to this one.
    if (takesPressAlong) client.SendEvent(id, 0, 0, { name: 'ButtonRelease', wid: id, keycode: 1 });
    client.UnmapWindow(id);
    // The program below would get the rest of a drag that it knows nothing of.
    if (takesPressAlong) pointer.keepPress();
    // A window manager that gets no word of its own would keep the window in its books.
    client.SendEvent(root, 0, SubstructureRedirect | SubstructureNotify, {
      name: 'UnmapNotify',
      event: root,
      wid: id,
    });
  }

  return {
    nativeId: id,
    apply(state) {
      const before = applied;
      applied = state;
      const isMoved = !isSameRectangle(state.bounds, before?.bounds);
      // Whoever else has placed the window may have left it between two logical pixels.
      const place = isMoved || !wanted ? toScreen(state.bounds, scaleFactor) : wanted;
      const seen = state.visible && before?.visible && before.outline;
      if (seen && wanted && !isSameSize(place, wanted)) {
        picture.hold(wanted, place, toPixelAreas(seen, scaleFactor));
      }
      // Half painted, it would appear as a dark box.
      const isPainted = painted !== undefined && isSameSize(place, painted);
      if (isSeen(state) && !isSeen(before) && !isPainted) {
        picture.hold(place, place);
        reports.waitsForPage();
      }
      writeProperties(x11, id, state, before, scaleFactor);
      applyOwner(state);
      applyShape(x11, id, state, before, scaleFactor);
      if (isMoved) {
        isOnItsWay = true;
        wanted = place;
        client.ConfigureWindow(id, wanted);
      }
      if (before?.focusable && !state.focusable && isFocused) void returnFocus();
      if (state.visible && before?.visible) applyStates(state, before);
      else if (state.visible) show(state);
      else if (before?.visible) {
        hide();
        picture.release();
        reports.waitsForPage();
      }
      if (state.visible !== (before?.visible ?? false)) {
        // Told by an answer of the X server: its events also come from minimising, and two changes
        // in a row may leave none.
        client.GetInputFocus(() => {
          if (state.visible) reports.shown();
          else reports.hidden();
          return true;
        });
      }
      const hears = state.visible && state.forwardsMoves;
      if (hears === (before?.visible && before.forwardsMoves)) return;
      stopForwarding();
      const getBounds = () => (applied ?? state).bounds;
      const cursor = () => toExactPoint(pointer.position(), scaleFactor);
      if (hears) stopForwarding = forwardMoves(session, getBounds, cursor, pointer.onChange);
    },
    raise() {
      fullScreen.lift(id);
      client.ConfigureWindow(id, { stackMode: 0 });
    },
    holdPicture: () => wanted && applied?.visible && picture.hold(wanted, wanted),
    releasePicture(isCurrent) {
      painted = isCurrent ? wanted : undefined;
      // Once more, whatever Chromium has made of it since.
      if (applied) applyShape(x11, id, applied, undefined, scaleFactor);
      if (!isAppearing) picture.release();
    },
    expectPaint() {
      // On the screen, it is painted with the next frame.
      if (applied?.visible) return;
      painted = undefined;
      reports.waitsForPage();
    },
    focus() {
      // Answered before the window manager learns of the wish.
      lenders.note();
      askManager(root, id, atom('_NET_ACTIVE_WINDOW'), 32, [2, 0, 0]);
    },
    isCoveredAtCursor: () => !isAmong(pointer.windows()),
    async startDrag(pressed, edge) {
      stopDrag();
      let isCalledOff = false;
      stopDrag = () => {
        isCalledOff = true;
        follow = () => {};
      };
      // The page may tell of the press before the X server does, or after the release.
      await pointer.update();
      // By then, the window may have gone.
      if (isCalledOff || !applied?.visible || !pointer.isPrimaryDown()) return;
      const { bounds, minSize } = applied;
      const grip = toScreenPoint(pressed, scaleFactor);
      follow = () => {
        // The last step is the one to where the user lets go.
        if (!pointer.isPrimaryDown()) stopDrag();
        const { x, y } = pointer.position();
        const corner = roundPoint(toExactPoint({ x: x - grip.x, y: y - grip.y }, scaleFactor));
        const place = edge ? resizeByEdge(bounds, edge, corner, minSize) : corner;
        if (applied && isSameRectangle({ ...applied.bounds, ...place }, applied.bounds)) return;
        isMovedByUser = true;
        reports.dragged(place);
      };
      // By now, the cursor may have moved on and come to rest.
      follow();
    },
    release() {
      for (const stop of [stopDrag, stopForwarding, stopPointer, stopFullScreen, stopEvents])
        stop();
      clearTimeout(placeTimer);
      fullScreen.owners.delete(id);
      picture.release();
      hide();
    },
  };
}

function isSeen(state: WindowState | undefined): boolean {
  return state?.visible === true && !state.minimized && state.outline?.length !== 0;
}

/** Sent by a program, not by the X server. */
function isSynthetic({ rawData }: XEvent): boolean {
  return ((rawData[0] ?? 0) & 0x80) !== 0;
}
