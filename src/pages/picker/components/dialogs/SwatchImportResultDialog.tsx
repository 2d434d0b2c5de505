/*
 * Reports a finished import in a dialog with one confirming button and an expandable list of
 * files. The pending result is read from its signal during rendering and handed to
 * `usePendingDialog`, together with a description built from its rows. Any answer clears the
 * result, as there is nothing to decide.
 */
import { type ColorPickTheme, DEFAULT_THEME } from '../../../../common/picker/theme';
import { t } from '../../../kit/translations';
import type { ColorPickerSizeLevel } from '../../state/looks/sizeLevel';
import { PickerTooltipProvider } from '../tooltip/PickerTooltipProvider';
import {
  getSwatchImportResultExpansionHeight,
  SwatchImportResultList,
} from './SwatchImportResultList';
import {
  clearSwatchImportResult,
  fillSwatchImportCounts,
  getSwatchImportSummaryKey,
  isSwatchImportRowSuccessful,
  pendingSwatchImportResult,
  type SwatchImportRow,
} from './swatchImportResult';
import { usePendingDialog } from './usePendingDialog';

/** Tells what has become of several palette files. Draws nothing in the page itself. */
export function SwatchImportResultDialog({
  theme = DEFAULT_THEME,
  size,
}: {
  theme?: ColorPickTheme;
  size: ColorPickerSizeLevel;
}): null {
  usePendingDialog({
    pending: pendingSwatchImportResult.value,
    theme,
    size,
    // The section's height and its list are both derived from `rows`; they must stay in step,
    // since the window grows by the stated height and not by what the list really takes.
    describe: ({ rows }) => ({
      title: t('ColorPick.id4418'),
      content: summarize(rows),
      buttons: [{ label: t('DialogWindow.affirm'), kind: 'primary' }],
      hugButtons: true,
      expandable: {
        expandLabel: t('ColorPick.id4976'),
        collapseLabel: t('ColorPick.hideDetails'),
        height: getSwatchImportResultExpansionHeight(rows.length),
        content: (
          <PickerTooltipProvider>
            <SwatchImportResultList rows={rows} theme={theme} />
          </PickerTooltipProvider>
        ),
      },
    }),
    onAnswer: clearSwatchImportResult,
  });
  return null;
}

/**
 * Each row counts as either a success or a failure, so 5 rows with 3 successful ones give 3 and 2.
 * Where a warning belongs is up to `isSwatchImportRowSuccessful`. The two counts first choose the
 * text and then fill it.
 */
function summarize(rows: readonly SwatchImportRow[]): string {
  const success = rows.filter(({ reason }) => isSwatchImportRowSuccessful(reason)).length;
  const failure = rows.length - success;
  const text = t(getSwatchImportSummaryKey(success, failure));
  return fillSwatchImportCounts(text, success, failure);
}
