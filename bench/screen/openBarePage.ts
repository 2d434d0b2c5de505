import { once } from 'node:events';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { type WebSocket, WebSocketServer } from 'ws';
import type { Rectangle } from '../../src/common/geometry';
import { startChromium } from '../../src/desktop/chromium/engine/startChromium';

export interface BarePage {
  socket: WebSocket;
  /** Of its Chromium. */
  processId: number;
  close(): Promise<void>;
}

/**
 * A page that does nothing but what `script` says, in a Chromium with the program's own switches: the most
 * that can be had here. The script finds its way back in `socket`.
 */
export async function openBarePage(
  folder: string,
  { x, y, width, height }: Rectangle,
  script: string,
): Promise<BarePage> {
  const server = createServer((_request, response) => {
    response.setHeader('Content-Type', 'text/html');
    response.end(`<!doctype html><body style="margin: 0"><script type="module">
      const socket = new WebSocket(location.href.replace('http', 'ws'));
      ${script}
    </script>`);
  });
  const sockets = new WebSocketServer({ server, perMessageDeflate: false });
  server.listen(0, '127.0.0.1');
  await once(server, 'listening');
  const { port } = server.address() as AddressInfo;
  const chromium = startChromium(
    folder,
    `http://127.0.0.1:${port}/`,
    { scaleFactor: 1 },
    new Map([
      ['window-position', `${x},${y}`],
      ['window-size', `${width},${height}`],
    ]),
  );
  const [socket] = (await once(sockets, 'connection')) as [WebSocket];
  return {
    socket,
    processId: chromium.processId,
    async close() {
      chromium.protocol.tell('Browser.close');
      await chromium.ended;
      server.close();
      server.closeAllConnections();
    },
  };
}
