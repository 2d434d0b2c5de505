import { isDeepStrictEqual } from 'node:util';

type Entries = ReadonlyMap<string, unknown>;

/** What tells the records of a list apart. */
const ID_FIELDS = ['sceneId', 'tableId', 'id', 'type', 'shortcut', 'name'];

/**
 * What was changed from `before` to `after`, done to a document that somebody else has changed meanwhile.
 * Where both have changed the same thing, `after` counts.
 */
export function mergeChanges(before: unknown, after: unknown, present: unknown): unknown {
  if (isDeepStrictEqual(before, after)) return present;
  // Also the order of its entries: by that, a preset is known for one that was shipped.
  if (isDeepStrictEqual(before, present)) return after;
  const documents = [before, after, present];
  if (documents.every(isRecord)) {
    const [old, ours, theirs] = documents.map(record => new Map(Object.entries(record)));
    return Object.fromEntries(mergeEntries(old as Entries, ours as Entries, theirs as Entries));
  }
  if (documents.every(Array.isArray)) {
    const [old, ours, theirs] = documents.map(list => mapById(list));
    if (old && ours && theirs) {
      const merged = mergeEntries(old, ours, theirs);
      const choice = findSelected(ours);
      const selected = choice === findSelected(old) ? findSelected(theirs) : choice;
      const isThere = selected !== undefined && merged.has(selected);
      return isThere ? selectOnly(selected, merged) : [...merged.values()];
    }
  }
  return after;
}

// In the list of applications, each tells whether it is the selected one.

function findSelected(entries: Entries): string | undefined {
  return [...entries].find(([, item]) => isRecord(item) && item.selected === true)?.[0];
}

function selectOnly(id: string, entries: Entries): unknown[] {
  return [...entries].map(([key, item]) =>
    isRecord(item) && 'selected' in item ? { ...item, selected: key === id } : item,
  );
}

/** In our order; what others have added comes last. */
function mergeEntries(before: Entries, after: Entries, present: Entries): Map<string, unknown> {
  const merged = new Map<string, unknown>();
  for (const [key, value] of after) {
    if (!isDeepStrictEqual(before.get(key), value)) {
      // Half of one key's settings makes no sense with half of another's.
      const isWhole = /^\d+$/.test(key);
      merged.set(key, isWhole ? value : mergeChanges(before.get(key), value, present.get(key)));
    } else if (present.has(key)) {
      merged.set(key, present.get(key));
    }
  }
  for (const [key, value] of present) {
    if (!before.has(key) && !after.has(key)) merged.set(key, value);
  }
  return merged;
}

/** Nothing for a list in which something stands twice. */
function mapById(list: readonly unknown[]): Entries | undefined {
  const entries = new Map(list.map(item => [idOf(item), item]));
  return entries.size === list.length ? entries : undefined;
}

function idOf(item: unknown): string {
  const field = isRecord(item) && ID_FIELDS.find(name => name in item);
  return JSON.stringify(field ? [field, item[field]] : item);
}

function isRecord(value: unknown): value is Record<string, unknown> {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}
