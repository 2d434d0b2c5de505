import { desktop } from '../../desktop/current';
import { handleOneWay } from './bridge';
import { logger } from './logger';

/** The controls act on the window that has the focus, whichever page asks. */
export function setupWindowControls(): void {
  handleOneWay('WindowMinimize', () => desktop.windows.focused()?.minimize());
  handleOneWay('WindowMaximize', () => {
    const window = desktop.windows.focused();
    if (window?.isMaximized()) window.restore();
    else window?.maximize();
  });
  handleOneWay('WindowClose', () => desktop.windows.focused()?.close());
  handleOneWay('WindowOpenDevTools', (_page, windowId) => {
    if (desktop.app.isPackaged) return;
    const window = desktop.windows.byId(Number(windowId));
    if (window) window.page.openDevTools();
    else logger.warn(`[window] no developer tools: there is no window ${windowId}`);
  });
}
