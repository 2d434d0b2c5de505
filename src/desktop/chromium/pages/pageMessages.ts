import { WebSocket } from 'ws';
import type { DesktopPage, PageMessages } from '../../desktop';
import { createMessageHandlers, settle, settleNow } from '../../messageHandlers';
import type { MessageFromPage, MessageToPage, SyncCall } from './installPageTransport';
import { decodeMessage, type EncodedMessage, encodeMessage } from './messageCodec';
import type { DocumentKey } from './pageServer';

export interface PageMessageHub extends PageMessages {
  connect(document: DocumentKey, socket: WebSocket): void;
  call(document: DocumentKey, call: Uint8Array): EncodedMessage;
  /**
   * The page's present document is about to go: what is sent from now on waits for the next. Answers
   * the name by which that one has to connect.
   */
  expectDocument(pageId: number): string;
  send(pageId: number, channel: string, args: unknown[]): void;
  forget(pageId: number): void;
}

interface PageLink {
  newestDocument: string;
  /** Of the newest document, once it has connected. */
  socket: WebSocket | undefined;
  queue: MessageToPage[];
  /** The number of the last message that was handled, by document. */
  handled: Map<string, number>;
}

/** What the hub needs of a page beside its number. */
interface ConnectedPage extends DesktopPage {
  greetDocument(): void;
  hasDocument(): Promise<boolean>;
}

interface PageMessageOptions {
  findPage(pageId: number): ConnectedPage | undefined;
  log(level: 'warn' | 'error', text: string, error?: unknown): void;
  /** A page lives, but has no way here any more. */
  cutOff(): void;
}

export function createPageMessageHub({
  findPage,
  log,
  cutOff,
}: PageMessageOptions): PageMessageHub {
  const { run, ...handlers } = createMessageHandlers();
  const links = new Map<number, PageLink>();

  function linkOf(pageId: number): PageLink {
    const known = links.get(pageId);
    if (known) return known;
    const link = { newestDocument: '', socket: undefined, queue: [], handled: new Map() };
    links.set(pageId, link);
    return link;
  }

  function post({ socket, queue }: PageLink, message: MessageToPage): void {
    if (socket?.readyState === WebSocket.OPEN) socket.send(encodeMessage(message));
    else queue.push(message);
  }

  /** False for a message that was handled already, and for one of a page that is gone. */
  function isNew({ pageId, documentId }: DocumentKey, number: number): boolean {
    const { handled } = linkOf(pageId);
    if (number <= (handled.get(documentId) ?? 0)) return false;
    handled.set(documentId, number);
    return true;
  }

  function receive(
    document: DocumentKey,
    [number, channel, args, isRequest]: MessageFromPage,
    answer: (message: MessageToPage) => void,
  ): void {
    const sender = findPage(document.pageId);
    if (!sender || !isNew(document, number)) return;
    if (isRequest) {
      void settle(() => run('request', sender, channel, args)).then(outcome => {
        answer({ answerTo: number, outcome });
      });
      return;
    }
    try {
      run('oneWay', sender, channel, args);
    } catch (error) {
      log('error', `[desktop] a message of page ${sender.id} failed:`, error);
    }
  }

  return {
    ...handlers,
    connect(document, socket) {
      const page = findPage(document.pageId);
      if (!page) return socket.terminate();
      const link = linkOf(document.pageId);
      if (document.documentId === link.newestDocument) {
        link.socket = socket;
        for (const message of link.queue.splice(0)) post(link, message);
        page.greetDocument();
      }
      /** What belongs to this document is of no use to the next. */
      const postHere = (message: MessageToPage) => {
        if (socket.readyState === WebSocket.OPEN) socket.send(encodeMessage(message));
      };

      let isConfirming = false;
      socket.on('message', (data, isBinary) => {
        const decoded = decodeMessage(data as Buffer);
        const messages = (isBinary ? [decoded] : decoded) as MessageFromPage[];
        for (const message of messages) receive(document, message, postHere);
        if (isConfirming) return;
        isConfirming = true;
        setImmediate(() => {
          isConfirming = false;
          postHere({ confirmed: link.handled.get(document.documentId) ?? 0 });
        });
      });
      socket.on('close', async () => {
        const isNewest = () => document.documentId === link.newestDocument;
        // The document has connected anew.
        if (isNewest() && link.socket !== socket) return;
        link.handled.delete(document.documentId);
        if (!isNewest()) return;
        link.socket = undefined;
        // Only the death of Chromium's network process leaves a document that runs on.
        if ((await page.hasDocument()) && isNewest()) cutOff();
      });
      socket.on('error', error => log('warn', '[desktop] a page lost its connection:', error));
    },
    call(document, encoded) {
      const [channel, args, unconfirmed] = decodeMessage(encoded) as SyncCall;
      const { pageId } = document;
      for (const message of unconfirmed) {
        receive(document, decodeMessage(message) as MessageFromPage, answer => {
          post(linkOf(pageId), answer);
        });
      }
      const sender = findPage(pageId);
      return encodeMessage(
        sender ? settleNow(() => run('sync', sender, channel, args)) : { error: 'Page is gone' },
      );
    },
    expectDocument(pageId) {
      const newestDocument = crypto.randomUUID();
      // A killed page's connection may still look open.
      Object.assign(linkOf(pageId), { newestDocument, socket: undefined });
      return newestDocument;
    },
    send: (pageId, event, args) => post(linkOf(pageId), { event, args }),
    forget: pageId => void links.delete(pageId),
  };
}
