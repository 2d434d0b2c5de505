import { createDndPayload, isDndPayload } from '../../kit/dragPayload';

const COLOR_PICKER_COLOR_CHIP_DND_TYPE = 'color-picker.color-chip';

const SOURCE_KINDS = ['color-slot', 'history', 'swatch-card'] as const;
type ColorChipSourceKind = (typeof SOURCE_KINDS)[number];

/** A colour that is dragged out of the slot, the history or a swatch card. */
export interface ColorChip {
  sourceKind: ColorChipSourceKind;
  hex: string;
  /** Of a colour on a swatch card: the card's place in the list, and the colour's in the card. */
  cardIndex?: number;
  colorIndex?: number;
}

type ColorChipDragData = ReturnType<typeof createColorChipDragData>;

export function createColorChipDragData({ sourceKind, hex, cardIndex, colorIndex }: ColorChip) {
  const source = {
    id: `color-chip-${sourceKind}-${hex}-${colorIndex ?? ''}`,
    type: COLOR_PICKER_COLOR_CHIP_DND_TYPE,
  };
  const chip: ColorChip = { sourceKind, hex, cardIndex, colorIndex };
  return createDndPayload(COLOR_PICKER_COLOR_CHIP_DND_TYPE, source, chip);
}

export function isColorChipDragData(data: unknown): data is ColorChipDragData {
  return (
    isDndPayload(data, COLOR_PICKER_COLOR_CHIP_DND_TYPE) &&
    SOURCE_KINDS.some(kind => kind === data.sourceKind)
  );
}

/** The menu of a dot belongs to a dot that stands still. */
export function shouldCloseSwatchCardDotMenuOnDragStart(
  chip: ColorChip,
  cardIndex: number,
): boolean {
  return isChipOfSwatchCard(chip, cardIndex);
}

export function isChipOfSwatchCard(chip: ColorChip, cardIndex: number): boolean {
  return chip.sourceKind === 'swatch-card' && chip.cardIndex === cardIndex;
}
