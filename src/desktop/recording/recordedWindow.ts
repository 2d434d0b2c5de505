import type { Point, Rectangle, Size } from '../../common/geometry';
import type {
  DesktopWindow,
  OperatingSystem,
  Unsubscribe,
  WindowEvents,
  WindowLevel,
  WindowOptions,
} from '../desktop';
import { createListeners } from '../listeners';
import type { RecordedDisplays } from './recordedDisplays';
import type { RecordedInput } from './recordedInput';
import { type PageContext, RecordedPage } from './recordedPage';

/** What the window system knows about a window. */
export interface WindowState {
  bounds: Rectangle;
  minSize: Size;
  /** 0 stands for no limit. */
  maxSize: Size;
  visible: boolean;
  shape: 'normal' | 'minimized' | 'maximized';
  movable: boolean;
  focusable: boolean;
  skipTaskbar: boolean;
  opacity: number;
  level: WindowLevel;
  relativeLevel: number;
  clickThrough: boolean;
  /** Clicks pass through, moves still reach the page. */
  forwardsMoves: boolean;
  onAllDesktops: boolean;
  parent: DesktopWindow | undefined;
}

export interface WindowContext extends PageContext<RecordedWindow> {
  os: OperatingSystem;
  displays: RecordedDisplays;
  input: RecordedInput;
  windows: RecordedWindow[];
  /** Visible or not, lowest first; levels count before this order. */
  stack: RecordedWindow[];
  focus: { window: RecordedWindow | undefined };
}

interface UserDrag {
  /** Moves the window's corner there, and the pointer with it. */
  moveTo(corner: Point): void;
  drop(): void;
}

let nextWindowId = 1;

export class RecordedWindow implements DesktopWindow {
  readonly id = nextWindowId++;
  readonly page: RecordedPage<RecordedWindow>;
  readonly options: Readonly<WindowOptions>;
  readonly state: Readonly<WindowState>;
  /** Every rectangle that the program asked for. */
  readonly boundsRequests: Rectangle[] = [];

  /** Another program's window lies above this one. */
  isCovered = false;
  /**
   * Whether typed keys reach the page. Chromium takes no notice when a window comes to the front that may not
   * have the focus yet, and nobody tells it again.
   */
  hasKeyboard = false;
  /** Tells of a step of the user's drag, and answers whether the window goes there by itself. */
  takeDragStep = (bounds: Rectangle): boolean => {
    this.#late('willMove', bounds);
    return true;
  };

