import type { Rectangle, Size } from '../../../common/geometry';
import type {
  ColorPickUserResizeEnd,
  ColorPickUserResizeGeometry,
} from '../../../common/picker/windowRecords';
import type { VisibleWorkContent } from '../../registry/pickers';
import { resolveVisibleWorkBounds } from '../window/visibleContent';

// While the user drags an edge of the panel, the native window is a tall transparent carrier and the
// page draws the panel inside it.

/** Where the panel shows before the resize, with its margins. */
export function resolveUserResizeVisibleStartBounds(start: {
  nativeBounds: Rectangle;
  visibleContent: VisibleWorkContent | undefined;
  deferredBounds: Size | undefined;
  outerVerticalInset: number;
}): Rectangle {
  const { nativeBounds, visibleContent, deferredBounds } = start;
  const inset = Math.max(0, start.outerVerticalInset);
  if (visibleContent?.anchor === 'top') {
    const offset = Math.round(visibleContent.offsetY) - Math.round(inset / 2);
    const height = Math.round(visibleContent.height) + inset;
    if (offset > 0 && height > 0 && height < nativeBounds.height) {
      return { ...nativeBounds, y: nativeBounds.y + offset, height };
    }
  } else {
    const panel = resolveVisibleWorkBounds({ windowBounds: nativeBounds, visibleContent });
    if (panel) return panel;
  }
  if (deferredBounds && deferredBounds.height < nativeBounds.height - 1) {
    const { height } = deferredBounds;
    return { ...nativeBounds, y: nativeBounds.y + nativeBounds.height - height, height };
  }
  return nativeBounds;
}

/** The window will end around its panel, so the empty parts beside that are gone. */
export function withoutEmptyParts(
  visibleContent: VisibleWorkContent | undefined,
  windowBounds: Rectangle,
  { startBounds, outerVerticalInset }: { startBounds: Rectangle; outerVerticalInset: number },
): VisibleWorkContent | undefined {
  if (visibleContent?.anchor === 'top' && startBounds.y !== windowBounds.y) {
    return { ...visibleContent, offsetY: Math.round(outerVerticalInset / 2) };
  }
  return startBounds.height < windowBounds.height - 1 ? undefined : visibleContent;
}

/** The carrier reaches down to the end of the display. */
export function getCarrierBounds(
  startBounds: Rectangle,
  { bounds: display }: { bounds: Rectangle },
): Rectangle {
  const toDisplayBottom = display.y + display.height - startBounds.y;
  return { ...startBounds, height: Math.max(startBounds.height, toDisplayBottom) };
}

/** The carrier stretched up to the top of the display; nothing when it reaches that already. */
export function getStretchedCarrierBounds(
  carrierBounds: Rectangle,
  { bounds: display }: { bounds: Rectangle },
): Rectangle | null {
  const { y, height } = carrierBounds;
  if (y <= display.y) return null;
  return { ...carrierBounds, y: display.y, height: y + height - display.y };
}

/** Where the panel shows inside the carrier. */
export function getPanelGeometry(resize: {
  physicalBounds: Rectangle;
  lastWindowY: number;
  lastVisibleWindowHeight: number;
}): ColorPickUserResizeGeometry {
  const { physicalBounds, lastWindowY, lastVisibleWindowHeight } = resize;
  return {
    windowY: lastWindowY,
    visibleWindowHeight: lastVisibleWindowHeight,
    physicalWindowY: physicalBounds.y,
    panelOffsetTop: lastWindowY - physicalBounds.y,
  };
}

/** Differences below half a pixel cannot be seen. */
export function shouldSendUserResizeTick(
  previous: ColorPickUserResizeGeometry | undefined,
  next: ColorPickUserResizeGeometry,
): boolean {
  if (!previous) return true;
  const fields = Object.keys(next) as (keyof ColorPickUserResizeGeometry)[];
  return fields.some(field => Math.abs(next[field] - previous[field]) >= 0.5);
}

/** -1 as the new height lets the panel size itself. */
export function createColorPickUserResizeEndPayload(end: {
  tabId: string;
  committed: boolean;
  visibleWindowHeight: number;
  naturalWindowHeight: number;
  outerVerticalInset: number;
}): ColorPickUserResizeEnd {
  const { tabId, committed, visibleWindowHeight, naturalWindowHeight } = end;
  if (!committed) return { tabId };
  const isNatural = Math.round(visibleWindowHeight) >= Math.round(naturalWindowHeight);
  const fixedHeight = Math.max(0, Math.round(visibleWindowHeight - end.outerVerticalInset));
  return { tabId, panelHeight: isNatural ? -1 : fixedHeight };
}
