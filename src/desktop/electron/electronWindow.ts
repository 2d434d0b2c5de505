import type { BrowserWindow } from 'electron';
import { type Rectangle, roundPoint, type Size } from '../../common/geometry';
import type {
  DesktopWindow,
  Unsubscribe,
  WindowEvents,
  WindowLevel,
  WindowOptions,
} from '../desktop';
import { createListeners } from '../listeners';
import type { SystemInput } from '../systemInput';
import { ElectronPage, type PageContext } from './electronPage';

export interface WindowContext extends PageContext {
  isMac: boolean;
  /** The window of ours that Electron knows as this one. */
  ofNative(native: unknown): ElectronWindow | undefined;
  isCoveredAtCursor: SystemInput['isCoveredAtCursor'];
  keepOthersInFront: SystemInput['keepOthersInFront'];
  /** The window has gone; `closed` is still to come. */
  left(window: ElectronWindow): void;
}

/**
 * Electron reports some changes before the call that makes them returns. Here all events come a turn
 * later, as from every other window system.
 */
export class ElectronWindow implements DesktopWindow {
  readonly id: number;
  readonly page: ElectronPage;
  readonly native: BrowserWindow;

  readonly #context: WindowContext;
  readonly #listeners = createListeners<WindowEvents>();
  readonly on = this.#listeners.on;
  readonly #messages = createListeners<Record<number, (wParam: bigint, lParam: bigint) => void>>();
  #isFocusable: boolean;
  /** As last asked for. */
  #size: Size;
  #isShown = false;
  #isClosing = false;

