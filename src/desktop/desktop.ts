import type { Point, Rectangle, Size } from '../common/geometry';
import type { NativeModule } from './nativeModule';

export type OperatingSystem = 'win32' | 'darwin' | 'linux';

/** Removes the listener that its call added; a second call does nothing. */
export type Unsubscribe = () => void;

/**
 * All that the main process asks of the desktop. Calls take effect at once for the caller (a window
 * has the bounds that were just set), while events arrive late, as window systems send them.
 */
export interface Desktop {
  readonly os: OperatingSystem;
  readonly app: DesktopApp;
  readonly windows: DesktopWindows;
  readonly messages: PageMessages;
  readonly displays: DesktopDisplays;
  readonly dialogs: DesktopDialogs;
  readonly clipboard: DesktopClipboard;
  readonly input: DesktopInput;
  readonly clock: Clock;
  /** The system's native helper module, or nothing where it does not exist. */
  loadNativeModule(): NativeModule | undefined;
}

// Application

export interface DesktopApp {
  whenReady(): Promise<void>;
  /** False in a development run. */
  readonly isPackaged: boolean;
  readonly version: string;
  readonly processId: number;
  /** The operating system's version text, "10.0.22631" for example. */
  readonly systemVersion: string;
  /** The language in which the system speaks to its user, "de" or "zh-CN" for example. */
  getLocale(): string;
  readonly folders: {
    /** Where a program keeps its files for one user. */
    readonly perUser: string;
    readonly applicationData: string;
    /** The program's own "resources" folder. */
    readonly resources: string;
  };
  /** Only before ready: the engine keeps its own files there too. */
  setUserDataFolder(path: string): void;
  /** Only before ready. */
  appendEngineSwitch(name: string, value?: string): void;
  /** macOS, only before ready; nothing elsewhere. */
  setActivationPolicy(policy: 'regular' | 'accessory' | 'prohibited'): void;
  setMenu(menu: MenuEntry[]): void;
  bringToFront(): void;
  quit(): void;
  on(event: 'beforeQuit', listener: () => void): Unsubscribe;
}

export type MenuRole =
  'appMenu' | 'fileMenu' | 'editMenu' | 'windowMenu' | 'reload' | 'forceReload' | 'toggleDevTools';

export interface MenuEntry {
  role?: MenuRole;
  label?: string;
  submenu?: MenuEntry[];
}

// Windows

export interface DesktopWindows {
  /**
   * Transparent windows are opaque ones that are cut to what their pages paint. Anything that glides
   * would show that; a change all at once does not, since the desktop hides how it comes about.
   */
  readonly areCut: boolean;
  create(options: WindowOptions): DesktopWindow;
  /** Every window that has not closed, in the order of creation. */
  all(): DesktopWindow[];
  byId(id: number): DesktopWindow | undefined;
  ofPage(page: DesktopPage): DesktopWindow | undefined;
  focused(): DesktopWindow | undefined;
}

export interface WindowOptions extends Size {
  x?: number;
  y?: number;
  /** Default true. */
  show?: boolean;
  frame?: boolean;
  transparent?: boolean;
  /** macOS and Windows: a blurred backdrop. */
  backgroundMaterial?: 'none' | 'acrylic' | 'mica' | 'vibrancy';
  shadow?: boolean;
  roundedCorners?: boolean;
  resizable?: boolean;
  minimizable?: boolean;
  maximizable?: boolean;
  fullScreenable?: boolean;
  alwaysOnTop?: boolean;
  focusable?: boolean;
  skipTaskbar?: boolean;
  /** macOS: a panel does not activate the application. */
  panel?: boolean;
  /** macOS: the first click works without activating the window first. */
  acceptFirstMouse?: boolean;
  /** macOS: the window may be larger than the screen. */
  enableLargerThanScreen?: boolean;
  /** Default true: the page is slowed down while its window is hidden. */
  backgroundThrottling?: boolean;
  /** Default true; a window without paint while hidden shows its first picture late. */
  paintWhenInitiallyHidden?: boolean;
}

export interface WindowEvents {
  show: () => void;
  hide: () => void;
  /** The user is about to move the window to these bounds. */
  willMove: (bounds: Rectangle) => void;
  /** One reported change of position or size. */
  move: () => void;
  resize: () => void;
  /** The user has let go of a moved window; macOS does not tell. */
  moveEnded: () => void;
  focus: () => void;
  blur: () => void;
  /** The window is about to close; its page still lives. */
  closing: () => void;
  closed: () => void;
}

/** Levels from lowest to highest. */
export type WindowLevel = 'normal' | 'floating' | 'modal-panel' | 'pop-up-menu' | 'screen-saver';

/** Using a window that is destroyed throws, but for `id`, `isDestroyed` and `isClosing`. */
export interface DesktopWindow {
  /** Positive, never used again while the process lives. */
  readonly id: number;
  readonly page: DesktopPage;
  isDestroyed(): boolean;
  /** `close` was called: the window will be gone in a moment. */
  isClosing(): boolean;
  isVisible(): boolean;
  isFocused(): boolean;
  isMaximized(): boolean;
  /**
   * A press would go to another window there, of ours or another program: one that lies above, or below
   * where this one is cut away. False where the window system does not tell.
   */
  isCoveredAtCursor(): boolean;
  /** The handle under which the system's native module knows the window. */
  getNativeHandle(): Uint8Array;

