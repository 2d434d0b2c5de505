import type { Unsubscribe } from '../../desktop';
import type { X11 } from './connectX11';

/**
 * Keeps the dialog of another program above one of our windows, which may be above all others. The
 * dialog tools take the number of a parent, but not all of them use it.
 */
export function attachDialog(x11: X11, processId: number, parentId: number): Unsubscribe {
  return x11.onEvent(({ name, wid }) => {
    // The window manager has taken a new window over.
    if (name !== 'ReparentNotify') return;
    x11.res.QueryClientIds([{ client: wid, mask: 2 }], (_error, owners) => {
      if (owners?.[0]?.value[0] === processId) {
        const [property, type] = [x11.atom('WM_TRANSIENT_FOR'), x11.atom('WINDOW')];
        x11.client.ChangeProperty(0, wid, property, type, 32, [parentId]);
      }
      return true;
    });
  });
}
