import { desktop } from '../../desktop/current';
import type { MenuEntry } from '../../desktop/desktop';

export function setupApplicationMenu(): void {
  const menu: MenuEntry[] = [
    { role: 'fileMenu' },
    { role: 'editMenu' },
    { label: 'View', submenu: getViewSubmenu() },
    { role: 'windowMenu' },
  ];
  // macOS shows the first entry under the application's name.
  desktop.app.setMenu(desktop.os === 'darwin' ? [{ role: 'appMenu' }, ...menu] : menu);
}

function getViewSubmenu(): MenuEntry[] {
  if (desktop.app.isPackaged) return [{ role: 'toggleDevTools' }];
  return [{ role: 'reload' }, { role: 'forceReload' }, { role: 'toggleDevTools' }];
}
