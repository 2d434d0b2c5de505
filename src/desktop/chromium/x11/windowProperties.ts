/*
 * Translates the wanted state of a window into the X properties that a window manager reads. One
 * function builds the full list of properties for a state; the writer builds it for the old and
 * the new state and sends the entries that differ. The atoms of `_NET_WM_STATE` are only listed,
 * and setting them is left to the caller.
 */
import { toScreenSize } from '../screenPixels';
import type { WindowState } from '../windowSystem';
import type { AtomName, X11 } from './connectX11';

/** Properties are how a window tells the window manager what it wants to be. */
type Property = [name: AtomName, type: AtomName, values: number[] | undefined];

const FIXED_POSITION = 1 | 2;
const MIN_SIZE = 16;
const MAX_SIZE = 32;
const GRAVITY = 512;
/**
 * The position then counts for the window's content, not for the frame that a window manager puts
 * around it.
 */
const STATIC_GRAVITY = 10;
/**
 * For a side whose maximum is 0, which means no limit; the other side keeps its own.
 */
const LARGEST_SIZE = 0x7fff;
const INPUT_HINT = 1;
/** How the window wants to appear. */
const STATE_HINT = 2;
const ICONIC_STATE = 3;

export function writeProperties(
  { client, atom }: X11,
  id: number,
  state: WindowState,
  before: WindowState | undefined,
  scaleFactor: number,
): void {
  const written = before && propertiesOf(before, scaleFactor);
  // The lists have the same entries in the same order for every state, so the index is enough to
  // pair them. An entry that does not apply must stay in as undefined, not be left out.
  for (const [index, [name, type, values]] of propertiesOf(state, scaleFactor).entries()) {
    if (written && String(written[index]?.[2]) === String(values)) continue;
    if (values) client.ChangeProperty(0, id, atom(name), atom(type), 32, values);
    else client.DeleteProperty(id, atom(name));
  }
}

function propertiesOf(state: WindowState, scaleFactor: number): Property[] {
  const { bounds, minSize, maxSize, resizable, focusable, minimized, opacity } = state;
  // A window of fixed size has its bounds as both limits, so each new size writes these hints
  // again.
  const min = toScreenSize(resizable ? minSize : bounds, scaleFactor);
  const max = toScreenSize(resizable ? maxSize : bounds, scaleFactor);
  // A window that can be moved and minimised but not resized gets 4 + 8 + 32 = 44.
  const functions =
    (resizable ? 2 : 0) |
    (state.movable ? 4 : 0) |
    (state.minimizable ? 8 : 0) |
    (resizable && state.maximizable ? 16 : 0) |
    32; // Close.
  return [
    [
      'WM_NORMAL_HINTS',
      'WM_SIZE_HINTS',
      [
        FIXED_POSITION | MIN_SIZE | MAX_SIZE | GRAVITY,
        ...[0, 0, 0, 0],
        ...[min.width, min.height],
        ...[max.width || LARGEST_SIZE, max.height || LARGEST_SIZE],
        ...[0, 0, 0, 0, 0, 0, 0, 0],
        STATIC_GRAVITY,
      ],
    ],
    // Without this wish a window never gets the focus, also not by a click.
    [
      'WM_HINTS',
      'WM_HINTS',
      [
        INPUT_HINT | (minimized ? STATE_HINT : 0),
        focusable ? 1 : 0,
        minimized ? ICONIC_STATE : 0,
        ...[0, 0, 0, 0, 0, 0],
      ],
    ],
    ['_MOTIF_WM_HINTS', '_MOTIF_WM_HINTS', [3, functions, state.frame ? 1 : 0, 0, 0]],
    [
      '_NET_WM_WINDOW_OPACITY',
      'CARDINAL',
      opacity < 1 ? [Math.round(opacity * 0xffffffff)] : undefined,
    ],
  ];
}

/** The parts of `_NET_WM_STATE`: a list while the window is hidden, requests while it is seen. */
export function statesOf(state: WindowState): AtomName[] {
  const states: [AtomName, boolean][] = [
    ['_NET_WM_STATE_ABOVE', state.level !== 'normal'],
    ['_NET_WM_STATE_SKIP_TASKBAR', state.skipTaskbar],
    ['_NET_WM_STATE_SKIP_PAGER', state.skipTaskbar],
    ['_NET_WM_STATE_MAXIMIZED_HORZ', state.maximized],
    ['_NET_WM_STATE_MAXIMIZED_VERT', state.maximized],
  ];
  return states.filter(([, isSet]) => isSet).map(([name]) => name);
}
