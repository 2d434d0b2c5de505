import { computed } from '@preact/signals-react';
import { dequal } from 'dequal';
import { z } from 'zod';
import type { Lch } from '../../../../common/color/spaces';
import type { FileSyncValue } from '../../../../common/fileSyncValue';
import { colorInfoSchema } from '../../../../common/protocol/colorInfoSchema';
import { createSharedSignal } from '../../../kit/createSharedSignal';
import { colorInfoToOklch } from '../../color/colorInfoConversions';
import {
  COLOR_HISTORY_LIMIT,
  getColorHistoryColorKey,
  moveColorToHistoryHead,
  removeColorFromHistory,
} from './colorHistory';

/** The last colours used in the host application, newest first, kept in a file for all pickers. */
export interface ColorHistoryFile {
  version: 2;
  colors: Lch[];
}

const COLOR_HISTORY_SIGNAL_KEY = 'file.color-history';

const fileSignal = createSharedSignal<FileSyncValue>(COLOR_HISTORY_SIGNAL_KEY, {
  saveFilePath: 'color-picker',
  saveFileName: 'color-history',
  content: { version: 2, colors: [] } satisfies ColorHistoryFile,
});

export const colorHistoryIsLoading = computed(() => fileSignal.value.isLoaded !== true);
const colorHistoryContent = computed(() => sanitizeColorHistoryContent(fileSignal.value.content));
export const colorHistoryColors = computed(() => colorHistoryContent.value.colors);

/** Files of version 1 hold colours in every space; both versions may hold either form. */
const storedHistory = z.object({ version: z.literal([1, 2]), colors: z.array(z.unknown()) });
const storedColor = z.union([
  z.object({ l: z.number(), c: z.number(), h: z.number() }),
  colorInfoSchema.transform(colorInfoToOklch),
]);

/** What can be read of a stored history. */
export function sanitizeColorHistoryContent(content: unknown): ColorHistoryFile {
  const stored = storedHistory.safeParse(content).data?.colors ?? [];
  const colors = new Map<string, Lch>();
  for (const entry of stored) {
    const color = storedColor.safeParse(entry).data;
    if (!color) continue;
    const key = getColorHistoryColorKey(color);
    if (!colors.has(key)) colors.set(key, color);
    if (colors.size === COLOR_HISTORY_LIMIT) break;
  }
  return { version: 2, colors: [...colors.values()] };
}

/** Stores a loaded file anew if it was older or damaged. */
export function normalizeColorHistoryFile(): void {
  if (colorHistoryIsLoading.peek()) return;
  const content = colorHistoryContent.peek();
  if (!dequal(content, fileSignal.peek().content)) write(content.colors);
}

/** Puts a used colour at the head; tells whether that changed the history. */
export function commitColorHistoryColor(color: Lch): boolean {
  return change(colors => moveColorToHistoryHead(colors, color));
}

export function removeColorHistoryColor(key: string): boolean {
  return change(colors => removeColorFromHistory(colors, key));
}

/** Before the file is read there is nothing to change, or its colours would be lost. */
function change(edit: (colors: readonly Lch[]) => Lch[]): boolean {
  if (colorHistoryIsLoading.peek()) return false;
  const colors = colorHistoryColors.peek();
  const edited = edit(colors);
  if (dequal(edited, colors)) return false;
  write(edited);
  return true;
}

function write(colors: Lch[]): void {
  fileSignal.value = { ...fileSignal.peek(), content: { version: 2, colors } };
}
