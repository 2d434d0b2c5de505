import { z } from 'zod';
import { createSharedSignal } from '../../../kit/createSharedSignal';
import { readSharedValue } from '../../../kit/readSharedValue';

/** The places of the folded cards in the library, ascending, by the controller's preset. */
type CollapsedCards = Readonly<Record<string, readonly number[]>>;

/** In memory only, for as long as the program runs. */
const SWATCH_CARD_COLLAPSED_SIGNAL_KEY = 'store.swatch-card-collapsed';
const CURRENT_PRESET_FILE_SIGNAL_KEY = 'file.preset';
const FALLBACK_PRESET_KEY = 'unknown';

export const swatchCardCollapsedSnapshot = createSharedSignal<CollapsedCards>(
  SWATCH_CARD_COLLAPSED_SIGNAL_KEY,
  {},
);

const place = z.int().min(0);
const presetSchema = z.object({ content: z.object({ tableId: place }) });

/** What is folded now, and the key under which changes belong. */
export async function readSwatchCardCollapsedState(): Promise<{
  presetKey: string;
  indexes: ReadonlySet<number>;
}> {
  const [presetKey, stored] = await Promise.all([
    readPresetKey(),
    readSharedValue(SWATCH_CARD_COLLAPSED_SIGNAL_KEY),
  ]);
  const snapshot = sanitizeSnapshot(stored) ?? swatchCardCollapsedSnapshot.peek();
  return { presetKey, indexes: new Set(snapshot[presetKey]) };
}

async function readPresetKey(): Promise<string> {
  const { data } = presetSchema.safeParse(await readSharedValue(CURRENT_PRESET_FILE_SIGNAL_KEY));
  return data ? String(data.content.tableId) : FALLBACK_PRESET_KEY;
}

/** Without all that is no place of a card. */
function sanitizeSnapshot(value: unknown): CollapsedCards | undefined {
  if (typeof value !== 'object' || value === null || Array.isArray(value)) return undefined;
  const lists = Object.entries(value).filter(([, indexes]) => Array.isArray(indexes));
  return Object.fromEntries(
    lists.map(([key, indexes]: [string, unknown[]]) => [
      key,
      indexes.filter((index): index is number => place.safeParse(index).success),
    ]),
  );
}

export function setSwatchCardCollapsedIndexes(presetKey: string, indexes: Iterable<number>): void {
  const sorted = [...indexes].sort((a, b) => a - b);
  const { [presetKey]: stored = [], ...others } = swatchCardCollapsedSnapshot.peek();
  // Equal lists are not sent: another window may have changed the map meanwhile.
  if (String(sorted) === String(stored)) return;
  swatchCardCollapsedSnapshot.value = sorted.length ? { ...others, [presetKey]: sorted } : others;
}
