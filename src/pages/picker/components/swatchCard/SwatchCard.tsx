/*
 * Draws a swatch card: its title, the grid of colours with the add tile, and the menu of one
 * colour. The colours belong to the owner, who hears of each wanted change through a callback.
 * During a drag only the list of grid items changes, with a gap where the chip would land, and the
 * drop then decides which callback is called. The menu's state comes from useColorMenu: a dot
 * opens it, and a drag can close it.
 */
import { memo } from 'react';
import { type ColorPickTheme, DEFAULT_THEME } from '../../../../common/picker/theme';
import { t } from '../../../kit/translations';
import {
  isChipOfSwatchCard,
  shouldCloseSwatchCardDotMenuOnDragStart,
} from '../../drag/colorChipDragData';
import type { ColorChipDropTarget } from '../../drag/colorChipDrop';
import type { ColorPickerLayoutMode } from '../../state/layout/homeSnapshot';
import type { ColorPickerSizeLevel } from '../../state/looks/sizeLevel';
import {
  getSwatchCardRowCount,
  SWATCH_CARD_COLUMNS,
  SWATCH_CARD_SIZE_VISUALS,
} from '../../state/looks/swatchCardSizes';
import { ColorChipPlaceholder } from '../chips/ColorDotVisual';
import { SwatchCardAddVisual } from './SwatchCardAddVisual';
import { SwatchCardDot } from './SwatchCardDot';
import { SwatchCardTitle } from './SwatchCardTitle';
import { SwatchColorMenu } from './SwatchColorMenu';
import { SwatchGridCell } from './SwatchGridCell';
import { SwatchGridCells } from './SwatchGridCells';
import { getSwatchGridItems } from './swatchGridItems';
import { useColorMenu } from './useColorMenu';
import { useSwatchChipDrops } from './useSwatchChipDrops';

/**
 * Makes the dot at this index flash. The nonce becomes the key of the flash, so a new one plays it
 * again for the same colour.
 */
export interface SwatchCardDotFlash {
  index: number;
  nonce: number;
}

export interface SwatchCardProps {
  size: ColorPickerSizeLevel;
  /** In "edit" the card only shows its colours. */
  layoutMode: ColorPickerLayoutMode;
  theme?: ColorPickTheme;
  title: string;
  /** Hex texts in the card's order, no two alike. */
  colors: readonly string[];
  /**
   * Goes by the same index as `colors`, with undefined for a colour without a name of its own.
   */
  colorNames: readonly (string | undefined)[];
  /** -1 for none. */
  selectedIndex: number;
  /** The card's place in the list, -1 for none. */
  boundCardIndex: number;
  flash?: SwatchCardDotFlash | null;
  onSelect: (index: number) => void;
  onAppendCurrentColor: (cardIndex: number) => void;
  /**
   * For a chip that comes from no swatch card.
   */
  onDropExternalColor: (hex: string, target: ColorChipDropTarget) => void;
  /** `toIndex` is counted with the colour still in its place. */
  onReorderColors: (fromIndex: number, toIndex: number) => void;
  /**
   * For a chip of another card. The first two indexes are its places there, the target is in this
   * card.
   */
  onTransferColor: (
    fromCardIndex: number,
    fromColorIndex: number,
    target: ColorChipDropTarget,
  ) => void;
  onRemoveColor: (index: number) => void;
  /** With the empty text the colour has no name of its own. */
  onRenameColor: (index: number, name: string) => void;
  onReplaceColor: (index: number) => void;
}

