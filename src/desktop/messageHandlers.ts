import type { DesktopPage, PageMessages } from './desktop';

type Handler = (sender: DesktopPage, ...args: unknown[]) => unknown;
type Kind = 'request' | 'oneWay' | 'sync';

/** What a page gets for a request or a synchronous call. */
export type Outcome = { answer?: unknown; error?: string };

interface MessageHandlers extends PageMessages {
  /** Fails without a handler. */
  run(kind: Kind, sender: DesktopPage, channel: string, args: unknown[]): unknown;
}

/** The main process's handlers of page messages, one a channel. */
export function createMessageHandlers(): MessageHandlers {
  const handlers = new Map<string, Handler>();
  const register = (kind: Kind) => (channel: string, handler: Handler) => {
    const key = `${kind} ${channel}`;
    if (handlers.has(key)) throw new Error(`${channel} has a handler already`);
    handlers.set(key, handler);
  };
  return {
    onRequest: register('request'),
    onOneWay: register('oneWay'),
    onSync: register('sync'),
    onLog(listener) {
      register('oneWay')('desktop:log', (sender, level, text) => {
        listener(sender, String(level), String(text));
      });
    },
    run(kind, sender, channel, args) {
      const handler = handlers.get(`${kind} ${channel}`);
      if (!handler) throw new Error(`Nothing handles ${channel}`);
      return handler(sender, ...args);
    },
  };
}

export async function settle(action: () => unknown): Promise<Outcome> {
  try {
    return { answer: await action() };
  } catch (error) {
    return describeError(error);
  }
}

export function settleNow(action: () => unknown): Outcome {
  try {
    return { answer: action() };
  } catch (error) {
    return describeError(error);
  }
}

function describeError(error: unknown): Outcome {
  return { error: error instanceof Error ? error.message : String(error) };
}
