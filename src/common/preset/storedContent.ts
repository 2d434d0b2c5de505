import { z } from 'zod';

// Files of the user-data folder may hold anything. What doesn't fit counts as absent, and the rest stays.

/** Of a list, what fits. */
export const listOf = <Item>(item: z.ZodType<Item>) =>
  z
    .array(z.unknown())
    .transform(entries => entries.flatMap(entry => item.safeParse(entry).data ?? []));

/** Of a record with any keys, what fits. */
export const recordOf = <Entry>(entry: z.ZodType<Entry>) =>
  z.record(z.string(), z.unknown()).transform(entries =>
    Object.fromEntries(
      Object.entries(entries).flatMap(([key, value]) => {
        const { data } = entry.safeParse(value);
        return data === undefined ? [] : [[key, data]];
      }),
    ),
  );

export const ifFitting = <Value>(value: z.ZodType<Value>) => value.optional().catch(undefined);
