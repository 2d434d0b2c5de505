import {
  isSamePoint,
  isSameRectangle,
  isSameSize,
  type Point,
  type Rectangle,
  type Size,
} from '../../common/geometry';
import type {
  DesktopWindow,
  Unsubscribe,
  WindowEvents,
  WindowLevel,
  WindowOptions,
} from '../desktop';
import { displayMatching } from '../displayAt';
import { createListeners } from '../listeners';
import type { EngineWindow } from './engine/engine';
import type { ChromiumPage } from './pages/chromiumPage';
import { alignToScreen, isPageSize } from './screenPixels';
import type { NativeWindow, PaintedArea, WindowState, WindowSystem } from './windowSystem';

export interface WindowContext {
  system(): WindowSystem;
  /** Puts the window above all others of its level. */
  raise(window: ChromiumWindow): void;
  /** Chromium closes the window for good. */
  closeTarget(id: string): void;
  /** The window has gone from sight; `closed` is still to come. */
  left(window: ChromiumWindow): void;
  log(level: 'warn' | 'error', text: string, error?: unknown): void;
}

let nextWindowId = 1;

/**
 * The state that callers see changes at once. It reaches the window system at the end of the turn,
 * so that a size and a place set one after the other are one step on the screen.
 */
export class ChromiumWindow implements DesktopWindow {
  readonly id = nextWindowId++;
  readonly page: ChromiumPage;

  readonly #context: WindowContext;
  readonly #listeners = createListeners<WindowEvents>();
  readonly on = this.#listeners.on;
  readonly #state: WindowState;
  /** Where the window system last said the window is: events tell the difference. */
  #reportedBounds: Rectangle;
  #parent: ChromiumWindow | undefined;
  #engineWindow: EngineWindow | undefined;
  /** Exists as soon as Chromium has the window. */
  native: NativeWindow | undefined;
  /** In which Chromium counts, and with it the native window. */
  #scaleFactor = 1;
  #isFocused = false;
  /** How often the page was asked to tell when it has painted itself: earlier answers don't count. */
  #paintsAsked = 0;
  #life: 'alive' | 'closing' | 'destroyed' = 'alive';
  #isChanged = false;
  /** Steps for the end of the turn, or for when Chromium has the window. */
  readonly #next = { raise: false, focus: false };

