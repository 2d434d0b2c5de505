import { onTestFinished, vi } from 'vitest';
import { testTransport } from '../../../bridge/testTransport';
import type { PortalShowOptions } from '../../../common/portalRecords';
import { portalWindowMap, portalWindowRootId } from './portalWindowTable';

/**
 * For the running test: portal windows are frames in the page, and the main process shows and ends them.
 * The frames have documents of their own, as the real windows do.
 */
export function playPortalWindows() {
  const frames = new Map<string, HTMLIFrameElement>();
  const shown = new Map<string, PortalShowOptions>();

  vi.spyOn(window, 'open').mockImplementation((_address, frameName = '') => {
    const key = frameName.replace('portal-window-', '');
    const frame = document.body.appendChild(document.createElement('iframe'));
    frames.set(key, frame);
    const page = frame.contentDocument as Document;
    const root = page.body.appendChild(page.createElement('div'));
    root.id = portalWindowRootId;
    for (const style of document.querySelectorAll('style')) {
      page.head.append(style.cloneNode(true));
    }
    return {
      document: page,
      get closed() {
        return !frame.isConnected;
      },
      close: () => frame.remove(),
    } as Window;
  });

  onTestFinished(() => {
    for (const portalWindow of portalWindowMap.values()) portalWindow.close();
    portalWindowMap.clear();
  });

  const end = (key: string, result: unknown, requestId = shown.get(key)?.requestId ?? 0) => {
    shown.delete(key);
    testTransport.emit('PortalWindowResult', key, result, requestId);
  };
  testTransport.answer('PortalWindowShow', (key, options) => {
    shown.set(key, options);
    return true;
  });
  testTransport.answer('PortalWindowHide', (key, { requestId }) => end(key, false, requestId));
  testTransport.answer('PortalWindowSendAction', end);
  testTransport.answer('PortalWindowSetSize', () => true);
  testTransport.answer('PortalWindowSetPosition', () => true);
  testTransport.answer('PortalWindowSetAlwaysOnTop', () => true);
  testTransport.answer('PortalWindowSetParentWindow', () => true);

  return {
    /** What the main process shows now, by key. */
    shown,
    /** What stands in the window of that key. */
    contentOf: (key: string) =>
      frames.get(key)?.contentDocument?.getElementById(portalWindowRootId) as HTMLElement,
    /** The main process ends the portal by itself. */
    end,
  };
}
