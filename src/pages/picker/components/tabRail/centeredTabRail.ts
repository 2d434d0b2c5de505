import {
  COLOR_PICKER_TAB_RAIL_SAFE_INSET,
  getColorPickerWorkTabRailCanonicalTop,
  type TabRailVerticalStyle,
  topFromMiddle,
} from './tabRailPosition';

// A window that opens around the cursor keeps the middle of its rail at one height of the screen.

/** `centerOffsetY`: how far the rail's middle lies below the window's. */
export function getColorPickerCenteredTabRailPositionStyle({
  centerOffsetY,
  railHeight,
}: {
  centerOffsetY: number;
  railHeight: number;
}): TabRailVerticalStyle {
  return { top: topFromMiddle(centerOffsetY - railHeight / 2) };
}

/** The smallest window that leaves the rail its distance at both ends. */
export function getColorPickerCenteredWindowMinimumHeight({
  centerOffsetY,
  railHeight,
  safeInset = COLOR_PICKER_TAB_RAIL_SAFE_INSET,
}: {
  centerOffsetY: number;
  railHeight: number;
  safeInset?: number;
}): number {
  const half = Math.max(0, safeInset) + Math.abs(centerOffsetY) + Math.max(0, railHeight) / 2;
  return Math.ceil(2 * half);
}

export function capColorPickerCenteredRailMinimumWindowHeight(
  minimumHeight: number,
  cap: number | null,
): number {
  return cap === null ? minimumHeight : Math.min(minimumHeight, Math.max(0, cap));
}

/** At the cursor, but with its top not above `safeScreenTop`. */
export function getColorPickerInitialTabRailScreenCenter({
  cursorScreenY,
  railHeight,
  safeScreenTop,
}: {
  cursorScreenY: number;
  railHeight: number;
  safeScreenTop?: number;
}): number {
  if (safeScreenTop === undefined) return cursorScreenY;
  return Math.max(cursorScreenY, safeScreenTop + railHeight / 2);
}

interface CenteredRailOnScreen {
  screenCenterY: number;
  windowY: number;
  windowHeight: number;
}

export function getColorPickerCenteredTabRailOffsetY({
  screenCenterY,
  windowY,
  windowHeight,
}: CenteredRailOnScreen): number {
  return screenCenterY - (windowY + windowHeight / 2);
}

/** The screen height nearest to the wanted one at which the rail still fits into the window. */
export function fitColorPickerCenteredTabRailScreenCenter({
  screenCenterY,
  windowY,
  windowHeight,
  railHeight,
}: CenteredRailOnScreen & { railHeight: number }): number {
  const top = getColorPickerWorkTabRailCanonicalTop({
    verticalAlign: 'center',
    cursorOffsetY: screenCenterY - windowY,
    railHeight,
    windowHeight,
  });
  return windowY + top + railHeight / 2;
}
