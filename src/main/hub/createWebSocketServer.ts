import { type ServerOptions, WebSocketServer } from 'ws';

/** A server that listens; rejects when it cannot. */
export function createWebSocketServer(
  host: string,
  port: number,
  options?: ServerOptions,
): Promise<WebSocketServer> {
  return new Promise((resolve, reject) => {
    const wss = new WebSocketServer({ ...options, host, port, perMessageDeflate: false });
    const onListening = () => {
      wss.off('error', onError);
      resolve(wss);
    };
    const onError = (error: Error) => {
      wss.off('listening', onListening);
      reject(error);
    };
    wss.once('listening', onListening);
    wss.once('error', onError);
  });
}

/** Lets the system choose a port when the preferred one is taken; port -1 when the address has none. */
export async function createWebSocketServerWithDynamicPort(
  host: string,
  preferredPort: number,
  options?: ServerOptions,
): Promise<{ wss: WebSocketServer; port: number }> {
  const wss = await createWebSocketServer(host, preferredPort, options).catch(error => {
    if (error?.code !== 'EADDRINUSE') throw error;
    return createWebSocketServer(host, 0, options);
  });
  const address = wss.address();
  return { wss, port: address && typeof address === 'object' ? address.port : -1 };
}
