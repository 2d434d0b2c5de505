import {
  isAlmostSamePoint,
  isSameRectangle,
  type Point,
  type Rectangle,
  type Size,
} from '../../../common/geometry';
import { desktop } from '../../../desktop/current';
import type { DesktopWindow } from '../../../desktop/desktop';
import { colorPickNumericEditRegistry } from '../../input/keys/numericEditWindows';
import {
  raiseColorPickWindowOnInsidePress,
  raiseVisibleColorPickNumberKeyboards,
  raiseVisibleWindowsAboveColorPicker,
  scheduleRaiseColorPickWindowOnInsidePress,
} from '../../portal/raiseWindows';
import type { VisibleWorkContent } from '../../registry/pickers';
import { roundBounds, snapBoundsToDevicePixels } from './devicePixels';
import { clampPanelInside } from './keepInView';

/** Whole pixels; on Windows also whole device pixels of the display that shows the bounds. */
export function snapColorPickWindowBoundsForDisplay(bounds: Rectangle): Rectangle {
  const rounded = roundBounds(bounds);
  if (desktop.os !== 'win32') return rounded;
  const { scaleFactor } = desktop.displays.matching(rounded);
  return snapBoundsToDevicePixels(rounded, scaleFactor);
}

/** `animate` asks for the window system's own animation, which only macOS has. */
export function setWindowBounds(window: DesktopWindow, bounds: Rectangle, animate = false): void {
  if (window.isDestroyed()) return;
  const snapped = snapColorPickWindowBoundsForDisplay(bounds);
  if (!isSameRectangle(window.getBounds(), snapped)) window.setBounds(snapped, animate);
}

// A picker window at rest cannot be resized: its smallest size, and on Windows its largest size too, is
// the size that it has. These limits bind the program as well, so they open before every change.

export function openWindowSizeLimits(window: DesktopWindow, maximum: Size): void {
  window.setMinimumSize({ width: 1, height: 1 });
  if (desktop.os === 'win32') window.setMaximumSize(sizeOf(maximum));
}

export function lockWindowSize(window: DesktopWindow, size: Size): void {
  window.setMinimumSize(sizeOf(size));
  if (desktop.os === 'win32') window.setMaximumSize(sizeOf(size));
}

/** Gives the window other bounds and locks it to their size. */
export function resizeWindow(window: DesktopWindow, bounds: Rectangle, maximum: Size): void {
  // The window may come from a larger display.
  openWindowSizeLimits(window, {
    width: Math.max(maximum.width, bounds.width),
    height: Math.max(maximum.height, bounds.height),
  });
  setWindowBounds(window, bounds);
  lockWindowSize(window, bounds);
  ensureWindowAlwaysOnTop(window);
}

function sizeOf({ width, height }: Size): Size {
  return { width, height };
}

/** What was last asked of a window on Windows, where its bounds can come out a pixel beside that. */
const lastWin32PositionKeepingBounds = new WeakMap<DesktopWindow, Rectangle>();

/** Moves the window, locked to the given size, and answers the position that it got. */
export function setPositionKeepingSize(
  window: DesktopWindow,
  x: number,
  y: number,
  size: Size,
  workArea?: Rectangle,
  visibleContent?: VisibleWorkContent,
): Point {
  const wanted = {
    x: Math.round(x),
    y: Math.round(y),
    width: Math.round(size.width),
    height: Math.round(size.height),
  };
  if (window.isDestroyed()) return { x: wanted.x, y: wanted.y };
  const target = snapColorPickWindowBoundsForDisplay({
    ...wanted,
    ...(workArea && clampPanelInside(wanted, workArea, visibleContent)),
  });
  const isWindows = desktop.os === 'win32';

  const current = window.getBounds();
  if (isWindows && current.width === target.width && current.height === target.height) {
    const isThere =
      isSameRectangle(lastWin32PositionKeepingBounds.get(window), target) &&
      isAlmostSamePoint(current, target);
    if (!isThere) {
      window.setBounds(target);
      lastWin32PositionKeepingBounds.set(window, target);
    }
    if (!window.isAlwaysOnTop()) ensureWindowAlwaysOnTop(window);
  } else {
    resizeWindow(window, target, workArea ?? desktop.displays.matching(target).workArea);
    if (isWindows) lastWin32PositionKeepingBounds.set(window, target);
  }
  return { x: target.x, y: target.y };
}

/** Some things Windows looks at anew only when a window changes: here it does, for a moment. */
export function nudgeWindow(window: DesktopWindow, away: Partial<Rectangle>, maximum: Size): void {
  const bounds = window.getBounds();
  openWindowSizeLimits(window, maximum);
  window.setBounds({ ...bounds, ...away });
  // The user may have left the window between two device pixels.
  setWindowBounds(window, bounds);
  lockWindowSize(window, window.getBounds());
}

/** Windows: other programs push a window down now and then. */
export function ensureWindowAlwaysOnTop(window: DesktopWindow): void {
  if (desktop.os !== 'win32' || window.isDestroyed()) return;
  window.setAlwaysOnTop(true, 'screen-saver');
  raiseWindowsAbovePicker(window);
}

/** After a press inside the window; `defer` waits until the press has had its effect. */
export function raiseColorPickWindowForUserActivate(
  window: DesktopWindow,
  options: { defer?: boolean } = {},
): void {
  if (options.defer) scheduleRaiseColorPickWindowOnInsidePress(window);
  else raiseColorPickWindowOnInsidePress(window);
  if (desktop.os === 'win32' && !window.isDestroyed()) raiseWindowsAbovePicker(window);
}

function raiseWindowsAbovePicker(window: DesktopWindow): void {
  raiseVisibleColorPickNumberKeyboards(colorPickNumericEditRegistry.getEditingWindowIds());
  raiseVisibleWindowsAboveColorPicker(window.id);
}
