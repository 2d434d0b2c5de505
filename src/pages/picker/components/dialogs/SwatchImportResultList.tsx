/*
 * Lists the imported files in rows of fixed height and tells in advance how much room they need.
 * The same constants feed the calculation and the styles, so the window grows by exactly what the
 * list occupies. A row's `reason` decides its state and its mark: without one the file succeeded,
 * otherwise it is a warning or a failure with an explaining tooltip.
 */
import { clamp } from '../../../../common/color/clamp';
import type { ColorPickTheme } from '../../../../common/picker/theme';
import { cn } from '../../../kit/cn';
import { t } from '../../../kit/translations';
import {
  MvCppResultFailure,
  MvCppResultSuccessful,
  MvCppResultWarning,
} from '../../state/looks/icons';
import { PickerTooltip } from '../tooltip/PickerTooltip';
import {
  fillSwatchImportRenamedName,
  getSwatchImportRowMessageKey,
  isSwatchImportRowWarning,
  type SwatchImportRow,
} from './swatchImportResult';

/**
 * These are CSS pixels, except for the number of rows. Spacing that is set by a class instead
 * would be missing from the calculated height.
 */
const SWATCH_IMPORT_RESULT_LIST_PADDING = 2;
const SWATCH_IMPORT_RESULT_ROW_HEIGHT = 26;
const SWATCH_IMPORT_RESULT_ROW_GAP = 2;
const SWATCH_IMPORT_RESULT_MAX_VISIBLE_ROWS = 6;
const SWATCH_IMPORT_RESULT_LIST_TOP_GAP = 8;

/** Further rows scroll. */
function getSwatchImportResultListHeight(rowCount: number): number {
  // At least one row is reserved even for an empty list, which also keeps the number of gaps from
  // going negative. Three rows take 4 + 78 + 4 = 86, and ten are capped at six: 4 + 156 + 10 =
  // 170.
  const shown = clamp(rowCount, 1, SWATCH_IMPORT_RESULT_MAX_VISIBLE_ROWS);
  return (
    2 * SWATCH_IMPORT_RESULT_LIST_PADDING +
    shown * SWATCH_IMPORT_RESULT_ROW_HEIGHT +
    (shown - 1) * SWATCH_IMPORT_RESULT_ROW_GAP
  );
}

export function getSwatchImportResultExpansionHeight(rowCount: number): number {
  // The top gap is a margin outside the list's own height, so it is added here: 86 becomes 94 for
  // three rows.
  return SWATCH_IMPORT_RESULT_LIST_TOP_GAP + getSwatchImportResultListHeight(rowCount);
}

/** Each file with its mark; what went wrong is told by the mark's tooltip. */
export function SwatchImportResultList({
  rows,
  theme,
}: {
  rows: readonly SwatchImportRow[];
  theme: ColorPickTheme;
}) {
  const isLight = theme === 'light';
  // `shrink-0` keeps the rows at their full height; without it the flex column would squeeze them
  // instead of scrolling.
  return (
    <ul
      className={cn(
        'mv-native-pointer flex flex-col overflow-y-auto rounded-md',
        isLight ? 'bg-black/5' : 'bg-white/5',
      )}
      style={{
        marginTop: SWATCH_IMPORT_RESULT_LIST_TOP_GAP,
        height: getSwatchImportResultListHeight(rows.length),
        padding: SWATCH_IMPORT_RESULT_LIST_PADDING,
        gap: SWATCH_IMPORT_RESULT_ROW_GAP,
      }}
    >
      {rows.map((row, index) => (
        <li
          // biome-ignore lint/suspicious/noArrayIndexKey: two folders may hold files of one name.
          key={`${row.fileName}-${index}`}
          data-color-picker-swatch-import-result-row={getRowState(row)}
          className={cn(
            'flex shrink-0 items-center gap-2 rounded px-2 text-xs',
            isLight ? 'hover:bg-black/10' : 'hover:bg-white/10',
          )}
          style={{ height: SWATCH_IMPORT_RESULT_ROW_HEIGHT }}
        >
          <span className="min-w-0 grow truncate">{row.fileName}</span>
          <RowMark row={row} theme={theme} />
        </li>
      ))}
    </ul>
  );
}

/**
 * Ends up in a data attribute of the row. A missing reason is dealt with first, as the warning
 * check needs one.
 */
function getRowState({ reason }: SwatchImportRow): 'success' | 'warning' | 'failure' {
  if (!reason) return 'success';
  return isSwatchImportRowWarning(reason) ? 'warning' : 'failure';
}

function RowMark({ row, theme }: { row: SwatchImportRow; theme: ColorPickTheme }) {
  // The title is optional, but the placeholder's filler is called for every reason, hence the
  // default.
  const { reason, renamedTitle = '' } = row;
  // Leaves before a message is looked up, so a successful row has no tooltip.
  if (!reason) return <MvCppResultSuccessful size={12} />;
  const message = t(getSwatchImportRowMessageKey(reason));
  // The same check as in `getRowState`, so the mark and the row's attribute agree.
  const Mark = isSwatchImportRowWarning(reason) ? MvCppResultWarning : MvCppResultFailure;
  return (
    <PickerTooltip theme={theme} label={fillSwatchImportRenamedName(message, renamedTitle)}>
      <span className="flex size-3 shrink-0 items-center justify-center">
        <Mark size={12} />
      </span>
    </PickerTooltip>
  );
}
