import type { Point, Rectangle } from '../../../common/geometry';
import type { PageTransport } from '../../../common/pageTransport';
import type { Outcome } from '../../messageHandlers';
import type { decodeMessage, EncodedMessage, encodeMessage } from './messageCodec';

export interface PageScriptSettings {
  /** Of all pages, with the secret path that lets them in. */
  baseAddress: string;
  pageId: number;
  documentId: string;
  platform: string;
  systemVersion: string;
  /** Of the window on the screen. */
  place: Point;
  /** What system bars leave of the display on which the window stands. */
  freeArea: Rectangle;
  /** The window shows what lies below where the page paints nothing. */
  isTransparent: boolean;
  /** And not only in memory, where pictures of the page keep its transparent parts. */
  isOnScreen: boolean;
  /** The user can change its size, and it has no frame for that. */
  hasEdges: boolean;
}

/**
 * Numbered from 1 in each document. A message that waits for an answer says so. They come as a list,
 * those with byte arrays one by one.
 */
export type MessageFromPage = [
  number: number,
  channel: string,
  args: unknown[],
  isRequest: boolean,
];

/** A synchronous call brings along what the main process may not have received yet. */
export type SyncCall = [channel: string, args: unknown[], unconfirmed: EncodedMessage[]];

export type MessageToPage =
  | { confirmed: number }
  | { answerTo: number; outcome: Outcome }
  | { event: string; args: unknown[] };

/**
 * One socket for each document carries all messages in order. A blocking request on the side would
 * overtake those still on their way through the socket, so it takes them along, and the main
 * process drops what then arrives a second time.
 */
export function installPageTransport(
  settings: PageScriptSettings,
  encode: typeof encodeMessage,
  decode: typeof decodeMessage,
): PageTransport {
  const query = `?page=${settings.pageId}&document=${settings.documentId}`;
  let socket: WebSocket | undefined;

  /** The newest messages, in order. A map's old tables would keep their texts for long. */
  let unconfirmed: EncodedMessage[] = [];
  const waiting = new Map<number, (outcome: Outcome) => void>();
  const listeners = new Map<string, Set<(...args: unknown[]) => void>>();
  let count = 0;

  /**
   * A frame costs as much as many messages do, so what the page says in one go leaves together. Only
   * beyond 32 KB, Chromium takes ten times as long.
   */
  const LARGEST_FRAME = 30_000;
  let unsent: EncodedMessage[] = [];
  const sendAll = () => {
    const messages = unsent;
    unsent = [];
    if (socket?.readyState !== WebSocket.OPEN) return;
    let texts: string[] = [];
    let length = 0;
    const sendTexts = () => {
      if (texts.length > 0) socket?.send(`[${texts}]`);
      texts = [];
      length = 0;
    };
    for (const message of messages) {
      if (length + message.length > LARGEST_FRAME || typeof message !== 'string') sendTexts();
      if (typeof message === 'string') {
        texts.push(message);
        length += message.length;
      } else {
        socket.send(message);
      }
    }
    sendTexts();
  };

  const post = (channel: string, args: unknown[], isRequest: boolean): number => {
    count += 1;
    const message: MessageFromPage = [count, channel, args, isRequest];
    const encoded = encode(message);
    unconfirmed.push(encoded);
    if (unsent.length === 0) queueMicrotask(sendAll);
    unsent.push(encoded);
    return count;
  };

  const unpack = ({ answer, error }: Outcome): unknown => {
    if (error !== undefined) throw new Error(error);
    return answer;
  };

  /** Chromium now and then forgets the socket of a window that has just been opened. */
  const PATIENCE_MS = 2000;
  let retry: ReturnType<typeof setTimeout>;
  const connect = () => {
    const opening = new WebSocket(`${settings.baseAddress.replace('http', 'ws')}socket${query}`);
    opening.binaryType = 'arraybuffer';
    retry = setTimeout(connect, PATIENCE_MS);
    opening.onopen = () => {
      clearTimeout(retry);
      // An attempt that was only slow. Not closed before: the page would seem to be cut off.
      socket?.close();
      socket = opening;
      unsent = [...unconfirmed];
      sendAll();
    };
    opening.onmessage = ({ data }) => {
      receive(decode(typeof data === 'string' ? data : new Uint8Array(data)) as MessageToPage);
    };
  };
  const receive = (message: MessageToPage) => {
    if ('confirmed' in message) {
      const others = count - message.confirmed;
      unconfirmed.splice(0, unconfirmed.length - others);
    } else if ('answerTo' in message) {
      waiting.get(message.answerTo)?.(message.outcome);
      waiting.delete(message.answerTo);
    } else {
      for (const listener of [...(listeners.get(message.event) ?? [])]) {
        // A listener that fails must not keep the message from the others.
        try {
          listener(...message.args);
        } catch (error) {
          reportError(error);
        }
      }
    }
  };

  connect();

  const transport: PageTransport = {
    platform: settings.platform,
    systemVersion: settings.systemVersion,
    windowsAreCut: settings.isOnScreen,
    request(channel, args) {
      return new Promise((resolve, reject) => {
        waiting.set(post(channel, args, true), outcome => {
          try {
            resolve(unpack(outcome));
          } catch (error) {
            reject(error);
          }
        });
      });
    },
    send: (channel, args) => void post(channel, args, false),
    sendSync(channel, args) {
      const call: SyncCall = [channel, args, unconfirmed];
      const request = new XMLHttpRequest();
      request.open('POST', `${settings.baseAddress}call${query}`, false);
      // A blocking request answers text only: one character stands for each byte.
      request.overrideMimeType('text/plain; charset=x-user-defined');
      request.send(encode(call));
      unconfirmed = [];
      unsent = [];
      const bytes = Uint8Array.from(request.responseText, character => character.charCodeAt(0));
      return unpack(decode(bytes) as Outcome);
    },
    on(channel, listener) {
      const own = (...args: unknown[]) => listener(...args);
      const ofChannel = listeners.get(channel) ?? new Set();
      listeners.set(channel, ofChannel.add(own));
      return () => void ofChannel.delete(own);
    },
    log(level, text) {
      // Stack traces name the secret path, and others may read the log.
      post('desktop:log', [level, text.replaceAll(settings.baseAddress, '')], false);
    },
  };
  addEventListener('load', () => transport.send('desktop:loaded', [settings.documentId]));
  globalThis.desktopTransport = transport;
  return transport;
}