  constructor(context: WindowContext, page: ChromiumPage, options: WindowOptions) {
    this.#context = context;
    this.page = page;
    const { width, height } = options;
    const area = context.system().primaryDisplay().workArea;
    this.#reportedBounds = this.#align({
      x: options.x ?? Math.round(area.x + (area.width - width) / 2),
      y: options.y ?? Math.round(area.y + (area.height - height) / 2),
      width,
      height,
    });
    this.#state = {
      bounds: this.#reportedBounds,
      minSize: { width: 0, height: 0 },
      maxSize: { width: 0, height: 0 },
      resizable: options.resizable ?? true,
      minimizable: options.minimizable ?? true,
      maximizable: options.maximizable ?? true,
      visible: false,
      minimized: false,
      maximized: false,
      frame: options.frame ?? true,
      movable: true,
      focusable: options.focusable ?? true,
      skipTaskbar: options.skipTaskbar ?? false,
      onAllDesktops: false,
      level: options.alwaysOnTop ? 'floating' : 'normal',
      opacity: 1,
      clickThrough: false,
      forwardsMoves: false,
      parent: undefined,
      // A transparent page tells what it paints; before that, there is nothing to see.
      outline: options.transparent ? [] : undefined,
    };
    this.tellPlace();
    page.on('loadingStarted', () => {
      this.#paintsAsked = 0;
    });
    page.on('lost', () => {
      // In the place of a lost page, Chromium draws one of its own.
      if (this.#state.outline) this.#change({ outline: [] });
    });
    if (options.show ?? true) this.show();
  }

  get #live(): WindowState {
    if (this.#life === 'destroyed') throw new Error(`Window ${this.id} is destroyed`);
    return this.#state;
  }

  isDestroyed = () => this.#life === 'destroyed';
  isClosing = () => this.#life === 'closing';
  isVisible = () => this.#live.visible;
  isFocused = () => this.#live.visible && this.#isFocused;
  isMaximized = () => this.#live.maximized;
  isCoveredAtCursor = () => this.native?.isCoveredAtCursor() ?? false;
  get level(): WindowLevel {
    return this.#live.level;
  }
  getNativeHandle(): Uint8Array {
    const handle = new Uint8Array(8);
    new DataView(handle.buffer).setUint32(0, this.native?.nativeId ?? 0, true);
    return handle;
  }

  getBounds = () => ({ ...this.#live.bounds });
  setBounds(bounds: Rectangle): void {
    const { minSize, maxSize } = this.#live;
    const limit = (value: number, min: number, max: number) =>
      Math.round(Math.max(1, min, Math.min(value, max || Infinity)));
    const wanted = {
      x: Math.round(bounds.x),
      y: Math.round(bounds.y),
      width: limit(bounds.width, minSize.width, maxSize.width),
      height: limit(bounds.height, minSize.height, maxSize.height),
    };
    // Where the user has dropped the window, it stays as long as nothing else is wanted.
    if (!isSameRectangle(wanted, this.#state.bounds)) this.#change({ bounds: this.#align(wanted) });
  }
  setMinimumSize = (minSize: Size) => this.#change({ minSize: { ...minSize } });
  setMaximumSize = (maxSize: Size) => this.#change({ maxSize: { ...maxSize } });
  getMinimumSize = () => ({ ...this.#live.minSize });
  getMaximumSize = () => ({ ...this.#live.maxSize });
  setMovable = (movable: boolean) => this.#change({ movable });
  isMovable = () => this.#live.movable;
  getOpacity = () => this.#live.opacity;
  setOpacity = (opacity: number) => this.#change({ opacity });
  holdPicture = () => this.native?.holdPicture();

  show(): void {
    this.showInactive();
    this.focus();
  }
  showInactive(): void {
    if (this.#live.visible) return;
    this.#change({ visible: true });
    this.moveToTop();
  }
  hide(): void {
    if (this.#live.visible) this.#change({ visible: false });
  }
  close(): void {
    if (this.#life !== 'alive') return;
    this.#life = 'closing';
    setImmediate(() => {
      if (this.#life === 'destroyed') return;
      this.#listeners.emit('closing');
      this.#leave();
      this.#emitClosed();
    });
  }
  destroy(): void {
    if (this.#life === 'destroyed') return;
    this.#leave();
    setImmediate(() => this.#emitClosed());
  }
  minimize = () => this.#change({ minimized: true });
  maximize = () => this.#change({ minimized: false, maximized: true });
  restore = () => this.#change(this.#live.minimized ? { minimized: false } : { maximized: false });
  focus(): void {
    if (!this.#live.focusable || !this.#state.visible) return;
    this.#next.focus = true;
    this.#change({});
  }

  setAlwaysOnTop(onTop: boolean, level: WindowLevel = 'floating'): void {
    const before = this.#live.level;
    this.#change({ level: onTop ? level : 'normal' });
    if (this.#state.level !== before) this.moveToTop();
  }
  isAlwaysOnTop = () => this.#live.level !== 'normal';
  moveToTop(): void {
    this.#next.raise = true;
    this.#change({});
  }
  setOnAllDesktops = (onAllDesktops: boolean) => this.#change({ onAllDesktops });
  setParent(parent: DesktopWindow | undefined): void {
    this.#parent = parent as ChromiumWindow | undefined;
    this.#change({});
  }
  getParent = () => this.#parent;
  setFocusable = (focusable: boolean) => this.#change({ focusable });
  setSkipTaskbar = (skipTaskbar: boolean) => this.#change({ skipTaskbar });
  setIgnoreMouseEvents(ignore: boolean, options?: { forward?: boolean }): void {
    this.#change({ clickThrough: ignore, forwardsMoves: ignore && options?.forward === true });
  }
  /** There is none on frameless windows, and no messages of Windows. */
  suppressSystemMenu(): void {}
  onWindowMessage = (): Unsubscribe => () => {};

  // For the page's own script

  startDrag(pressed: Point): void {
    if (this.#live.movable) this.native?.startDrag(pressed);
  }
  startResize(pressed: Point, edge: string): void {
    if (this.#live.resizable) this.native?.startDrag(pressed, edge);
  }
  setOutline = (outline: PaintedArea[]) => this.#change({ outline });
  /** The page has painted itself at this size. */
  showPage(size: Size, paintsAsked: number, isCurrent: boolean): void {
    if (paintsAsked < this.#paintsAsked) {
      // A page that was still loading has not heard the question.
      this.page.send('desktop:await-paint', this.#paintsAsked);
      return;
    }
    const { scaleFactor } = this.#context.system();
    if (isPageSize(size, this.#state.bounds, scaleFactor)) this.native?.releasePicture(isCurrent);
  }

  // For the desktop

  /** The page knows where its window stands, and on which part of which display. */
  tellPlace(): void {
    const { bounds } = this.#state;
    const { workArea } = displayMatching(this.#context.system().displays(), bounds);
    this.page.setPlace(bounds, workArea);
  }

  /** The window exists in Chromium. */
  attach(engineWindow: EngineWindow): void {
    if (this.#life === 'destroyed') {
      this.#context.closeTarget(engineWindow.id);
      return;
    }
    this.#engineWindow = engineWindow;
    this.page.attach(engineWindow);
    engineWindow.nativeId.then(
      nativeId => this.#attachNative(engineWindow, nativeId),
      error => this.#context.log('error', `[desktop] window ${this.id} stays hidden:`, error),
    );
  }
  get engineId(): string | undefined {
    return this.#engineWindow?.id;
  }

  /** Chromium has closed the window: by its page, or by the user. */
  vanish(): void {
    if (this.#life === 'destroyed') return;
    this.#listeners.emit('closing');
    if (this.isDestroyed()) return;
    this.#leave();
    this.#emitClosed();
  }

  /** Chromium has ended. All that callers know of the window stays, for the next one to take over. */
  detach(): void {
    this.native?.release();
    this.native = undefined;
    this.#engineWindow = undefined;
    this.page.detach();
    this.#setFocused(false);
  }

  #attachNative(engineWindow: EngineWindow, nativeId: number): void {
    if (this.#life === 'destroyed' || this.#engineWindow !== engineWindow) return;
    this.#scaleFactor = this.#context.system().scaleFactor;
    this.native = this.#context.system().attach(
      { ...engineWindow, nativeId },
      {
        shown: () => this.#emit('show'),
        hidden: () => this.#emit('hide'),
        waitsForPage: () => {
          this.#paintsAsked += 1;
          this.page.send('desktop:await-paint', this.#paintsAsked);
        },
        placed: bounds => this.#place(bounds),
        displaced: (bounds, byUser) => this.#displace(bounds, byUser),
        dragged: place => {
          const bounds = { ...this.#state.bounds, ...place };
          this.#emit('willMove', bounds);
          if (this.#life !== 'destroyed') this.#change({ bounds });
        },
        userMoveEnded: () => this.#emit('moveEnded'),
        minimized: isMinimized => {
          this.#state.minimized = isMinimized;
        },
        focused: () => this.#setFocused(true),
        blurred: () => this.#setFocused(false),
      },
    );
    // With a new Chromium, the scale may have changed.
    this.#change({ bounds: this.#align(this.#state.bounds) });
  }

  #align(bounds: Rectangle): Rectangle {
    return { ...bounds, ...alignToScreen(bounds, this.#context.system().scaleFactor) };
  }

  #change(change: Partial<WindowState>): void {
    Object.assign(this.#live, change);
    if (change.bounds) this.tellPlace();
    if (this.#isChanged) return;
    this.#isChanged = true;
    queueMicrotask(() => {
      this.#isChanged = false;
      // With another scale, the native window would go elsewhere. Chromium is about to make a new one.
      const isOutdated = this.#scaleFactor !== this.#context.system().scaleFactor;
      if (this.#life !== 'destroyed' && this.native && !isOutdated) this.#apply(this.native);
    });
  }

  #apply(native: NativeWindow): void {
    const { raise, focus } = this.#next;
    Object.assign(this.#next, { raise: false, focus: false });
    native.apply({ ...this.#state, parent: this.#parent?.native });
    if (raise && this.#state.visible) this.#context.raise(this);
    if (focus && this.#state.visible) native.focus();
  }

  #place(bounds: Rectangle): void {
    const before = this.#reportedBounds;
    this.#reportedBounds = bounds;
    if (!isSamePoint(before, bounds)) this.#emit('move');
    if (!isSameSize(before, bounds)) this.#emit('resize');
  }

  #displace(bounds: Rectangle, byUser: boolean): void {
    const { bounds: before } = this.#state;
    if (byUser && !isSamePoint(before, bounds)) this.#emit('willMove', bounds);
    this.#state.bounds = bounds;
    this.tellPlace();
    this.#place(bounds);
  }

  #setFocused(focused: boolean): void {
    if (this.#isFocused === focused) return;
    this.#isFocused = focused;
    this.#emit(focused ? 'focus' : 'blur');
  }

  #leave(): void {
    this.#life = 'destroyed';
    this.native?.release();
    if (this.#engineWindow) this.#context.closeTarget(this.#engineWindow.id);
    this.page.destroy();
    this.#context.left(this);
  }

  #emitClosed(): void {
    this.page.emitDestroyed();
    this.#listeners.emit('closed');
  }

  #emit<E extends keyof WindowEvents>(event: E, ...args: Parameters<WindowEvents[E]>): void {
    if (this.#life !== 'destroyed') this.#listeners.emit(event, ...args);
  }
}
