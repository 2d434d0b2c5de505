import { signal } from '@preact/signals-react';
import type { TranslationKey } from '../../../../common/translations';

/** What has become of one palette file. Without a reason it is a new swatch card. */
export interface SwatchImportRow {
  fileName: string;
  reason?: SwatchImportReason;
  /** Of a renamed card. */
  renamedTitle?: string;
}

type SwatchImportReason =
  /** A new card, but its title was taken. */
  | 'renamed'
  /** The same card is there already. */
  | 'duplicate'
  | 'unreadable'
  | 'unsupported'
  | 'corrupt'
  | 'no-palette'
  | 'too-many-colors';

/** What the result dialog tells; set it with `showSwatchImportResult`. */
export const pendingSwatchImportResult = signal<{ rows: readonly SwatchImportRow[] } | null>(null);

export function showSwatchImportResult(rows: readonly SwatchImportRow[]): void {
  pendingSwatchImportResult.value = { rows };
}

export function clearSwatchImportResult(): void {
  pendingSwatchImportResult.value = null;
}

export function isSwatchImportRowSuccessful(reason?: SwatchImportReason): boolean {
  return reason === undefined || reason === 'renamed';
}

export function isSwatchImportRowWarning(reason?: SwatchImportReason): boolean {
  return reason === 'duplicate' || reason === 'renamed';
}

export function getSwatchImportSummaryKey(success: number, failure: number): TranslationKey {
  if (failure === 0) return 'ColorPick.id4975';
  return success === 0 ? 'ColorPick.id4978' : 'ColorPick.id4979';
}

/** "{4}" stands for the successes, "{2}" for the failures, "{6}" for whichever there are. */
export function fillSwatchImportCounts(text: string, success: number, failure: number): string {
  const counts: Record<string, number> = {
    '{6}': failure || success,
    '{4}': success,
    '{2}': failure,
  };
  return text.replace(/\{\d+\}/g, placeholder => String(counts[placeholder] ?? placeholder));
}

export function getSwatchImportRowMessageKey(reason: SwatchImportReason): TranslationKey {
  switch (reason) {
    case 'no-palette':
      return 'ColorPick.id4981';
    case 'too-many-colors':
      return 'ColorPick.swatchImportTooManyColors';
    case 'duplicate':
      return 'ColorPick.swatchImportDuplicate';
    case 'renamed':
      return 'ColorPick.swatchImportRenamed';
    default:
      return 'ColorPick.swatchImportUnreadable';
  }
}

/** The title may hold anything, so what it holds is no pattern. */
export function fillSwatchImportRenamedName(text: string, title: string): string {
  return text.replace('{title}', () => title);
}
