/*
 * Takes palette files from the choice in the window to cards in the library. The reply is checked
 * first, then planSwatchImport turns the files into new cards and one row per file, and the rows
 * decide what the user is told. Whatever throws on the way ends in the same log entry and notice.
 */
import { logger } from '../../../kit/logger';
import { t } from '../../../kit/translations';
import {
  fillSwatchImportRenamedName,
  getSwatchImportRowMessageKey,
  isSwatchImportRowSuccessful,
  type SwatchImportRow,
  showSwatchImportResult,
} from '../../components/dialogs/swatchImportResult';
import { swatchCards } from '../../state/cards/swatchCardStore';
import { pickerWindow } from '../../sync/pickerWindow';
import type { CardLibrary } from '../createCardLibrary';
import { hasUserChosen, type LibraryLook, showLibraryNotice } from '../libraryDialogs';
import { planSwatchImport } from './planSwatchImport';

/** Lets the user choose palette files, and makes a card of each. */
export async function importPaletteFiles(library: CardLibrary, look: LibraryLook): Promise<void> {
  try {
    const reply = await pickerWindow().importSwatchCards();
    if (!hasUserChosen(look, reply)) return;
    // Planned against the cards as they are after the user has chosen, not as they were when the
    // dialog opened.
    const { added, rows } = planSwatchImport(reply.files, swatchCards.peek());
    library.addCards(added);
    // These files never reach the plan, so their rows are added here. They count for the outcome
    // too: one imported and one unreadable file make two rows, and so the result dialog.
    for (const fileName of reply.unreadable ?? []) rows.push({ fileName, reason: 'unreadable' });
    for (const { fileName, reason } of rows) {
      if (isSwatchImportRowSuccessful(reason)) continue;
      logger.warn(`[色卡导入] 文件未导入（${reason}）: ${fileName}`);
    }
    tellOutcome(rows, look);
  } catch (error) {
    logger.error('[色卡导入] import failed', error);
    showLibraryNotice(look, t('ColorPick.swatchImportUnreadable'));
  }
}

/** A single file that has simply become a card needs no word. */
function tellOutcome(rows: readonly SwatchImportRow[], look: LibraryLook): void {
  if (rows.length > 1) {
    showSwatchImportResult(rows);
    return;
  }
  const [row] = rows;
  // Covers an empty list of rows as well as a plain new card. A single renamed file has a reason
  // and is still reported.
  if (!row?.reason) return;
  const message =
    row.reason === 'unsupported'
      ? t('ColorPick.id4982')
      : t(getSwatchImportRowMessageKey(row.reason));
  showLibraryNotice(look, fillSwatchImportRenamedName(message, row.renamedTitle ?? ''));
}