  readonly #context: WindowContext;
  readonly #listeners = createListeners<WindowEvents>();
  readonly on = this.#listeners.on;
  readonly #messageListeners = createListeners<{
    message: (message: number, wParam: bigint, lParam: bigint) => void;
  }>();
  #destroyed = false;
  #closing = false;

  constructor(context: WindowContext, options: WindowOptions) {
    const { width, height } = options;
    const area = context.displays.primary().workArea;
    this.#context = context;
    this.options = { ...options };
    this.page = new RecordedPage(context);
    this.state = {
      bounds: {
        x: options.x ?? Math.round(area.x + (area.width - width) / 2),
        y: options.y ?? Math.round(area.y + (area.height - height) / 2),
        width,
        height,
      },
      minSize: { width: 0, height: 0 },
      maxSize: { width: 0, height: 0 },
      visible: false,
      shape: 'normal',
      movable: true,
      focusable: options.focusable ?? true,
      skipTaskbar: options.skipTaskbar ?? false,
      opacity: 1,
      level: options.alwaysOnTop ? 'floating' : 'normal',
      relativeLevel: 0,
      clickThrough: false,
      forwardsMoves: false,
      onAllDesktops: false,
      parent: undefined,
    };
    context.windows.push(this);
    context.stack.push(this);
    if (options.show ?? true) this.show();
  }

  /** Using a window that is gone is an error on real systems too. */
  get #live(): WindowState {
    if (this.#destroyed) throw new Error(`Window ${this.id} is destroyed`);
    return this.state as WindowState;
  }

  isDestroyed = () => this.#destroyed;
  isClosing = () => this.#closing;
  isVisible = () => this.#live.visible;
  isFocused = () => this.#live.visible && this.#context.focus.window === this;
  isMaximized = () => this.#live.shape === 'maximized';
  isCoveredAtCursor = () => this.isCovered;
  getNativeHandle(): Uint8Array {
    const handle = new Uint8Array(8);
    new DataView(handle.buffer).setUint32(0, this.id, true);
    return handle;
  }

  getBounds = () => ({ ...this.#live.bounds });
  setBounds(bounds: Rectangle): void {
    this.boundsRequests.push({ ...bounds });
    this.#applyBounds(this.#allowedBounds(bounds));
  }
  setMinimumSize(size: Size): void {
    this.#live.minSize = { ...size };
  }
  setMaximumSize(size: Size): void {
    this.#live.maxSize = { ...size };
  }
  getMinimumSize = () => ({ ...this.#live.minSize });
  getMaximumSize = () => ({ ...this.#live.maxSize });
  setMovable(movable: boolean): void {
    this.#live.movable = movable;
  }
  isMovable = () => this.#live.movable;
  getOpacity = () => this.#live.opacity;
  setOpacity(opacity: number): void {
    this.#live.opacity = opacity;
  }

  show(): void {
    this.showInactive();
    this.focus();
  }
  showInactive(): void {
    if (this.#live.visible) return;
    this.#live.visible = true;
    this.#late('show');
  }
  hide(): void {
    if (!this.#live.visible) return;
    this.loseFocus();
    this.#live.visible = false;
    this.#late('hide');
  }
  close(): void {
    if (this.#closing || !this.#live) return;
    this.#closing = true;
    this.#context.late(() => {
      if (this.#destroyed) return;
      this.#listeners.emit('closing');
      this.#leave();
      this.#emitClosed();
    });
  }
  destroy(): void {
    if (this.#destroyed) return;
    this.#leave();
    this.#context.late(() => this.#emitClosed());
  }
  minimize(): void {
    this.#live.shape = 'minimized';
    this.loseFocus();
  }
  maximize(): void {
    this.#live.shape = 'maximized';
  }
  restore(): void {
    this.#live.shape = 'normal';
  }
  focus(): void {
    if (this.#live.focusable) this.comeToFront();
  }

  setAlwaysOnTop(onTop: boolean, level: WindowLevel = 'floating', relativeLevel = 0): void {
    const state = this.#live;
    const before = state.level;
    state.level = onTop ? level : 'normal';
    state.relativeLevel = onTop ? relativeLevel : 0;
    if (state.level !== before) this.moveToTop();
  }
  isAlwaysOnTop = () => this.#live.level !== 'normal';
  moveToTop(): void {
    const { stack } = this.#context;
    stack.push(...stack.splice(stack.indexOf(this), 1));
  }
  setOnAllDesktops(onAll: boolean): void {
    this.#live.onAllDesktops = onAll;
  }
  setParent(parent: DesktopWindow | undefined): void {
    this.#live.parent = parent;
  }
  getParent = () => this.#live.parent;
  setFocusable(focusable: boolean): void {
    this.#live.focusable = focusable;
    if (!focusable) this.loseFocus();
  }
  setSkipTaskbar(skip: boolean): void {
    this.#live.skipTaskbar = skip;
  }
  setIgnoreMouseEvents(ignore: boolean, options?: { forward?: boolean }): void {
    this.#live.clickThrough = ignore;
    this.#live.forwardsMoves = ignore && options?.forward === true;
  }
  suppressSystemMenu(): void {}
  holdPicture(): void {}
  onWindowMessage(
    message: number,
    listener: (wParam: bigint, lParam: bigint) => void,
  ): Unsubscribe {
    return this.#messageListeners.on('message', (number, wParam, lParam) => {
      if (number === message) listener(wParam, lParam);
    });
  }

  // The test's side

  /** The user takes hold of the window; a window that is not movable stays where it is. */
  grab(): UserDrag {
    const { input } = this.#context;
    const start = this.getBounds();
    const grip = { x: Math.round(start.width / 2), y: 4 };
    input.movePointer({ x: start.x + grip.x, y: start.y + grip.y });
    input.press();
    let moved = false;
    /** Where the window belongs that has stayed behind. */
    let target: Point | undefined;
    return {
      moveTo: corner => {
        input.movePointer({ x: corner.x + grip.x, y: corner.y + grip.y });
        if (!this.#live.movable) return;
        const { width, height } = this.getBounds();
        const bounds = { ...corner, width, height };
        const follows = this.takeDragStep(bounds);
        if (follows) this.#applyBounds(bounds);
        target = follows ? undefined : corner;
        moved = true;
      },
      drop: () => {
        input.release();
        if (target) this.moveBySystem(target);
        if (moved) this.#late('moveEnded');
      },
    };
  }

  /** The window system gives it the focus, also when it should never have it. */
  comeToFront(): void {
    const { focus } = this.#context;
    if (!this.#live.visible || focus.window === this) return;
    focus.window?.loseFocus();
    focus.window = this;
    this.hasKeyboard = this.state.focusable;
    this.moveToTop();
    this.#late('focus');
  }

  /** Another program comes to the front. */
  loseFocus(): void {
    const { focus } = this.#context;
    if (focus.window !== this) return;
    focus.window = undefined;
    this.hasKeyboard = false;
    this.#late('blur');
  }

  /** The window system itself moves the window: snapping, or after a change of displays. */
  moveBySystem(corner: Point): void {
    this.#applyBounds({ ...this.getBounds(), ...corner });
  }

  /** Windows: a message of the window system arrives at the window. */
  receiveMessage(message: number, wParam = 0n, lParam = 0n): void {
    this.#messageListeners.emit('message', message, wParam, lParam);
  }

  #applyBounds(bounds: Rectangle): void {
    const state = this.#live;
    const before = state.bounds;
    state.bounds = { ...bounds };
    const dx = bounds.x - before.x;
    const dy = bounds.y - before.y;
    if (dx !== 0 || dy !== 0) this.#late('move');
    if (bounds.width !== before.width || bounds.height !== before.height) this.#late('resize');
    if (this.#context.os !== 'darwin') return;
    for (const child of this.#children()) {
      if (!child.state.visible) continue;
      const { x, y } = child.getBounds();
      child.moveBySystem({ x: x + dx, y: y + dy });
    }
  }

  /**
   * Size limits hold for the program too. Windows keeps windows on whole device pixels, rounded
   * outwards, so at a fractional scale a window may come out larger than asked.
   */
  #allowedBounds(bounds: Rectangle): Rectangle {
    const { minSize, maxSize } = this.#live;
    const width = Math.max(minSize.width, Math.min(bounds.width, maxSize.width || Infinity));
    const height = Math.max(minSize.height, Math.min(bounds.height, maxSize.height || Infinity));
    const allowed = { x: Math.round(bounds.x), y: Math.round(bounds.y), width, height };
    if (this.#context.os !== 'win32') return allowed;
    const scale = this.#context.displays.matching(allowed).scaleFactor;
    const [left, right] = onDevicePixels(allowed.x, allowed.x + width, scale);
    const [top, bottom] = onDevicePixels(allowed.y, allowed.y + height, scale);
    return { x: left, y: top, width: right - left, height: bottom - top };
  }

  #children(): RecordedWindow[] {
    return this.#context.windows.filter(window => window.state.parent === this);
  }

  /** The window system closes a window's children with it. */
  #leave(): void {
    for (const child of this.#children()) child.destroy();
    this.loseFocus();
    this.#destroyed = true;
    (this.state as WindowState).visible = false;
    this.page.destroy();
    const { windows, stack } = this.#context;
    windows.splice(windows.indexOf(this), 1);
    stack.splice(stack.indexOf(this), 1);
  }

  #emitClosed(): void {
    this.page.emitDestroyed();
    this.#listeners.emit('closed');
  }

  #late<E extends keyof WindowEvents>(event: E, ...args: Parameters<WindowEvents[E]>): void {
    this.#context.late(() => {
      if (!this.#destroyed) this.#listeners.emit(event, ...args);
    });
  }
}

function onDevicePixels(start: number, end: number, scale: number): [number, number] {
  const tolerance = 1e-6;
  const first = Math.floor(start * scale + tolerance);
  const last = Math.ceil(end * scale - tolerance);
  return [Math.floor(first / scale + tolerance), Math.ceil(last / scale - tolerance)];
}
