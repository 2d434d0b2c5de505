import {
  COLOR_PICKER_TAB_RAIL_SAFE_INSET,
  shouldInsertColorPickerTabRailFlipIntermediate,
} from '../../components/tabRail/tabRailPosition';
import type { Home } from '../createHome';
import { doesLayoutGlide } from '../layoutMotion';
import { COLOR_PICKER_PANEL_RESIZE_PREVIEW_MS } from '../panel/panelTransitions';
import { COLOR_PICKER_WINDOW_DIP_SIZE_TOLERANCE } from '../window/sizeTolerance';
import { moveRail } from './moveRail';
import { realignColorPickerTabRail } from './placeTabRail';

/** The window may never reach the height that the rail waits for. */
const COLOR_PICKER_RAIL_ANCHOR_SETTLE_TIMEOUT_MS = 600;

/**
 * Moves the rail from one end of the panel to the other, as the window is pinned (`toTop`) or let go.
 * A transition needs one edge to measure from, so the rail goes to its new place by the old edge and
 * changes the edge there.
 */
export function flipColorPickerTabRailAnchor(home: Home, toTop: boolean): void {
  home.rail.stopFlip?.();
  const { rail } = home.elements;
  const currentBottom = home.rail.position.peek()?.bottom;
  const needsStep = shouldInsertColorPickerTabRailFlipIntermediate(
    toTop,
    typeof currentBottom === 'number' ? currentBottom : null,
  );
  if (!rail || !needsStep || !doesLayoutGlide()) {
    realignColorPickerTabRail(home);
    return;
  }
  const windowHeight = window.innerHeight;
  const panelWindowHeight = toTop
    ? (home.layout.visibleContentHeight ?? home.layout.lastBoundsHeight ?? windowHeight)
    : windowHeight;
  const offset = Math.round(
    panelWindowHeight - rail.offsetHeight - COLOR_PICKER_TAB_RAIL_SAFE_INSET,
  );
  moveRail(home, toTop ? { bottom: offset } : { top: offset }, 'glide');
  const changeEdge = () => realignColorPickerTabRail(home);
  const stopWaiting = toTop
    ? waitForWindowHeight(panelWindowHeight, changeEdge)
    : wait(COLOR_PICKER_PANEL_RESIZE_PREVIEW_MS + 50, changeEdge);
  home.rail.stopFlip = () => {
    stopWaiting();
    home.rail.stopFlip = undefined;
  };
}

function wait(milliseconds: number, callback: () => void): () => void {
  const timeout = setTimeout(callback, milliseconds);
  return () => clearTimeout(timeout);
}

/** Not before the rail has arrived, and not for ever. */
function waitForWindowHeight(height: number, callback: () => void): () => void {
  const start = performance.now();
  let frame = 0;
  const look = () => {
    const waited = performance.now() - start;
    const isReached = window.innerHeight <= height + COLOR_PICKER_WINDOW_DIP_SIZE_TOLERANCE;
    const isDone =
      (isReached && waited >= COLOR_PICKER_PANEL_RESIZE_PREVIEW_MS) ||
      waited >= COLOR_PICKER_RAIL_ANCHOR_SETTLE_TIMEOUT_MS;
    if (isDone) callback();
    else frame = requestAnimationFrame(look);
  };
  frame = requestAnimationFrame(look);
  return () => cancelAnimationFrame(frame);
}
