import type { PageTransport } from '../../../common/pageTransport';

/** What a page asks for with `window.open`; the answer, if it may, is what to open in its place. */
export type OpenWindowCall = [frameName: string, address: string, features: string];
export type GrantedWindow = { address: string; features: string };

/** The main process is asked before a page opens a window, and knows the window before it exists. */
export function guardWindowOpen(transport: PageTransport): void {
  const openNatively = window.open.bind(window);
  const openWindows = new Map<string, Window>();

  window.open = (address = '', frameName = '', features = '') => {
    const target = address === '' ? 'about:blank' : new URL(address, location.href).href;
    const known = openWindows.get(frameName);
    if (known && !known.closed) {
      if (address !== '') known.location.href = target;
      return known;
    }
    const call: OpenWindowCall = [frameName, target, features];
    const granted = transport.sendSync('desktop:open', call) as GrantedWindow | undefined;
    if (!granted) return null;
    // Without its name: that could belong to another page's window, which would be taken instead.
    const opened = openNatively(granted.address, '', granted.features);
    if (opened && frameName !== '' && frameName !== '_blank') openWindows.set(frameName, opened);
    return opened;
  };
}
