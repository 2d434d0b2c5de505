import { computed, type ReadonlySignal, type Signal, signal } from '@preact/signals-react';
import { dequal } from 'dequal';
import { apply, create } from 'mutative';
import { logHistorySize } from './historySize';
import type { HistoryAction, HistoryRecord, HistoryTimeline } from './historyTimeline';

interface HistoryOptions<Value extends object> {
  signal: Signal<Value>;
  /** Each id has a history of its own; changes without one are not recorded. */
  getId: () => string;
  /** While it answers false, nothing is changed, undone or redone. */
  canChange?: () => boolean;
  /** The most records of one id. */
  limit?: number;
  /** Writes after every change how large the history has become. */
  logEnabled?: boolean;
  logLabel?: string;
}

const EMPTY: HistoryTimeline = { position: 0, records: [] };

/**
 * Changes of a value that can be undone. A record holds only what has changed, and is applied to the value
 * of the moment: what was changed elsewhere meanwhile stays.
 */
export function createSignalHistory<Value extends object>({
  signal: wrapped,
  getId,
  canChange = () => true,
  limit = 100,
  logEnabled = false,
  logLabel,
}: HistoryOptions<Value>) {
  const timelines: Signal<ReadonlyMap<string, HistoryTimeline>> = signal(new Map());
  const timeline: ReadonlySignal<HistoryTimeline> = computed(
    () => timelines.value.get(getId()) ?? EMPTY,
  );

  function store(id: string, next: HistoryTimeline | undefined): void {
    const all = new Map(timelines.peek());
    if (next) all.set(id, next);
    else all.delete(id);
    timelines.value = all;
  }
  function log(event: string, action?: HistoryAction): void {
    if (logEnabled)
      logHistorySize({ event, action, id: getId(), logLabel, timelines: timelines.peek() });
  }

  /** Applies the record beside the present position. */
  function step(event: 'undo' | 'redo'): HistoryRecord | undefined {
    const id = getId();
    const { position, records } = timelines.peek().get(id) ?? EMPTY;
    const record = records[event === 'undo' ? position - 1 : position];
    if (!id || !record || !canChange()) return undefined;
    const patches = event === 'undo' ? record.inversePatches : record.patches;
    wrapped.value = apply(wrapped.peek(), patches) as Value;
    store(id, { position: position + (event === 'undo' ? -1 : 1), records });
    log(event, record.action);
    return record;
  }

  return {
    timeline,
    canUndo: computed(() => timeline.value.position > 0),
    canRedo: computed(() => timeline.value.position < timeline.value.records.length),

    /** The recipe changes a working copy in place. */
    update(recipe: (draft: Value) => void, action?: HistoryAction): void {
      if (!canChange()) return;
      const before = wrapped.peek();
      const [next, patches, inversePatches] = create(before, draft => recipe(draft as Value), {
        enablePatches: true,
      });
      if (dequal(next, before)) {
        log('no change', action);
        return;
      }
      wrapped.value = next;
      const id = getId();
      if (!id) {
        log('no id', action);
        return;
      }
      const { position, records } = timelines.peek().get(id) ?? EMPTY;
      const kept = [
        ...records.slice(0, position),
        { patches, inversePatches, ...(action && { action }) },
      ].slice(-limit);
      store(id, { position: kept.length, records: kept });
      log('update', action);
    },
    undo: () => step('undo'),
    redo: () => step('redo'),

    clear(): void {
      const id = getId();
      if (!timelines.peek().has(id)) return;
      store(id, undefined);
      log('clear');
    },
    clearAll(): void {
      if (timelines.peek().size === 0) return;
      timelines.value = new Map();
      log('clear all');
    },
  };
}
