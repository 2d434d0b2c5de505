/*
 * Draws the title row of a swatch card, as a button normally and as plain text while the card is
 * edited. Both forms spread the same `row` attributes and hold the same `text`, so the title keeps
 * its size and place when the mode changes. The click only raises a shared signal, and a second
 * signal, read while drawing, decides which icon the button ends with.
 */
import { t } from '../../../kit/translations';
import { swatchManageOpenRequest, swatchManagePreparing } from '../../state/cards/libraryView';
import { MvCppSwatchLine, MvRotateFastLine } from '../../state/looks/icons';
import type { ColorPickerSizeLevel } from '../../state/looks/sizeLevel';
import {
  SWATCH_CARD_ICON_SIZES,
  SWATCH_CARD_SIZE_VISUALS,
} from '../../state/looks/swatchCardSizes';

/** Lines text and icon up with the colours below. */
const PADDING_X = 6;

/** The title row; while working, it opens the swatch library. */
export function SwatchCardTitle({
  title,
  size,
  editing,
}: {
  title: string;
  size: ColorPickerSizeLevel;
  editing: boolean;
}) {
  const { workspaceTitleWidth, workspaceTitleHeight, fontSize } = SWATCH_CARD_SIZE_VISUALS[size];
  // The button overrides `className` after spreading this, so it has to repeat these classes to
  // keep the layout.
  const row = {
    'data-color-picker-swatch-card-manage-trigger': '',
    className: 'mx-auto flex items-center gap-1 text-left outline-none',
    style: {
      width: workspaceTitleWidth,
      height: workspaceTitleHeight,
      paddingInline: PADDING_X,
      fontSize,
    },
  };
  const text = (
    <span data-color-picker-swatch-card-title="" className="min-w-0 grow truncate">
      {title}
    </span>
  );
  // Leaves before the button is built: while editing, the title has no click action and no icon.
  if (editing) return <div {...row}>{text}</div>;

  const iconSize = SWATCH_CARD_ICON_SIZES[size];
  return (
    <button
      type="button"
      {...row}
      className={`${row.className} mv-native-pointer`}
      data-color-picker-swatch-card-open-manage=""
      aria-label={t('ColorPick.swatchCardOpenManage')}
      onClick={() => {
        swatchManageOpenRequest.value = true;
      }}
    >
      {text}
      {swatchManagePreparing.value ? (
        <MvRotateFastLine
          size={iconSize}
          className="animate-spin"
          data-color-picker-swatch-card-manage-loading-icon=""
        />
      ) : (
        <MvCppSwatchLine
          size={iconSize}
          // By the margin that its drawing has.
          className="-mr-[3px]"
          data-color-picker-swatch-card-manage-open-icon=""
        />
      )}
    </button>
  );
}
