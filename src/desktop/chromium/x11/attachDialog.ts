import type { AttachedDialog } from '../dialogs';
import type { X11 } from './connectX11';

/**
 * Keeps the dialog of another program above one of our windows, which may be above all others. The
 * dialog tools take the number of a parent, but not all of them use it.
 */
export function attachDialog(x11: X11, processId: number, parentId: number): AttachedDialog {
  const { client, root, atom } = x11;
  let dialog: number | undefined;
  const detach = x11.onEvent(({ name, wid }) => {
    // The window manager has taken a new window over.
    if (name !== 'ReparentNotify') return;
    x11.res.QueryClientIds([{ client: wid, mask: 2 }], (_error, owners) => {
      if (owners?.[0]?.value[0] !== processId) return true;
      // Later ones ask the user something about the first, and belong to that.
      dialog ??= wid;
      if (wid === dialog) {
        client.ChangeProperty(0, wid, atom('WM_TRANSIENT_FOR'), atom('WINDOW'), 32, [parentId]);
      }
      return true;
    });
  });
  return {
    bringToFront() {
      if (dialog) client.SendClientMessage(root, dialog, atom('_NET_ACTIVE_WINDOW'), 32, [2, 0, 0]);
    },
    detach,
  };
}
