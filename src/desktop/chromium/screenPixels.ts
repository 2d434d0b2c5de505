import { colorPickDevicePixelQuantum } from '../../common/devicePixelQuantum';
import type { Point, Rectangle, Size } from '../../common/geometry';

/*
 * The program counts in logical pixels, the screen in its own. Whoever stands between them uses these
 * rules, so that a size or place comes out the same for the screen, the window manager and the page.
 */

const STEPS = 8;

/** In steps that let at least every eighth logical pixel begin together with one of the screen. */
export function roundScaleFactor(factor: number): number {
  return Math.max(1, Math.round(factor * STEPS) / STEPS || 1);
}

export function toScreenPoint({ x, y }: Point, scaleFactor: number): Point {
  return { x: Math.round(x * scaleFactor), y: Math.round(y * scaleFactor) };
}

/** Rounded down: Chromium gives the page each logical pixel that its window touches. */
export function toScreenSize({ width, height }: Size, scaleFactor: number): Size {
  return { width: Math.floor(width * scaleFactor), height: Math.floor(height * scaleFactor) };
}

export function toScreen(area: Rectangle, scaleFactor: number): Rectangle {
  return { ...toScreenPoint(area, scaleFactor), ...toScreenSize(area, scaleFactor) };
}

/** With fractions, for what is compared with places inside a page. */
export function toExactPoint({ x, y }: Point, scaleFactor: number): Point {
  return { x: x / scaleFactor, y: y / scaleFactor };
}

/** A window that was put on the screen by `toScreen` comes back as it was. */
export function toLogical({ x, y, width, height }: Rectangle, scaleFactor: number): Rectangle {
  return {
    x: Math.round(x / scaleFactor),
    y: Math.round(y / scaleFactor),
    width: Math.ceil(width / scaleFactor),
    height: Math.ceil(height / scaleFactor),
  };
}

/** The nearest place where a page gets no wider than its window. */
export function alignToScreen({ x, y }: Point, scaleFactor: number): Point {
  const quantum = colorPickDevicePixelQuantum(scaleFactor);
  // Without the negative zero that rounding makes of a small number.
  const align = (place: number) => Math.round(place / quantum) * quantum + 0;
  return { x: align(x), y: align(y) };
}

/** Where pixels don't divide evenly, Chromium can make a page up to two pixels larger than its window. */
export function isPageSize(page: Size, window: Size, scaleFactor: number): boolean {
  const most = Number.isInteger(scaleFactor) ? 0 : 2;
  const fits = (length: number, wanted: number) => length >= wanted && length <= wanted + most;
  return fits(page.width, window.width) && fits(page.height, window.height);
}
