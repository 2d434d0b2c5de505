import type { Point } from '../common/geometry';

/** A window as the native module knows it. */
export type NativeHandle = Uint8Array;

/** A rectangle by its edges, in logical screen pixels. */
export interface OverlayRect {
  left: number;
  top: number;
  right: number;
  bottom: number;
}

/** One captured pen event; the point is in physical pixels. */
export interface PenEvent extends Point {
  eventType: 'down' | 'move' | 'up' | 'cancel';
  pointerId: number;
  pressure: number;
  rotation: number;
  tiltX: number;
  tiltY: number;
  penFlags: number;
  timestamp: number;
}

/** The last pen position of the legacy tracking, in physical pixels. */
export interface LegacyPenSample extends Point {
  /** Negative when there is none. */
  ageMs: number;
  /** Grows with every new position. */
  eventCount: number;
}

export interface WintabResult {
  status: string | number;
  mode?: string | number;
  changed?: boolean | number;
  elapsedMs?: number;
  nManagers?: number;
  openManagers?: number;
}

/**
 * What only the system's own native module can do: watch and intercept input of windows without
 * focus, follow a pen, host file dialogs. Every call is synchronous. Which operations exist depends
 * on the system and on the module's age, so callers check first.
 */
export interface NativeModule {
  // Controller mouse input passes through the pickers.
  startMorvaneMousePass?(): boolean;
  setMorvaneMousePassWindows?(windows: NativeHandle[]): void;
  setMorvaneMousePassOverlayRects?(rects: OverlayRect[]): void;
  setMorvaneMousePassDesiredIgnore?(window: NativeHandle, ignore: boolean): void;
  isMorvaneMousePassForced?(): boolean;
  isMorvaneMousePassSettling?(): boolean;
  getMorvaneMousePassLastMs?(): number;
  restoreMorvaneMousePassForced?(): void;
  nudgeMorvaneMousePassHover?(): void;
  releaseMorvaneMousePassLeftUp?(): void;
  drainMorvaneMousePassLogs?(): string[];

  // Pen (Windows).
  setupPenActivityDetector?(): void;
  setupMouseLlPenProbe?(): void;
  isPenTipDown?(): boolean;
  isPenActivityActive?(): boolean;
  getLegacyPenSample?(): LegacyPenSample | null;
  isLegacyPenTipDown?(): boolean;
  getLastPointerEvent?(): { ageMs: number; isPen: boolean } | null;
  beginWindowsInkPenCapture?(): { active: boolean; errorCode: number };
  endWindowsInkPenCapture?(): void;
  beginWindowPenCapture?(window: NativeHandle): boolean;
  endWindowPenCapture?(): void;
  drainWindowsInkPenEvents?(): PenEvent[];

  // Keys for windows without focus. Windows takes handles, macOS a callback.
  startSpaceIntercept?(target: NativeHandle[] | ((active: boolean) => void)): boolean | undefined;
  stopSpaceIntercept?(): void;
  setNumericEditWindows?(windows: NativeHandle[]): void;
  beginOverlayTextFocus?(window: NativeHandle): boolean;
  endOverlayTextFocus?(): void;
  finishOverlayTextFocus?(): void;
  overlayTextShouldKeepOwnerVisible?(): boolean;
  setSpaceInterceptWindows?(rects: OverlayRect[]): void;
  setSpaceInterceptFocused?(focused: boolean): void;
  setNumericInterceptListener?(listener: (keyCode: number) => void): boolean;
  setNumericInterceptWindows?(rects: OverlayRect[]): boolean;

  // Pen pressure of other programs (Windows).
  initWintabManagers?(): WintabResult;
  resumeProcessWintab?(processId: number): WintabResult;

  // File dialogs of windows without focus (Windows).
  beginFileDialogHosting?(window: NativeHandle): boolean;
  endFileDialogHosting?(): void;
  isFileDialogHostLost?(): boolean;
  restoreFileDialogHost?(): void;
  finishFileDialogHost?(): void;
  fileDialogShouldKeepOwnerVisible?(): boolean;
  cancelFileDialog?(window: NativeHandle): void;
}
