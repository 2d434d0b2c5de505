/*
 * Joins a square icon button with a menu that has one entry per file format. Whether the menu is
 * open is the caller's to keep: the button asks for the opposite of `open`, and the menu reports
 * through the same `onOpenChange`. Choosing an entry passes its format to `onExport`, and the
 * export itself runs elsewhere.
 */
import {
  SWATCH_FILE_FORMATS,
  type SwatchFileFormat,
} from '../../../../common/picker/swatchFileFormat';
import { cn } from '../../../kit/cn';
import { MvExportLine } from '../../../kit/icons/sharedIcons';
import { t } from '../../../kit/translations';
import { PickerTooltip } from '../../components/tooltip/PickerTooltip';
import {
  SWATCH_CARD_ICON_SIZES,
  SWATCH_CARD_SIZE_VISUALS,
} from '../../state/looks/swatchCardSizes';
import { LibraryMenu } from '../LibraryMenu';
import { libraryButtonClass } from '../libraryButtonClass';
import type { LibraryLook } from '../libraryDialogs';

const MENU_WIDTH = 88;

/** The button that exports all cards, and the menu of the formats. */
export function SwatchCardBatchExportControl({
  look,
  disabled,
  busy,
  open,
  onOpenChange,
  onExport,
}: {
  look: LibraryLook;
  /**
   * Means that there is nothing to export, which changes the hint as well. `busy` blocks the
   * button in the same way but keeps the usual hint and lets the icon pulse.
   */
  disabled: boolean;
  busy: boolean;
  open: boolean;
  onOpenChange: (open: boolean) => void;
  onExport: (format: SwatchFileFormat) => void;
}) {
  const { size, theme } = look;
  // Used as both width and height, so the button is a square as high as the title row it is sized
  // for.
  const side = SWATCH_CARD_SIZE_VISUALS[size].manageTitleHeight;
  // Only the tooltip and the title of the box change with `disabled`; the button's `aria-label`
  // keeps naming the action.
  const hint = disabled ? t('ColorPick.swatchCardExportNone') : t('ColorPick.id4958');
  return (
    <LibraryMenu
      {...{ open, onOpenChange, look }}
      width={MENU_WIDTH}
      mark="data-color-picker-swatch-batch-export-menu"
      itemMark="data-color-picker-swatch-batch-export-format"
      items={SWATCH_FILE_FORMATS.map(format => ({
        key: format,
        label: `.${format}`,
        // The entry's own format is bound here, so the entry labelled `.aco` exports `aco`.
        action: () => onExport(format),
      }))}
    >
      <PickerTooltip label={hint} theme={theme}>
        {/* A disabled button has no pointer events, so the tooltip is that of the box. */}
        <span className="block" title={disabled ? hint : undefined}>
          <button
            type="button"
            data-color-picker-swatch-batch-export
            data-no-component-drag
            aria-label={t('ColorPick.id4958')}
            aria-haspopup="menu"
            aria-expanded={open}
            disabled={disabled || busy}
            className={cn(libraryButtonClass(theme), 'justify-center')}
            style={{ width: side, height: side }}
            onClick={() => onOpenChange(!open)}
          >
            <MvExportLine
              size={SWATCH_CARD_ICON_SIZES[size]}
              className={cn(busy && 'animate-pulse')}
            />
          </button>
        </span>
      </PickerTooltip>
    </LibraryMenu>
  );
}