  constructor(native: BrowserWindow, context: WindowContext, options: WindowOptions) {
    this.id = native.id;
    this.native = native;
    this.#context = context;
    this.#isFocusable = options.focusable ?? true;
    this.#size = roundSize(options);
    this.page = new ElectronPage(native.webContents, context);

    native.on('move', () => this.#emit('move'));
    native.on('resize', () => this.#emit('resize'));
    native.on('will-move', (_event, bounds) => {
      this.#emit('willMove', bounds);
      this.#followHand(bounds);
    });
    native.on('focus', () => this.#emit('focus'));
    native.on('blur', () => this.#emit('blur'));
    if (!context.isMac) {
      // On macOS each of these means something else: every single move, and being covered by others.
      native.on('moved', () => this.#emit('moveEnded'));
      native.on('show', () => this.#setShown(true));
      native.on('hide', () => this.#setShown(false));
    }
    native.on('close', event => {
      // Electron would ask the page first, and wait for one that hangs.
      event.preventDefault();
      this.close();
    });
    native.on('closed', () => {
      context.left(this);
      setImmediate(() => {
        this.page.emitDestroyed();
        this.#listeners.emit('closed');
      });
    });
    if (options.show ?? true) this.show();
  }

  isDestroyed = () => this.native.isDestroyed();
  isClosing = () => this.#isClosing && !this.isDestroyed();
  isVisible(): boolean {
    const isSeen = this.native.isVisible();
    // On macOS, a window that others cover is not seen, nor one that appears in a moment.
    return this.#context.isMac ? this.#isShown : isSeen;
  }
  isFocused = () => this.native.isFocused();
  isMaximized = () => this.native.isMaximized();
  isCoveredAtCursor = () => this.#context.isCoveredAtCursor(this);
  getNativeHandle = () => this.native.getNativeWindowHandle();

  getBounds = () => this.native.getBounds();
  /**
   * Electron refuses fractions of a pixel. Not seen on a real Windows yet: on its way to a display with another
   * scale, a window may end up larger or smaller. Then it needs the same bounds again once it is there.
   */
  setBounds(bounds: Rectangle, animate = false): void {
    this.#size = roundSize(bounds);
    this.native.setBounds({ ...roundPoint(bounds), ...this.#size }, animate);
  }
  setMinimumSize(size: Size): void {
    const { width, height } = roundSize(size);
    this.native.setMinimumSize(width, height);
  }
  setMaximumSize(size: Size): void {
    const { width, height } = roundSize(size);
    this.native.setMaximumSize(width, height);
  }
  getMinimumSize = () => toSize(this.native.getMinimumSize());
  getMaximumSize = () => toSize(this.native.getMaximumSize());
  setMovable = (movable: boolean) => this.native.setMovable(movable);
  isMovable = () => this.native.isMovable();
  getOpacity = () => this.native.getOpacity();
  setOpacity = (opacity: number) => this.native.setOpacity(opacity);
  /** Windows are not cut here. */
  holdPicture(): void {}

  show(): void {
    // In two steps macOS would not give it the focus, since it is not seen yet after the first.
    if (this.#isFocusable) this.native.show();
    else this.native.showInactive();
    this.#setShown(true);
  }
  showInactive(): void {
    this.native.showInactive();
    this.#setShown(true);
  }
  hide(): void {
    this.native.hide();
    this.#setShown(false);
  }
  close(): void {
    if (this.#isClosing || this.isDestroyed()) return;
    this.#isClosing = true;
    setImmediate(() => {
      if (this.isDestroyed()) return;
      this.#listeners.emit('closing');
      this.destroy();
    });
  }
  destroy(): void {
    if (!this.isDestroyed()) this.native.destroy();
  }
  minimize = () => this.native.minimize();
  maximize = () => this.native.maximize();
  restore(): void {
    if (this.native.isMinimized()) this.native.restore();
    else this.native.unmaximize();
  }
  focus(): void {
    if (!this.#isFocusable) return;
    this.native.focus();
    this.native.webContents.focus();
  }

  /** Windows has one layer for all, but Electron puts the lower levels behind the taskbar there. */
  setAlwaysOnTop = (onTop: boolean, level: WindowLevel = 'floating', relativeLevel = 0) =>
    this.native.setAlwaysOnTop(onTop, this.#context.isMac ? level : 'screen-saver', relativeLevel);
  isAlwaysOnTop = () => this.native.isAlwaysOnTop();
  moveToTop = () => this.native.moveTop();
  setOnAllDesktops(onAll: boolean, { overFullScreen = false } = {}): void {
    this.native.setVisibleOnAllWorkspaces(onAll, {
      visibleOnFullScreen: overFullScreen,
      // The start has decided how the program shows up; changing that would hide its windows each time.
      skipTransformProcessType: true,
    });
  }
  setParent = (parent: DesktopWindow | undefined) =>
    this.native.setParentWindow((parent as ElectronWindow | undefined)?.native ?? null);
  getParent = () => this.#context.ofNative(this.native.getParentWindow());
  setFocusable(focusable: boolean): void {
    if (focusable === this.#isFocusable) return;
    this.#isFocusable = focusable;
    const givesFocusBack = this.#context.isMac && !focusable && this.isFocused();
    this.#context.keepOthersInFront(this, () => this.native.setFocusable(focusable));
    if (!givesFocusBack) return;
    // Windows does so by itself. macOS also puts the window below all others of its level.
    this.native.blur();
    this.native.moveTop();
  }
  setSkipTaskbar = (skip: boolean) => this.native.setSkipTaskbar(skip);
  setIgnoreMouseEvents = (ignore: boolean, { forward = false } = {}) =>
    this.native.setIgnoreMouseEvents(ignore, { forward });
  suppressSystemMenu(): void {
    this.native.on('system-context-menu', event => event.preventDefault());
  }
  /** Electron keeps one listener for each message. */
  onWindowMessage(
    message: number,
    listener: (wParam: bigint, lParam: bigint) => void,
  ): Unsubscribe {
    if (!this.native.isWindowMessageHooked(message)) {
      this.native.hookWindowMessage(message, (wParam, lParam) => {
        const values = [readParameter(wParam), readParameter(lParam)] as const;
        setImmediate(() => this.#messages.emit(message, ...values));
      });
    }
    return this.#messages.on(message, listener);
  }

  /** Windows leaves a window that cannot have the focus where it is until the hand lets go. */
  #followHand({ x, y }: Rectangle): void {
    if (this.#context.isMac || this.#isFocusable || !this.isMovable()) return;
    // The told size is rounded up from device pixels: the window would grow with each step.
    this.native.setBounds({ x, y, ...this.#size });
  }

  #setShown(isShown: boolean): void {
    if (this.#isShown === isShown) return;
    this.#isShown = isShown;
    this.#emit(isShown ? 'show' : 'hide');
  }

  #emit<E extends keyof WindowEvents>(event: E, ...args: Parameters<WindowEvents[E]>): void {
    setImmediate(() => {
      if (!this.isDestroyed()) this.#listeners.emit(event, ...args);
    });
  }
}

const roundSize = ({ width, height }: Size): Size => ({
  width: Math.round(width),
  height: Math.round(height),
});

const toSize = ([width = 0, height = 0]: number[]): Size => ({ width, height });

/** As long as the machine's addresses are. */
function readParameter(bytes: Buffer): bigint {
  return bytes.length >= 8 ? bytes.readBigUInt64LE() : BigInt(bytes.readUInt32LE());
}
