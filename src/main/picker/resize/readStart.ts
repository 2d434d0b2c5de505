import type { Rectangle } from '../../../common/geometry';
import type {
  ColorPickUserResizeEnd,
  ColorPickUserResizeGeometry,
  ColorPickUserResizeRequest,
} from '../../../common/picker/windowRecords';
import { desktop } from '../../../desktop/current';
import type { Timer, Unsubscribe } from '../../../desktop/desktop';
import type { ColorPickWindowEntry } from '../../registry/pickers';
import { readStanding, type Standing } from '../places/afterResize';
import { SCREEN_EDGE_GAP } from '../window/keepInView';
import { resolveUserResizeVisibleStartBounds } from './carrierGeometry';
import { captureResizePointer, type ResizePointer } from './pointer';

/** A resize by the user, from the press to the collapse of the carrier. */
export interface UserResize {
  readonly entry: ColorPickWindowEntry;
  readonly edge: 'top' | 'bottom';
  readonly tabId: string;
  readonly standing: Standing;
  readonly outerVerticalInset: number;
  readonly minHeight: number;
  readonly naturalHeight: number;
  /** The panel before the resize. */
  readonly startBounds: Rectangle;
  readonly workAreaMaxHeight: number;
  readonly startPointerY: number;
  lastDeltaY: number;
  /** The panel now. */
  lastWindowY: number;
  lastVisibleWindowHeight: number;
  /** The carrier. */
  physicalBounds: Rectangle;
  /** The carrier stretched upwards, until the page is ready for it. */
  pendingCarrierBounds: Rectangle | null;
  lastSentVisualGeometry?: ColorPickUserResizeGeometry;
  readonly pointer: ResizePointer;
  timeout?: Timer;
  stopListening?: Unsubscribe;
  /** Present while the panel snaps to its natural height. */
  stopSnap?: () => void;
  /** How earlier resizes of the window ended; the page hears of them with the end of this one. */
  readonly earlierEnds: ColorPickUserResizeEnd[];
}

/** Where everything stands when the user takes hold of the edge. */
export function readStart(
  entry: ColorPickWindowEntry,
  request: ColorPickUserResizeRequest,
  earlierEnds: ColorPickUserResizeEnd[],
): UserResize {
  const { window, layout, deferredLayout } = entry;
  const outerVerticalInset = Math.max(0, Math.round(request.outerVerticalInset));
  const startBounds = resolveUserResizeVisibleStartBounds({
    nativeBounds: window.getBounds(),
    visibleContent: layout.visibleContent,
    deferredBounds: deferredLayout.bounds,
    outerVerticalInset,
  });
  const { workArea } = desktop.displays.matching(startBounds);
  const edge = request.edge === 'top' ? 'top' : 'bottom';
  const minHeight = Math.max(1, Math.round(request.minHeight));
  const naturalHeight = Number.isFinite(request.naturalHeight)
    ? Math.round(request.naturalHeight)
    : startBounds.height;
  const startPointerY = Number.isFinite(request.pointerScreenY)
    ? request.pointerScreenY
    : desktop.displays.cursor().y;
  return {
    entry,
    edge,
    tabId: request.tabId,
    standing: readStanding(entry),
    outerVerticalInset,
    minHeight,
    naturalHeight: Math.max(minHeight, naturalHeight),
    startBounds,
    // A panel that stands closer to the edge than the gap need not shrink for it.
    workAreaMaxHeight: Math.max(
      startBounds.height,
      edge === 'top'
        ? startBounds.y + startBounds.height - (workArea.y + SCREEN_EDGE_GAP)
        : workArea.y + workArea.height - SCREEN_EDGE_GAP - startBounds.y,
    ),
    startPointerY,
    lastDeltaY: 0,
    lastWindowY: startBounds.y,
    lastVisibleWindowHeight: startBounds.height,
    physicalBounds: startBounds,
    pendingCarrierBounds: null,
    pointer: captureResizePointer(window, request.pointerType, startPointerY),
    earlierEnds,
  };
}