  getBounds(): Rectangle;
  /** `animate` asks for the window system's own animation, which only macOS has. */
  setBounds(bounds: Rectangle, animate?: boolean): void;
  setMinimumSize(size: Size): void;
  setMaximumSize(size: Size): void;
  getMinimumSize(): Size;
  getMaximumSize(): Size;
  /** Whether the window system lets the user move the window. */
  setMovable(movable: boolean): void;
  isMovable(): boolean;
  getOpacity(): number;
  setOpacity(opacity: number): void;
  /**
   * Where windows are cut, the screen keeps showing this one as it is now, until its page has painted
   * itself for another size.
   */
  holdPicture(): void;

  show(): void;
  showInactive(): void;
  hide(): void;
  /** Asks the window to close; `closing` and `closed` follow. */
  close(): void;
  /** Closes without `closing`. */
  destroy(): void;
  minimize(): void;
  maximize(): void;
  /** Back from minimised or maximised. */
  restore(): void;
  focus(): void;

  /** `relativeLevel` steps above the level's base (macOS). */
  setAlwaysOnTop(onTop: boolean, level?: WindowLevel, relativeLevel?: number): void;
  isAlwaysOnTop(): boolean;
  moveToTop(): void;
  setOnAllDesktops(onAll: boolean, options?: { overFullScreen?: boolean }): void;
  setParent(parent: DesktopWindow | undefined): void;
  getParent(): DesktopWindow | undefined;
  /** A window that has the focus, and may not have it any more, gives it back. */
  setFocusable(focusable: boolean): void;
  setSkipTaskbar(skip: boolean): void;
  /** Lets clicks through to what lies below; with `forward` the page still hears of moves. */
  setIgnoreMouseEvents(ignore: boolean, options?: { forward?: boolean }): void;
  /** Windows: no system menu on a right click in a drag area. */
  suppressSystemMenu(): void;
  /** Windows: calls the listener for each window message of that number. */
  onWindowMessage(message: number, listener: (wParam: bigint, lParam: bigint) => void): Unsubscribe;

  on<E extends keyof WindowEvents>(event: E, listener: WindowEvents[E]): Unsubscribe;
}

// Pages

/** One of our own pages with its query values. */
export interface PageAddress {
  page: 'picker' | 'console' | 'portal' | 'blank';
  query?: Record<string, string>;
}

export interface PageEvents {
  loadingStarted: () => void;
  loaded: () => void;
  /**
   * The page's process has ended without the window being closed: it stays empty until it reloads. It was no
   * fault if that `isWished` by the desktop.
   */
  lost: (reason: string, isWished?: boolean) => void;
  destroyed: () => void;
  /** A window that this page opened and that was allowed. */
  windowOpened: (window: DesktopWindow, frameName: string) => void;
}

export interface WindowOpenRequest {
  frameName: string;
  /** One of our own pages, or nothing for any other address. */
  address: PageAddress | undefined;
  features: string;
}

export interface KeyPress {
  type: 'keyDown' | 'keyUp';
  key: string;
  code: string;
  control: boolean;
  shift: boolean;
  alt: boolean;
  meta: boolean;
}

export interface DesktopPage {
  /** Stays the same when the page reloads. */
  readonly id: number;
  isDestroyed(): boolean;
  isLoading(): boolean;
  load(address: PageAddress): void;
  reload(): void;
  /** Dropped when the page is gone. */
  send(channel: string, ...args: unknown[]): void;
  /** Answers `window.open`: the options of the new window, or nothing to refuse. Refused by default. */
  setWindowOpenHandler(handler: (request: WindowOpenRequest) => WindowOptions | undefined): void;
  /** Sees keys before the page does; true keeps the key from the page. */
  setKeyFilter(filter: (key: KeyPress) => boolean): void;
  /** `point` relative to the window. */
  sendWheel(point: Point, deltaX: number, deltaY: number, modifiers: InputModifiers): void;
  openDevTools(): void;
  closeDevTools(): void;
  isDevToolsOpen(): boolean;
  /** A PNG of what the page shows. */
  capture(): Promise<Uint8Array>;
  on<E extends keyof PageEvents>(event: E, listener: PageEvents[E]): Unsubscribe;
}

/**
 * Messages that pages send. One handler a channel; a request without a handler fails in the page.
 * Navigation to foreign addresses is refused, so a sender is always one of our own pages.
 */
export interface PageMessages {
  onRequest(channel: string, handler: (sender: DesktopPage, ...args: unknown[]) => unknown): void;
  onOneWay(channel: string, handler: (sender: DesktopPage, ...args: unknown[]) => void): void;
  /** The page stands still until the handler has returned. */
  onSync(channel: string, handler: (sender: DesktopPage, ...args: unknown[]) => unknown): void;
  /** Log records of pages. */
  onLog(listener: (sender: DesktopPage, level: string, text: string) => void): void;
}

