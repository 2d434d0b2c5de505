import { randomBytes } from 'node:crypto';
import { createServer, type IncomingMessage, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { type WebSocket, WebSocketServer } from 'ws';
import type { PageAddress } from '../../desktop';
import { EMPTY_PAGE, formatPageAddress, parsePageAddress, readPageFile } from '../../pageFiles';

/** The document that sends a message: its page, and which of the page's documents it is. */
export interface DocumentKey {
  pageId: number;
  documentId: string;
}

/** With this header Chromium tells for which page it asks, once it is told to. */
export const PAGE_HEADER = 'Desktop-Page';
/** Before that, the address of the first document tells. */
const PAGE_PARAMETER = 'desktop-page';

interface PageServerOptions {
  /** Where the built pages lie. */
  folder: string;
  /** A page gets a new document; the answer runs in it before its own scripts. */
  beginDocument(pageId: number): string;
  connected(document: DocumentKey, socket: WebSocket): void;
  /** A synchronous call and its answer. */
  called(document: DocumentKey, call: Uint8Array): string | Uint8Array;
}

export interface PageServer {
  /** May be seen by others, on Chromium's command line for example; there is only an empty page. */
  readonly publicAddress: string;
  /** Of all pages. Whoever knows it can speak for a page, so it must not show up anywhere. */
  readonly baseAddress: string;
  addressOf(page: PageAddress): string;
  /** Leads to the same document, in a window that another page opens. */
  addressFor(pageId: number, address: string): string;
  /** Nothing for an address that is not one of our pages. */
  parseAddress(address: string): PageAddress | undefined;
  close(): void;
}

/**
 * Pages, their workers and their compiled modules need one common origin. A server of our own gives
 * them one: on the loopback interface, behind a path that only our pages know.
 */
export async function startPageServer(options: PageServerOptions): Promise<PageServer> {
  const secretPath = `/${randomBytes(24).toString('base64url')}/`;
  const sockets = new WebSocketServer({ noServer: true, perMessageDeflate: false });
  const server = createServer((request, response) => {
    answer(request, response).catch(() => response.writeHead(500).end());
  });

  server.on('upgrade', (request, socket, head) => {
    const path = pathBehindSecret(request);
    if (path !== 'socket' || request.headers.origin !== origin) return socket.destroy();
    sockets.handleUpgrade(request, socket, head, webSocket => {
      options.connected(readDocumentKey(request), webSocket);
    });
  });

  await new Promise<void>((resolve, reject) => {
    server.once('error', reject);
    server.listen(0, '127.0.0.1', resolve);
  });
  const host = `127.0.0.1:${(server.address() as AddressInfo).port}`;
  const origin = `http://${host}`;
  const baseAddress = origin + secretPath;

  /** Nothing without the secret, or when another name leads here. */
  function pathBehindSecret({ url = '', headers }: IncomingMessage): string | undefined {
    if (headers.host !== host || !url.startsWith(secretPath)) return undefined;
    return url.slice(secretPath.length).replace(/[?#].*$/, '');
  }

  async function answer(request: IncomingMessage, response: ServerResponse): Promise<void> {
    const path = pathBehindSecret(request);
    if (path === 'call' && request.method === 'POST' && request.headers.origin === origin) {
      const chunks: Buffer[] = [];
      for await (const chunk of request) chunks.push(chunk);
      response.end(options.called(readDocumentKey(request), Buffer.concat(chunks)));
    } else if (request.url === '/') response.setHeader('Content-Type', 'text/html').end(EMPTY_PAGE);
    else if (path && request.method === 'GET') await sendFile(path, request, response);
    else response.writeHead(404).end();
  }

  async function sendFile(path: string, request: IncomingMessage, response: ServerResponse) {
    const file = await readPageFile(options.folder, path);
    if (!file) return response.writeHead(404).end();
    response.setHeader('Content-Type', file.type);
    if (!file.isPage) {
      // Built files carry a hash of their content in their names.
      return response.setHeader('Cache-Control', 'max-age=86400, immutable').end(file.content);
    }
    const { searchParams } = new URL(request.url ?? '', origin);
    const pageId = Number(
      request.headers[PAGE_HEADER.toLowerCase()] ?? searchParams.get(PAGE_PARAMETER),
    );
    const script = pageId ? `<script>${options.beginDocument(pageId)}</script>` : '';
    // A function, since the script may hold what `replace` takes for a pattern.
    const page = file.content.toString().replace(/<head[^>]*>/, head => head + script);
    return response.setHeader('Cache-Control', 'no-store').end(page);
  }

  return {
    publicAddress: `${origin}/`,
    baseAddress,
    addressOf: page => formatPageAddress(baseAddress, page),
    addressFor(pageId, address) {
      const ownAddress = new URL(address);
      ownAddress.searchParams.set(PAGE_PARAMETER, String(pageId));
      return ownAddress.href;
    },
    parseAddress: address => parsePageAddress(baseAddress, address),
    close() {
      for (const socket of sockets.clients) socket.terminate();
      server.close();
      server.closeAllConnections();
    },
  };
}

function readDocumentKey({ url = '' }: IncomingMessage): DocumentKey {
  const query = new URLSearchParams(url.slice(url.indexOf('?')));
  return { pageId: Number(query.get('page')), documentId: query.get('document') ?? '' };
}
