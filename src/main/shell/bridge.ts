import type {
  ChannelAnswer,
  ChannelArgs,
  EventChannel,
  OneWayChannel,
  RequestChannel,
  SyncChannel,
} from '../../bridge/channels';
import { desktop } from '../../desktop/current';
import type { DesktopPage } from '../../desktop/desktop';
import { logger } from './logger';

/** What a page sends is unknown until its handler has looked at it. */
type Unchecked<Args extends unknown[]> = { [Position in keyof Args]: unknown };

type Handler<C extends RequestChannel | OneWayChannel | SyncChannel, Result> = (
  sender: DesktopPage,
  ...args: Unchecked<Required<ChannelArgs<C>>>
) => Result;

type AnyHandler = (sender: DesktopPage, ...args: unknown[]) => unknown;

/** A handler that fails, fails the page's request. */
export function handleRequest<C extends RequestChannel>(
  channel: C,
  handler: Handler<C, ChannelAnswer<C> | Promise<ChannelAnswer<C>>>,
): void {
  desktop.messages.onRequest(channel, handler as unknown as AnyHandler);
}

/** Nobody waits for a one-way message, so a failure ends here, in the log. */
export function handleOneWay<C extends OneWayChannel>(
  channel: C,
  handler: Handler<C, void | Promise<void>>,
): void {
  const run = handler as unknown as AnyHandler;
  desktop.messages.onOneWay(channel, async (sender, ...args) => {
    try {
      await run(sender, ...args);
    } catch (error) {
      logger.error(`[bridge] ${channel} failed:`, error);
    }
  });
}

/** A page that asks synchronously stands still: it gets `fallback` when the handler fails. */
export function handleSync<C extends SyncChannel>(
  channel: C,
  fallback: ChannelAnswer<C>,
  handler: Handler<C, ChannelAnswer<C>>,
): void {
  const run = handler as unknown as AnyHandler;
  desktop.messages.onSync(channel, (sender, ...args) => {
    try {
      return run(sender, ...args);
    } catch (error) {
      logger.error(`[bridge] ${channel} failed:`, error);
      return fallback;
    }
  });
}

/** Nothing happens when the page is gone. */
export function sendToPage<C extends EventChannel>(
  page: DesktopPage,
  channel: C,
  ...args: ChannelArgs<C>
): void {
  if (!page.isDestroyed()) page.send(channel, ...args);
}
