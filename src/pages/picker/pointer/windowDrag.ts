import { colorPickerPenInputMode } from '../state/layout/penInputMode';
import { isColorPickerInteractiveTarget, NO_WINDOW_DRAG_SELECTOR } from './pickerElements';
import { isPointerDragActive } from './pointerDragFlag';

/** The free band that a pinned window keeps above its panel. */
const WINDOW_DRAG_BAND_SELECTOR = '[data-color-picker-window-drag-band]';

/** A press beside an open dialog or menu closes it, and does nothing else. */
const OPEN_OVERLAY_SELECTOR = [
  '[role="dialog"]',
  '[role="menu"]',
  '[data-color-picker-mode-select-open]',
  '[data-color-picker-header-menu-open]',
  '[data-color-picker-swatch-manage-row-menu-open]',
].join();

export interface BandedWindowDragPress {
  target: EventTarget | null;
  /** Top of the panel in its window; null when no band is kept above it. */
  bandOffsetY: number | null;
  shadowMargin: number;
  windowMovable: boolean;
  workspaceScrollEnabled: boolean;
  spacePan: boolean;
}

/** Whether a press moves a window that keeps a free band above its panel. */
export function shouldStartColorPickerBandedWindowDrag(press: BandedWindowDragPress): boolean {
  const { target, bandOffsetY, shadowMargin } = press;
  if (!press.windowMovable || bandOffsetY === null || bandOffsetY <= shadowMargin) return false;
  if (!(target instanceof Element)) return false;
  if (isPointerDragActive()) return false;
  if (document.querySelector(OPEN_OVERLAY_SELECTOR)) return false;
  if (press.spacePan && !press.workspaceScrollEnabled) return true;
  if (target.closest(NO_WINDOW_DRAG_SELECTOR) || isColorPickerInteractiveTarget(target))
    return false;
  return target.closest(WINDOW_DRAG_BAND_SELECTOR) !== null;
}

/** Pens come through the system's own pen input, which macOS does not have. */
export function isColorPickerInkPenMode(platform: string): boolean {
  return colorPickerPenInputMode.value === 'ink' && platform !== 'darwin';
}

/** On Windows the main process follows the pen by itself while it moves a window. */
export function shouldUseColorPickerInkPenBandedWindowDrag(
  pointerType: string,
  platform: string,
): boolean {
  return pointerType === 'pen' && platform === 'win32';
}
