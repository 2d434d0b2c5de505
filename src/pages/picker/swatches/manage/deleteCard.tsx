import { t } from '../../../kit/translations';
import { openColorPickerDialog } from '../../components/dialogs/useColorPickerDialog';
import {
  findLastSwatchCardReports,
  removeSwatchCardIdFromDangerousReports,
} from '../../state/cards/dangerousPanelReports';
import type { CardLibrary } from '../createCardLibrary';
import { DialogList, getListedLines, type LibraryLook } from '../libraryDialogs';

/** What the message takes beside the names of the presets. */
const MESSAGE_LINES = 4;

/**
 * Asks, and then deletes the card. Presets that show no other card are named first; when the current
 * one is among them, `restoreDefaultTabs` gives it tabs that don't need the card.
 */
export async function deleteCard(
  library: CardLibrary,
  cardId: number,
  look: LibraryLook,
  restoreDefaultTabs: () => Promise<void>,
): Promise<void> {
  library.openMenu.value = null;
  library.endRename();
  const reports = findLastSwatchCardReports(cardId);
  const { confirmed } = await openColorPickerDialog({
    ...look,
    title: t('ColorPick.id4418'),
    ...(reports.length === 0
      ? { content: t('ColorPick.id5041') }
      : {
          content: <PresetsWithoutCard names={reports.map(({ presetName }) => presetName)} />,
          contentLines: MESSAGE_LINES + getListedLines(reports.length),
        }),
    buttons: [
      { label: t('ColorPick.id814'), kind: 'secondary' },
      { label: t('ColorPick.id4961'), kind: 'primary' },
    ],
  });
  if (!confirmed || !library.removeCard(cardId)) return;
  removeSwatchCardIdFromDangerousReports(cardId);
  if (reports.some(({ isCurrentPreset }) => isCurrentPreset)) await restoreDefaultTabs();
}

function PresetsWithoutCard({ names }: { names: readonly string[] }) {
  return (
    <>
      {t('ColorPick.id5041')}
      <div className="mt-2">{t('ColorPick.id5043')}</div>
      <DialogList names={names} />
    </>
  );
}
