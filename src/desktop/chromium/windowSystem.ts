import type { Point, Rectangle, Size } from '../../common/geometry';
import type { Display, DisplayEvents, Unsubscribe, WindowLevel } from '../desktop';
import type { ProtocolSession } from './engine/protocolConnection';

/**
 * What stands between our windows and the screen: an X11 desktop, or nothing but memory when there
 * is no display.
 */
export interface WindowSystem {
  readonly scaleFactor: number;
  /** Size of the one display that exists in memory only. */
  readonly headless?: Size;
  displays(): Display[];
  primaryDisplay(): Display;
  onDisplays<E extends keyof DisplayEvents>(event: E, listener: DisplayEvents[E]): Unsubscribe;
  cursor(): Point;
  /** See `DesktopDisplays`. */
  updateCursor(): Promise<void>;
  /** Called once Chromium's process has started, before it has any window. */
  watchProcess(processId: number): void;
  /** Called before Chromium opens a window: by the size, that window is told from others. */
  expectWindow(): ExpectedWindow;
  attach(window: SystemWindow, reports: WindowReports): NativeWindow;
  disconnect(): void;
}

export interface SystemWindow {
  readonly id: string;
  readonly session: ProtocolSession;
  readonly nativeId: number;
}

export interface ExpectedWindow {
  size: Size;
  /** The number under which the window system knows the window; 0 where it has none. */
  nativeId: Promise<number>;
}

/** All that the window system has to know about a window. */
export interface WindowState {
  bounds: Rectangle;
  minSize: Size;
  /** 0 stands for no limit. */
  maxSize: Size;
  /** By the user, as the next two. */
  resizable: boolean;
  minimizable: boolean;
  maximizable: boolean;
  visible: boolean;
  minimized: boolean;
  maximized: boolean;
  frame: boolean;
  movable: boolean;
  focusable: boolean;
  skipTaskbar: boolean;
  onAllDesktops: boolean;
  /** "normal" windows are not kept above others. */
  level: WindowLevel;
  opacity: number;
  clickThrough: boolean;
  /** Clicks pass through, moves still reach the page. */
  forwardsMoves: boolean;
  parent: NativeWindow | undefined;
  /** What the page paints, where the rest is transparent; relative to the window. */
  outline: PaintedArea[] | undefined;
}

export interface PaintedArea extends Rectangle {
  radius: number;
}

export interface NativeWindow {
  readonly nativeId: number;
  /** Brings the window to this state; what has not changed is left alone. */
  apply(state: WindowState): void;
  raise(): void;
  /** The screen keeps showing the window as it is now, whatever happens to it. */
  holdPicture(): void;
  /** The page has painted itself; `isCurrent` unless it has changed since. */
  releasePicture(isCurrent: boolean): void;
  /** The page has changed. */
  expectPaint(): void;
  focus(): void;
  /** See `DesktopWindow`. */
  isCoveredAtCursor(): boolean;
  /** The user has pressed the primary button at that point of the window, to move it or to pull its edge. */
  startDrag(pressed: Point, edge?: string): void;
  /** The window is about to go; it must not be seen any more. */
  release(): void;
}

/** What the window system tells, always later than the call that caused it. */
export interface WindowReports {
  shown(): void;
  hidden(): void;
  /** The screen keeps its look until the page says that it has painted itself. */
  waitsForPage(): void;
  /** The window is where this program wanted it. */
  placed(bounds: Rectangle): void;
  /** The window manager has put it somewhere else. */
  displaced(bounds: Rectangle, byUser: boolean): void;
  /** The user drags the window here, and it has to follow. */
  dragged(place: Point & Partial<Size>): void;
  userMoveEnded(): void;
  /** The user has minimised the window, or brought it back. */
  minimized(isMinimized: boolean): void;
  focused(): void;
  blurred(): void;
}
