import type { HistoryAction, HistoryTimeline } from './historyTimeline';

interface HistorySizeLog {
  event: string;
  action?: HistoryAction;
  id: string;
  logLabel?: string;
  timelines: ReadonlyMap<string, HistoryTimeline>;
}

/** One group on the page's console. */
export function logHistorySize({ event, action, id, logLabel, timelines }: HistorySizeLog): void {
  const stacks = Object.fromEntries(timelines);
  const title = logLabel ? `[signal-history:${logLabel}:${id}]` : '[signal-history]';
  console.groupCollapsed(`${title} ${event}`, formatSize(estimateByteSize(stacks)));
  if (action) console.log('action', action);
  console.log('stacks', stacks);
  console.groupEnd();
}

export function estimateByteSize(value: unknown): number {
  try {
    return new TextEncoder().encode(JSON.stringify(value) ?? '').length;
  } catch {
    return 0;
  }
}

/** "512B", "1.50KB", "1.00MB". */
export function formatSize(bytes: number): string {
  if (bytes < 1024) return `${bytes}B`;
  if (bytes < 1024 * 1024) return `${(bytes / 1024).toFixed(2)}KB`;
  return `${(bytes / 1024 / 1024).toFixed(2)}MB`;
}
