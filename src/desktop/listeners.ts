import type { Unsubscribe } from './desktop';

type AnyEvents<Events> = Record<keyof Events, (...args: never[]) => void>;

export interface Listeners<Events extends AnyEvents<Events>> {
  on<E extends keyof Events>(event: E, listener: Events[E]): Unsubscribe;
  emit<E extends keyof Events>(event: E, ...args: Parameters<Events[E]>): void;
}

/**
 * The listeners of one window, page or service. Listeners added during an event miss that event. One that
 * fails keeps it neither from the others nor from whoever told them.
 */
export function createListeners<Events extends AnyEvents<Events>>(): Listeners<Events> {
  const byEvent = new Map<keyof Events, Set<{ call: (...args: never[]) => void }>>();
  return {
    on(event, listener) {
      const entry = { call: listener };
      const entries = byEvent.get(event) ?? new Set();
      byEvent.set(event, entries.add(entry));
      return () => entries.delete(entry);
    },
    emit(event, ...args) {
      const entries = byEvent.get(event) ?? new Set();
      for (const entry of [...entries]) {
        if (!entries.has(entry)) continue;
        try {
          (entry.call as (...args: unknown[]) => void)(...args);
        } catch (error) {
          throwLater(error);
        }
      }
    },
  };
}

/** To where the process reports all that nobody has caught. */
function throwLater(error: unknown): void {
  setImmediate(() => {
    throw error;
  });
}
