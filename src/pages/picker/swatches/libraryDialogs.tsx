import type { ColorPickTheme } from '../../../common/picker/theme';
import { type FileChoiceReply, NO_FILE_DIALOG } from '../../../common/picker/windowRecords';
import { t } from '../../kit/translations';
import { DIALOG_CONTENT_LINE_HEIGHT } from '../components/dialogs/dialogSize';
import { openColorPickerDialog } from '../components/dialogs/useColorPickerDialog';
import type { ColorPickerSizeLevel } from '../state/looks/sizeLevel';

/** How the picker looks, and so its dialogs. */
export interface LibraryLook {
  size: ColorPickerSizeLevel;
  theme: ColorPickTheme;
}

/** Tells something that needs no answer. */
export function showLibraryNotice(look: LibraryLook, content: string): void {
  void openColorPickerDialog({
    ...look,
    title: t('ColorPick.id4418'),
    content,
    buttons: [{ label: t('DialogWindow.affirm'), kind: 'primary' }],
  });
}

/** Tells the user when there was no dialog to choose in. */
export function hasUserChosen(look: LibraryLook, { canceled, error }: FileChoiceReply): boolean {
  if (error === NO_FILE_DIALOG) showLibraryNotice(look, t('ColorPick.fileDialogMissing'));
  return !canceled;
}

const MAX_LISTED_LINES = 6;

/** How many lines a list of that many names takes in a dialog; longer ones scroll. */
export function getListedLines(count: number): number {
  return Math.min(count, MAX_LISTED_LINES);
}

export function DialogList({ names }: { names: readonly string[] }) {
  return (
    <ul
      className="mv-native-pointer list-inside list-disc overflow-y-auto"
      style={{ maxHeight: MAX_LISTED_LINES * DIALOG_CONTENT_LINE_HEIGHT }}
    >
      {names.map((name, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: two things may have one name.
        <li key={index} className="truncate">
          {name}
        </li>
      ))}
    </ul>
  );
}
