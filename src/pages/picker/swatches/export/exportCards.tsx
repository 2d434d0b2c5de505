/*
 * Turns swatch cards into file data and has the picker window write them, either one card to a
 * file the user names or all cards to a folder. Both ways end in one of three outcomes: a quiet
 * return when the user chose nothing, a success notice in the library, or a message about the
 * failure. Errors are caught and logged here, so callers need not handle a rejected promise.
 * `isExporting` spans the whole export of all cards and keeps a second one from starting.
 */
import type { SwatchFileFormat } from '../../../../common/picker/swatchFileFormat';
import type { SwatchBatchExportReply } from '../../../../common/picker/windowRecords';
import { logger } from '../../../kit/logger';
import { t } from '../../../kit/translations';
import { openColorPickerDialog } from '../../components/dialogs/useColorPickerDialog';
import type { SwatchCardRecord } from '../../state/cards/swatchCard';
import { swatchCards } from '../../state/cards/swatchCardStore';
import { pickerWindow } from '../../sync/pickerWindow';
import type { CardLibrary } from '../createCardLibrary';
import {
  DialogList,
  getListedLines,
  hasUserChosen,
  type LibraryLook,
  showLibraryNotice,
} from '../libraryDialogs';
import { ACO_MAX_COLORS } from '../palette/aco';
import { serializeSwatchCardExport, serializeSwatchCardExports } from '../palette/exportSwatchCard';

/** The user chooses the format along with the file's name. */
export async function exportCard(
  library: CardLibrary,
  { title, colors, image }: SwatchCardRecord,
  look: LibraryLook,
): Promise<void> {
  library.openMenu.value = null;
  try {
    // The format is not known until the user has answered, so the card is serialized beforehand
    // and the reply tells which format was taken.
    const reply = await pickerWindow().exportSwatchCard({
      defaultName: `${title || t('ColorPick.swatchCardComponent')}.ase`,
      exports: serializeSwatchCardExports(colors, title, image),
    });
    if (!hasUserChosen(look, reply)) return;
    // Thrown so that a reported error takes the same path as a failed call: logged, then shown.
    if (reply.error) throw new Error(reply.error);
    warnOfMissingColors([{ title, colors }], reply.format);
    library.exportNotice.value = { message: t('ColorPick.swatchCardExportSuccess') };
  } catch (error) {
    logger.error(`[色卡导出] export failed: ${title}`, error);
    showLibraryNotice(look, t('ColorPick.swatchCardExportFailed'));
  }
}

/** All cards go into one folder, each in a file of its own. */
export async function exportAllCards(
  library: CardLibrary,
  format: SwatchFileFormat,
  look: LibraryLook,
): Promise<void> {
  const { isExporting, exportNotice } = library;
  // The flag is checked and set before the first `await`, so two quick calls cannot both get past
  // this line.
  if (isExporting.peek()) return;
  isExporting.value = true;
  try {
    const choice = await pickerWindow().chooseSwatchExportDirectory();
    const { directoryPath } = choice;
    if (!hasUserChosen(look, choice) || !directoryPath) return;
    // Read after the folder was chosen, so changes made to the list while that dialog was open are
    // included.
    const cards = swatchCards.peek();
    warnOfMissingColors(cards, format);
    const reply = await pickerWindow().exportSwatchCards({
      directoryPath,
      format,
      cards: cards.map(({ title, colors, image }) => ({
        title,
        data: serializeSwatchCardExport(colors, title, format, image),
      })),
    });
    if (reply.canceled) return;
    // A partial success counts as a failure here: a single entry in `failures` leads to the dialog
    // instead of the notice.
    if (reply.error || reply.failures.length > 0) {
      // Awaited, so `isExporting` stays true until the user has answered the dialog.
      await showFailures(reply, look);
      return;
    }
    exportNotice.value = {
      message: t('ColorPick.swatchBatchExportSuccess', { count: reply.succeeded.length }),
      directoryPath: reply.directoryPath,
    };
  } catch (error) {
    logger.error('[色卡导出] export of all cards failed', error);
    showLibraryNotice(look, t('ColorPick.swatchCardExportFailed'));
  } finally {
    // Runs after the early returns too; otherwise a cancelled choice would leave the export
    // blocked.
    isExporting.value = false;
  }
}

/** What the message may take, beside the names of the files. */
const MESSAGE_LINES = 2;

async function showFailures(reply: SwatchBatchExportReply, look: LibraryLook): Promise<void> {
  const { error, succeeded, failures, directoryPath } = reply;
  // A general error outweighs the counts. Without one, three written files and two failed ones
  // give `succeeded` 3 and `failed` 2.
  const message = error
    ? t('ColorPick.swatchCardExportFailed')
    : t('ColorPick.swatchBatchExportPartial', {
        succeeded: succeeded.length,
        failed: failures.length,
      });
  const { confirmed } = await openColorPickerDialog({
    ...look,
    title: t('ColorPick.id4418'),
    content: (
      <>
        {message}
        <DialogList names={failures.map(({ fileName }) => fileName)} />
      </>
    ),
    contentLines: MESSAGE_LINES + getListedLines(failures.length),
    buttons: [
      { label: t('ColorPick.close'), kind: 'secondary' },
      { label: t('ColorPick.openFolder'), kind: 'primary' },
    ],
  });
  // The primary button opens the folder, closing does nothing more. Without a path in the reply
  // there is nothing to open.
  if (confirmed && directoryPath) await openExportFolder(directoryPath);
}

/**
 * Failures end in the log and are not passed on, which lets a click handler call this without
 * awaiting it.
 */
export async function openExportFolder(directoryPath: string): Promise<void> {
  try {
    await pickerWindow().openSwatchExportFolder(directoryPath);
  } catch (error) {
    logger.error(`[色卡导出] the folder could not be opened: ${directoryPath}`, error);
  }
}

function warnOfMissingColors(
  cards: readonly Pick<SwatchCardRecord, 'title' | 'colors'>[],
  format: SwatchFileFormat | undefined,
): void {
  // An undefined format also leaves here. The warning goes to the log alone and does not stop the
  // export.
  if (format !== 'aco') return;
  for (const { title, colors } of cards) {
    if (colors.length <= ACO_MAX_COLORS) continue;
    logger.warn(
      `[色卡导出] ${title}: ${colors.length} colours, an ACO file holds ${ACO_MAX_COLORS}`,
    );
  }
}
