import { once } from 'node:events';
import { WebSocket } from 'ws';
import type { WebSocketRequestMethod } from '../../src/common/protocol/deviceServiceTexts';
import {
  isWebSocketMessage,
  makeNotification,
  makeRequest,
  makeResponse,
  type WebSocketMessage,
  type WebSocketNotification,
  type WebSocketRequest,
} from '../../src/common/protocol/envelope';
import { WebSocketRpcError } from '../../src/common/protocol/errors';
import {
  parseWebSocketRequestResult,
  type WebSocketRequestParams,
  type WebSocketRequestResult,
} from '../../src/common/protocol/requests';

const WAIT_TIMEOUT_MS = 30_000;

type Traffic = (direction: 'sent' | 'received', message: WebSocketMessage) => void;

interface Waiter {
  isWanted: (message: WebSocketMessage) => boolean;
  take: (message: WebSocketMessage) => void;
  fail: (reason: string) => void;
}

/** One open connection to Morvane Console, as the device service has one for each controller. */
export class DeviceConnection {
  readonly closed: Promise<unknown>;
  /** What has arrived and nobody has waited for yet. */
  private readonly inbox: WebSocketMessage[] = [];
  private readonly waiters = new Set<Waiter>();

  private constructor(
    readonly socket: WebSocket,
    private readonly onTraffic?: Traffic,
  ) {
    this.closed = new Promise(resolve => socket.once('close', resolve));
    void this.closed.then(() => {
      for (const { fail } of this.waiters) fail('the connection was closed');
    });
    // A failure closes the socket; who waits for something hears of it there.
    socket.on('error', () => {});
    socket.on('message', data => this.receive(JSON.parse(data.toString())));
  }

  static async open(port: number, onTraffic?: Traffic): Promise<DeviceConnection> {
    const socket = new WebSocket(`ws://127.0.0.1:${port}`, { perMessageDeflate: false });
    const connection = new DeviceConnection(socket, onTraffic);
    await once(socket, 'open');
    return connection;
  }

  /** Rejects with a `WebSocketRpcError` when the request is refused. */
  async request<M extends WebSocketRequestMethod>(
    method: M,
    params: WebSocketRequestParams<M>,
  ): Promise<WebSocketRequestResult<M>> {
    const request = makeRequest(method, params);
    this.send(request);
    const answer = await this.waitFor(
      message =>
        message.id === request.id && (message.type === 'response' || message.type === 'error'),
    );
    if (answer.type === 'error') throw new WebSocketRpcError(answer.error);
    return parseWebSocketRequestResult(method, (answer as { result?: unknown }).result);
  }

  notify(method: string, params: unknown): void {
    this.send(makeNotification(method, params));
  }

  /** Answers a request that a page has sent. */
  answer(request: WebSocketRequest, result: unknown): void {
    this.send(makeResponse(request.id, parseWebSocketRequestResult(request.method, result)));
  }

  send(message: WebSocketMessage): void {
    this.sendText(JSON.stringify(message));
    this.onTraffic?.('sent', message);
  }

  /** For frames that a device service should not send. */
  sendText(text: string): void {
    this.socket.send(text);
  }

  /** The oldest message not waited for yet that is wanted, or the next one to come. */
  waitFor(
    isWanted: (message: WebSocketMessage) => boolean,
    timeoutMs = WAIT_TIMEOUT_MS,
    what = 'The message',
  ): Promise<WebSocketMessage> {
    const position = this.inbox.findIndex(isWanted);
    const [message] = position < 0 ? [] : this.inbox.splice(position, 1);
    if (message) return Promise.resolve(message);

    return new Promise((resolve, reject) => {
      const end = () => {
        clearTimeout(timer);
        this.waiters.delete(waiter);
      };
      const waiter: Waiter = {
        isWanted,
        take: wanted => {
          end();
          resolve(wanted);
        },
        fail: reason => {
          end();
          const seen = this.inbox.map(({ type, id }) => `${type} ${id}`).join(', ') || 'nothing';
          reject(new Error(`${what} did not come: ${reason}. Not waited for: ${seen}`));
        },
      };
      const timer = setTimeout(() => waiter.fail(`${timeoutMs} ms are over`), timeoutMs);
      this.waiters.add(waiter);
    });
  }

  /** A request or notification that carries this type, "color-pick/color-selected" for example. */
  async waitForType(
    type: string,
    timeoutMs?: number,
  ): Promise<WebSocketRequest | WebSocketNotification> {
    const message = await this.waitFor(
      message => 'params' in message && (message.params as { type?: unknown })?.type === type,
      timeoutMs,
      type,
    );
    return message as WebSocketRequest | WebSocketNotification;
  }

  async close(): Promise<void> {
    this.socket.close();
    await this.closed;
  }

  private receive(message: unknown): void {
    if (!isWebSocketMessage(message)) throw new Error(`Not a message: ${JSON.stringify(message)}`);
    this.onTraffic?.('received', message);
    const waiter = [...this.waiters].find(({ isWanted }) => isWanted(message));
    if (waiter) waiter.take(message);
    else this.inbox.push(message);
  }
}
