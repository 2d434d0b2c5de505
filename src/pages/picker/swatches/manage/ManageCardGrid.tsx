/*
 * Lays out a card's colours as a grid in the card library and takes colour chips that are dropped
 * into it. The drop hook reports the drag over the grid, and the items computed from it are either
 * a gap or an index into both the card's colours and their hex strings. A drop reaches the card
 * store through dropChip, which picks one of three changes by where the chip comes from. A long
 * press on a dot goes up to the card's own drag instead.
 */
import { type PointerEvent, useMemo } from 'react';
import { hexToOklch, oklchToHex } from '../../../../common/color/oklch';
import { t } from '../../../kit/translations';
import { ColorChipPlaceholder } from '../../components/chips/ColorDotVisual';
import { SwatchCardDot } from '../../components/swatchCard/SwatchCardDot';
import { SwatchGridCells } from '../../components/swatchCard/SwatchGridCells';
import { getSwatchGridItems } from '../../components/swatchCard/swatchGridItems';
import { useDuplicateFlash } from '../../components/swatchCard/useDuplicateFlash';
import { useSwatchChipDrops } from '../../components/swatchCard/useSwatchChipDrops';
import { type ColorChip, isChipOfSwatchCard } from '../../drag/colorChipDragData';
import type { ColorChipDropTarget } from '../../drag/colorChipDrop';
import type { PointerInput } from '../../drag/dragSession';
import type { SwatchCardRecord } from '../../state/cards/swatchCard';
import {
  insertSwatchCardColor,
  moveSwatchCardColor,
  transferSwatchCardColor,
} from '../../state/cards/swatchCardStore';
import {
  getSwatchCardRowCount,
  SWATCH_CARD_COLUMNS,
  SWATCH_CARD_SIZE_VISUALS,
} from '../../state/looks/swatchCardSizes';
import type { LibraryLook } from '../libraryDialogs';

/** The colours of a card in the library. Others can be dropped between them. */
export function ManageCardGrid({
  index,
  card: { id, colors },
  look: { size, theme },
  onLongPress,
}: {
  index: number;
  card: SwatchCardRecord;
  look: LibraryLook;
  /** A dot that is held drags the whole card. */
  onLongPress: (press: PointerEvent<HTMLElement>, from: PointerInput) => void;
}) {
  const { dotSize, hotZone, fontSize } = SWATCH_CARD_SIZE_VISUALS[size];
  // Names one dot by its index. The other dots get undefined as their nonce.
  const flash = useDuplicateFlash(id);
  // Converted again when colors is another array, so the renders during a drag reuse the strings.
  // Both arrays have to keep the same order.
  const hexes = useMemo(() => colors.map(oklchToHex), [colors]);
  const { drag, setGridRef } = useSwatchChipDrops({
    disabled: false,
    cardIndex: index,
    colorCount: colors.length,
    hotZone,
    onDragStart: () => {},
    onDrop: (chip, target) => dropChip(chip, target, index),
  });
  // With no add tile an empty card has no items and shows its text, until a drag puts a gap there.
  const items = getSwatchGridItems(colors.length, index, drag, { hasAddTile: false });

  return (
    <div
      ref={setGridRef}
      className="relative mx-auto"
      style={{
        width: SWATCH_CARD_COLUMNS * hotZone,
        height: getSwatchCardRowCount(items.length, false) * hotZone,
      }}
    >
      {items.length === 0 && (
        <p
          className="flex size-full items-center justify-center opacity-50"
          style={{ height: hotZone, fontSize }}
        >
          {t('ColorPick.swatchCardEmpty')}
        </p>
      )}
      <SwatchGridCells items={items} hotZone={hotZone} gliding={drag !== null}>
        {item =>
          item === 'gap' ? (
            <ColorChipPlaceholder size={dotSize} />
          ) : (
            <SwatchCardDot
              dotSize={dotSize}
              hotZone={hotZone}
              hex={hexes[item]}
              name={colors[item]?.name}
              interactive={false}
              theme={theme}
              cardIndex={index}
              colorIndex={item}
              flashNonce={flash?.index === item ? flash.nonce : undefined}
              onLongPressDrag={onLongPress}
            />
          )
        }
      </SwatchGridCells>
    </div>
  );
}

/** The list itself refuses a colour that the card has already, and reports it. */
function dropChip(chip: ColorChip, target: ColorChipDropTarget, index: number): void {
  // A chip from outside the cards may carry neither index. The last branch below needs just its
  // hex.
  const { cardIndex = -1, colorIndex = -1, hex } = chip;
  // Asked first, since the source kind alone doesn't tell this card from another one.
  if (isChipOfSwatchCard(chip, index)) {
    moveSwatchCardColor(index, colorIndex, target.index);
  } else if (chip.sourceKind === 'swatch-card') {
    transferSwatchCardColor(cardIndex, colorIndex, index, target.index);
  } else {
    // When the conversion gives nothing, the drop changes nothing.
    const color = hexToOklch(hex);
    if (color) insertSwatchCardColor(index, target.index, color);
  }
}
