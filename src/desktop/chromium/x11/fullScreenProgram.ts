import x11Package from 'x11';
import type { Rectangle, Size } from '../../../common/geometry';
import type { Unsubscribe } from '../../desktop';
import { createListeners } from '../../listeners';
import { answer, type X11 } from './connectX11';
import { readDialogOwners } from './dialogOwners';
import { isOnScreen } from './isOnScreen';

const WINDOW_CHANGES = new Set(['ConfigureNotify', 'MapNotify', 'UnmapNotify', 'DestroyNotify']);

/**
 * The program that fills the screen and has the focus. Window managers keep its window above all others,
 * also above those that want to stay on top: only what belongs to it may lie over it. To some, a window
 * without a frame that covers a display fills the screen, too: our own console may be one.
 */
export interface FullScreenProgram {
  window(): number | undefined;
  /**
   * Our windows with those that they belong to, lowest first. Window managers shuffle them when the program
   * comes to the front.
   */
  readonly owners: Map<number, number | undefined>;
  /** The user or we have put the window above the others. */
  lift(window: number): void;
  onChange(listener: () => void): Unsubscribe;
}

export function watchFullScreenProgram(
  x11: X11,
  isOurs: (window: number) => boolean,
  coversDisplay: (pixels: Rectangle) => boolean,
): FullScreenProgram {
  const { client, root, atom } = x11;
  const { PropertyChange, StructureNotify } = x11Package.eventMask;
  const { on, emit } = createListeners<{ change: () => void }>();
  /** The main window of whoever has the focus. */
  let focused: number | undefined;
  /** The last of these that counts: pickers do not. */
  let main: number | undefined;
  let updates = 0;
  let fullScreen: number | undefined;
  const owners: FullScreenProgram['owners'] = new Map();

  async function readPlace(window: number): Promise<Rectangle> {
    const [{ width, height }, { destX: x, destY: y }] = await Promise.all([
      answer<Size>(done => client.GetGeometry(window, done)),
      answer<{ destX: number; destY: number }>(done => {
        client.TranslateCoordinates(window, root, 0, 0, done);
      }),
    ]);
    return { x, y, width, height };
  }

  async function update(): Promise<void> {
    updates += 1;
    const own = updates;
    const [active = 0] = await x11.getNumbers(root, '_NET_ACTIVE_WINDOW');
    const named = (await readDialogOwners(x11, active)).at(-1) ?? 0;
    // Window managers may go on naming a closed window, whose number the X server has given to us since.
    const found = x11.isOwn(named) ? 0 : named;
    // The owners of a dialog can take longer to find than whoever has the focus by now.
    if (own !== updates) return;
    if (found !== focused) {
      focused = found;
      // Before its place is read: many programs grow at their start, and could do so in between.
      const eventMask = PropertyChange | StructureNotify;
      if (!isOurs(found)) client.ChangeWindowAttributes(found, { eventMask });
    }
    // Nothing when it has closed meanwhile.
    const place = await readPlace(found).catch(() => undefined);
    const isAsLarge = place !== undefined && coversDisplay(place);
    // Pickers get the focus for a text, and leave the programs as they are.
    if (isOurs(found) && !isAsLarge && found !== main) return;
    main = found;
    const [isSeen, states] = await Promise.all([
      isOnScreen(x11, found),
      x11.getNumbers(found, '_NET_WM_STATE'),
    ]);
    if (found !== main) return;
    const before = fullScreen;
    const fills = isAsLarge || states.includes(atom('_NET_WM_STATE_FULLSCREEN'));
    // A minimised or closed program may still count as the active one.
    const isThere = isSeen && !states.includes(atom('_NET_WM_STATE_HIDDEN'));
    fullScreen = fills && isThere ? found : undefined;
    if (!fullScreen && !before) return;
    emit('change');
    // Whenever it comes to the front, also before they counted as its dialogs, these have to follow.
    for (const [id, owner] of owners) if (owner) raise(id);
  }

  const raise = (id: number) => client.ConfigureWindow(id, { stackMode: 0 });

  function lift(id: number): void {
    if ([...owners.keys()].at(-1) === id) return;
    const owner = owners.get(id);
    owners.delete(id);
    owners.set(id, owner);
    // Word of a press may come after that of the program.
    if (owner && fullScreen) raise(id);
  }

  x11.onEvent(({ name, wid, atom: property }) => {
    const isChange =
      name === 'PropertyNotify'
        ? (wid === root && property === atom('_NET_ACTIVE_WINDOW')) ||
          (wid === focused && property === atom('_NET_WM_STATE'))
        : wid === focused && WINDOW_CHANGES.has(name);
    if (isChange) void update();
  });
  void update();

  return {
    window: () => fullScreen,
    owners,
    lift,
    onChange: listener => on('change', listener),
  };
}
