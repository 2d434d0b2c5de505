import x11Package from 'x11';
import type { X11 } from './connectX11';

/** One that has ended meanwhile never answers. */
const ANSWER_TIMEOUT_MS = 10_000;

/**
 * The returned function answers once the window manager has done all that it was asked before, however
 * busy the machine is: it takes requests in their order, and to this one it has to react.
 */
export function createWindowManagerWait(x11: X11): () => Promise<void> {
  const { client, root, atom } = x11;
  /** Never shown. The window manager notes on it how wide its frame would be. */
  const probe = client.AllocID();
  client.CreateWindow(probe, root, -10, -10, 1, 1, 0, 0, 0, 0, {
    eventMask: x11Package.eventMask.PropertyChange,
  });
  const waiting: (() => void)[] = [];
  x11.onEvent(event => {
    const isAnswer = event.name === 'PropertyNotify' && event.atom === atom('_NET_FRAME_EXTENTS');
    if (isAnswer && event.wid === probe) waiting.shift()?.();
  });

  return async () => {
    const request = atom('_NET_REQUEST_FRAME_EXTENTS');
    const supported = await x11.getNumbers(root, '_NET_SUPPORTED');
    if (!supported.includes(request)) return;
    await new Promise<void>(resolve => {
      const timeout = setTimeout(() => {
        for (const end of waiting.splice(0)) end();
      }, ANSWER_TIMEOUT_MS);
      waiting.push(() => {
        clearTimeout(timeout);
        resolve();
      });
      client.SendClientMessage(root, probe, request, 32, [0]);
    });
  };
}