/** A swatch card on the workspace. */
export const SwatchCard = memo(function SwatchCard(card: SwatchCardProps) {
  const { size, layoutMode, theme = DEFAULT_THEME, title, colors, boundCardIndex } = card;
  const { titleGap, gridBottomGap, hotZone, dotSize, fontSize } = SWATCH_CARD_SIZE_VISUALS[size];
  const editing = layoutMode === 'edit';
  // The add tile needs a place as well, except while the layout is edited, when it is not shown.
  const rowCount = getSwatchCardRowCount(colors.length, !editing);

  const menu = useColorMenu(card);
  const { drag, setGridRef } = useSwatchChipDrops({
    disabled: editing,
    cardIndex: boundCardIndex,
    colorCount: colors.length,
    hotZone,
    onDragStart(chip) {
      if (shouldCloseSwatchCardDotMenuOnDragStart(chip, boundCardIndex)) menu.close();
    },
    onDrop(chip, target) {
      // A chip need not come from a card, and then has neither index.
      const { cardIndex = -1, colorIndex = -1 } = chip;
      // Asked first, since a chip of this card is of the kind "swatch-card" too and would
      // otherwise be handled as a transfer.
      if (isChipOfSwatchCard(chip, boundCardIndex)) card.onReorderColors(colorIndex, target.index);
      else if (chip.sourceKind === 'swatch-card')
        card.onTransferColor(cardIndex, colorIndex, target);
      else card.onDropExternalColor(chip.hex, target);
    },
  });
  const items = getSwatchGridItems(colors.length, boundCardIndex, drag, { hasAddTile: true });
  // The items include the gap. If it takes the last free place, the tile goes away for that time,
  // as it would otherwise stand below the grid.
  const isAddShown = !editing && items.length < rowCount * SWATCH_CARD_COLUMNS;
  // Shared by the colours and the add tile, so that both move in the same way during a drag.
  const cell = { hotZone, gliding: drag !== null };

  return (
    <div
      data-color-picker-swatch-card-container=""
      className={theme === 'light' ? 'text-black/85' : 'text-white/80'}
      style={{ paddingBottom: gridBottomGap }}
    >
      <SwatchCardTitle title={title} size={size} editing={editing} />
      <div
        ref={setGridRef}
        data-color-picker-swatch-card-grid=""
        className="relative mx-auto"
        style={{
          marginTop: titleGap,
          width: SWATCH_CARD_COLUMNS * hotZone,
          height: rowCount * hotZone,
        }}
        onPointerDownCapture={menu.notePress}
      >
        <SwatchGridCells items={items} {...cell}>
          {item =>
            item === 'gap' ? (
              <ColorChipPlaceholder size={dotSize} />
            ) : (
              <SwatchCardDot
                dotSize={dotSize}
                hotZone={hotZone}
                hex={colors[item]}
                name={card.colorNames[item]}
                selected={item === card.selectedIndex}
                interactive={!editing}
                theme={theme}
                cardIndex={boundCardIndex}
                colorIndex={item}
                flashNonce={card.flash?.index === item ? card.flash.nonce : undefined}
                suppressTooltip={item === menu.open?.index}
                onOpenMenu={menu.openAt}
                onSelect={menu.select}
              />
            )
          }
        </SwatchGridCells>
        {isAddShown && (
          <SwatchGridCell place={items.length} {...cell}>
            <button
              type="button"
              data-color-picker-swatch-card-add=""
              className="group mv-native-pointer flex size-full items-center justify-center outline-none"
              aria-label={t('ColorPick.swatchCardAddColor')}
              onClick={() => card.onAppendCurrentColor(boundCardIndex)}
            >
              <SwatchCardAddVisual
                active={drag?.target?.kind === 'append'}
                size={dotSize}
                theme={theme}
              />
            </button>
          </SwatchGridCell>
        )}
        {editing && colors.length === 0 && (
          <p
            data-color-picker-swatch-card-empty=""
            className="flex size-full items-center justify-center opacity-50"
            style={{ fontSize }}
          >
            {t('ColorPick.swatchCardEmpty')}
          </p>
        )}
      </div>
      {menu.open && (
        <SwatchColorMenu
          key={menu.open.hex}
          dot={menu.open.dot}
          hex={menu.open.hex}
          name={card.colorNames[menu.open.index]}
          size={size}
          theme={theme}
          onClose={menu.close}
          onRename={name => menu.withColor(index => card.onRenameColor(index, name))}
          onReplace={() => {
            // Closed first, as the owner may change the colours in the callback. withColor is
            // called after that, so it must still know the menu's colour once the menu is closed.
            menu.close();
            menu.withColor(card.onReplaceColor);
          }}
          onDelete={() => {
            menu.close();
            // In the same order as for replacing: the menu is gone before its colour is.
            menu.withColor(card.onRemoveColor);
          }}
        />
      )}
    </div>
  );
});
