import type { Readable, Writable } from 'node:stream';
import type { ProtocolMapping } from 'devtools-protocol/types/protocol-mapping';
import type { Unsubscribe } from '../../desktop';

type Commands = ProtocolMapping.Commands;
type Events = ProtocolMapping.Events;

/** The road to one page of Chromium, or to Chromium itself. */
export interface ProtocolSession {
  send<M extends keyof Commands>(
    method: M,
    params?: Commands[M]['paramsType'][0],
  ): Promise<Commands[M]['returnType']>;
  /** Without an answer: the page may be gone by then, and nobody minds. */
  tell<M extends keyof Commands>(method: M, params?: Commands[M]['paramsType'][0]): void;
  on<E extends keyof Events>(event: E, listener: (params: Events[E][0]) => void): Unsubscribe;
}

export interface ProtocolConnection extends ProtocolSession {
  /** Chromium has ended, or is about to; nothing more can be asked of it. */
  hasEnded(): boolean;
  session(sessionId: string): ProtocolSession;
}

interface Message {
  id?: number;
  sessionId?: string;
  method?: string;
  params?: unknown;
  result?: unknown;
  error?: { message: string };
}

type Listener = (params: never) => void;

/** Chromium's remote control over its pipe: JSON texts, each ended by a zero byte. */
export function connectProtocol(output: Writable, input: Readable): ProtocolConnection {
  const waiting = new Map<number, { sessionId?: string; settle: (message: Message) => void }>();
  /** By session and event; Chromium's own session has no name. */
  const listeners = new Map<string | undefined, Map<string, Set<Listener>>>();
  let lastId = 0;
  let chunks: Buffer[] = [];
  let ended = false;

  input.on('data', (data: Buffer) => {
    let start = 0;
    for (let end = data.indexOf(0); end >= 0; end = data.indexOf(0, start)) {
      const message = JSON.parse(Buffer.concat([...chunks, data.subarray(start, end)]).toString());
      chunks = [];
      // On its own, so that a listener that fails holds up no other message.
      queueMicrotask(() => receive(message));
      start = end + 1;
    }
    if (start < data.length) chunks.push(data.subarray(start));
  });
  input.on('close', end);
  input.on('error', end);
  output.on('error', end);

  function end(): void {
    ended = true;
    for (const { settle } of waiting.values()) settle({ error: { message: 'Chromium has ended' } });
    waiting.clear();
  }

  /** The page has closed: whoever listened to it or waits for it would be kept for ever. */
  function endSession(sessionId: string): void {
    listeners.delete(sessionId);
    for (const [id, command] of waiting) {
      if (command.sessionId !== sessionId) continue;
      waiting.delete(id);
      command.settle({ error: { message: 'The page has closed' } });
    }
  }

  function receive(message: Message): void {
    if (message.id !== undefined) {
      waiting.get(message.id)?.settle(message);
      waiting.delete(message.id);
      return;
    }
    const { sessionId, method = '', params } = message;
    for (const listener of [...(listeners.get(sessionId)?.get(method) ?? [])]) {
      listener(params as never);
    }
    if (method === 'Target.detachedFromTarget') {
      endSession((params as Events['Target.detachedFromTarget'][0]).sessionId);
    }
  }

  function session(sessionId?: string): ProtocolSession {
    const send = (method: string, params?: unknown) =>
      new Promise<never>((resolve, reject) => {
        const settle = ({ result, error }: Message) =>
          error ? reject(new Error(`${method}: ${error.message}`)) : resolve(result as never);
        if (ended) return settle({ error: { message: 'Chromium has ended' } });
        waiting.set(++lastId, { sessionId, settle });
        output.write(`${JSON.stringify({ id: lastId, method, params, sessionId })}\0`);
      });
    return {
      send,
      tell: (method, params) => void send(method, params).catch(() => {}),
      on(event, listener) {
        const ofSession = listeners.get(sessionId) ?? new Map<string, Set<Listener>>();
        const ofEvent = ofSession.get(event) ?? new Set();
        listeners.set(sessionId, ofSession.set(event, ofEvent.add(listener as Listener)));
        return () => ofEvent.delete(listener as Listener);
      },
    };
  }

  return { ...session(), session, hasEnded: () => ended };
}
