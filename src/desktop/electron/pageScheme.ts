import { protocol, session } from 'electron';
import { readPageFile } from '../pageFiles';

const SCHEME = 'morvane';

/** Where the built pages are, for themselves as for us. */
export const PAGES_ADDRESS = `${SCHEME}://pages/`;

/** Pages, their workers and their compiled modules need one common origin. Only before ready. */
export function registerPageScheme(): void {
  protocol.registerSchemesAsPrivileged([
    {
      scheme: SCHEME,
      privileges: { standard: true, secure: true, supportFetchAPI: true, codeCache: true },
    },
  ]);
}

export function servePages(folder: string): void {
  protocol.handle(SCHEME, async ({ url }) => {
    const path = url.startsWith(PAGES_ADDRESS) ? url.slice(PAGES_ADDRESS.length) : '';
    const file = await readPageFile(folder, path.replace(/[?#].*$/, ''));
    if (!file) return new Response(null, { status: 404 });
    return new Response(file.content as BodyInit, { headers: { 'Content-Type': file.type } });
  });
}

/** Camera, notifications, downloads: pages have no use for any of it. */
export function refuseBrowserPowers(): void {
  const { defaultSession } = session;
  defaultSession.setPermissionRequestHandler((_page, _permission, answer) => answer(false));
  defaultSession.setPermissionCheckHandler(() => false);
  defaultSession.setDevicePermissionHandler(() => false);
  defaultSession.on('will-download', event => event.preventDefault());
}