// Displays

export interface Display {
  id: number;
  bounds: Rectangle;
  workArea: Rectangle;
  scaleFactor: number;
  /** In hertz; 0 when unknown. */
  refreshRate: number;
}

export type DisplayMetric = 'bounds' | 'workArea' | 'scaleFactor' | 'rotation';

export interface DisplayEvents {
  added: (display: Display) => void;
  removed: (display: Display) => void;
  changed: (display: Display, metrics: DisplayMetric[]) => void;
}

export interface DesktopDisplays {
  /** In the system's order. */
  all(): Display[];
  primary(): Display;
  nearestTo(point: Point): Display;
  /** The display that shows most of the rectangle, else the nearest. */
  matching(rectangle: Rectangle): Display;
  cursor(): Point;
  /** Answers once `cursor` is right: programs can move it without a word. Answers come in their order. */
  updateCursor(): Promise<void>;
  /** Windows counts input in physical pixels, `MouseInput` for one; elsewhere both are the same. */
  physicalToLogical(point: Point): Point;
  on<E extends keyof DisplayEvents>(event: E, listener: DisplayEvents[E]): Unsubscribe;
}

// Dialogs, files, clipboard

export interface FileFilter {
  name: string;
  /** Without dots. */
  extensions: string[];
}

export interface FileDialogOptions {
  title?: string;
  defaultPath?: string;
  filters?: FileFilter[];
}

/** Each answers nothing when the user cancels. */
export interface DesktopDialogs {
  /** True when the desktop has no program that shows files to choose from: then each answers nothing. */
  areMissing(): boolean;
  saveFile(
    parent: DesktopWindow | undefined,
    options: FileDialogOptions,
  ): Promise<string | undefined>;
  openFiles(
    parent: DesktopWindow | undefined,
    options: FileDialogOptions & { multiple?: boolean },
  ): Promise<string[] | undefined>;
  chooseFolder(
    parent: DesktopWindow | undefined,
    options: FileDialogOptions,
  ): Promise<string | undefined>;
  /** Opens the folder in the file manager; answers whether that worked. */
  openFolder(path: string): Promise<boolean>;
}

export interface DesktopClipboard {
  /** The clipboard's picture as PNG, or nothing when it holds none. */
  readImage(): Promise<Uint8Array | undefined>;
}

// Input

/** 1 is the primary button. Coordinates are physical pixels on Windows. */
export interface MouseInput extends Point {
  button: number;
  modifiers: InputModifiers;
}

export interface WheelInput extends Point {
  /** Notches; positive turns the wheel towards the user. */
  rotation: number;
  /** Lines that the user wants a notch to scroll. */
  linesPerNotch: number;
  direction: 'vertical' | 'horizontal';
  modifiers: InputModifiers;
}

interface KeyInput {
  /** The key's name as in `KeyboardEvent.code`, or "" when it has none. */
  code: string;
  modifiers: InputModifiers;
}

export interface InputModifiers {
  control: boolean;
  shift: boolean;
  alt: boolean;
  meta: boolean;
}

export interface InputEvents {
  mousePress: (input: MouseInput) => void;
  mouseRelease: (input: MouseInput) => void;
  mouseMove: (input: MouseInput) => void;
  wheel: (input: WheelInput) => void;
  keyDown: (input: KeyInput) => void;
  keyUp: (input: KeyInput) => void;
}

export interface ForegroundApplication {
  processId: number;
  /** The process's name without path or ending. */
  name: string;
}

export interface DesktopInput {
  /** Input anywhere on the desktop; throws where the system does not allow it. */
  startHook(): void;
  stopHook(): void;
  /** False as long as the user has yet to allow the hook, which macOS asks for when it starts. */
  isHookPermitted(): boolean;
  on<E extends keyof InputEvents>(event: E, listener: InputEvents[E]): Unsubscribe;
  /** Both leave the cursor where it is, and answer false where synthetic input is not available. */
  releasePrimaryButton(): boolean;
  /** One pixel of the screen there and back, so that the window system looks at what lies under it. */
  nudgeCursor(): boolean;
  /** With the process of `app` when one of our own windows is in front. */
  foregroundApplication(): Promise<ForegroundApplication | undefined>;
  onForegroundChange(
    listener: (application: ForegroundApplication | undefined) => void,
  ): Unsubscribe;
  /** Nothing when another program holds the shortcut. */
  registerShortcut(accelerator: string, action: () => void): Unsubscribe | undefined;
  /** Runs a tool of the operating system, no shell between; rejects when the time is up. */
  runSystemTool(file: string, args: string[], timeoutMs: number): Promise<string>;
}

// Time

export type Timer = unknown;

export interface Clock {
  /** Milliseconds since 1970. */
  now(): number;
  /** Milliseconds that never jump. */
  monotonic(): number;
  setTimeout(action: () => void, ms: number): Timer;
  clearTimeout(timer: Timer): void;
  setInterval(action: () => void, ms: number): Timer;
  clearInterval(timer: Timer): void;
  /** On the next turn of the event loop, after the work of this one. */
  nextTurn(action: () => void): void;
}
