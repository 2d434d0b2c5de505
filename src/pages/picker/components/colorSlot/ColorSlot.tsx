/*
 * Lays out the three slots in a row and gives each its measures, fill and selection state. The
 * measures are looked up by size level, and an unknown colour is replaced by a default before it
 * reaches a slot. The selection belongs to the caller: a click only reports the slot's kind
 * through `onSelect`, and the ring follows once `selectedKind` changes.
 */
import type { ColorPickTheme } from '../../../../common/picker/theme';
import { type ColorSlotKind, getColorSlotTransparentBackground } from '../../state/looks/colorSlot';
import {
  COLOR_SLOT_SIZE_VISUALS,
  type ColorSlotSizeVisual,
} from '../../state/looks/componentSizes';
import type { ColorPickerSizeLevel } from '../../state/looks/sizeLevel';
import { SWATCH_CARD_SIZE_VISUALS } from '../../state/looks/swatchCardSizes';
import { SlotFrame } from './SlotFrame';

const DEFAULT_FOREGROUND = '#2e55dd';
const DEFAULT_BACKGROUND = '#FFFFFF';

/** The colours that the picker can edit: foreground, background and transparent. */
export function ColorSlot({
  size,
  layoutMode,
  foregroundColor,
  backgroundColor,
  selectedKind,
  onSelect,
  theme,
}: {
  size: ColorPickerSizeLevel;
  layoutMode: 'work' | 'edit';
  /** Empty as long as it isn't known; so is `backgroundColor`. */
  foregroundColor: string;
  backgroundColor: string;
  selectedKind: ColorSlotKind;
  onSelect: (kind: ColorSlotKind) => void;
  theme: ColorPickTheme;
}) {
  const visual: ColorSlotSizeVisual = COLOR_SLOT_SIZE_VISUALS[size];
  // `||` and not `??`, because an unknown colour is an empty string, which `??` would let through.
  const colors = {
    foreground: foregroundColor || DEFAULT_FOREGROUND,
    background: backgroundColor || DEFAULT_BACKGROUND,
  };
  // What the slots have in common. The object is new at each render, but it is spread into single
  // props, so the memo of `SlotFrame` still works if `onSelect` stays the same.
  const frame = (kind: ColorSlotKind) => ({
    kind,
    theme,
    selected: kind === selectedKind,
    disabled: layoutMode === 'edit',
    width: kind === 'foreground' ? visual.foregroundSlotWidth : visual.circleSlotWidth,
    height: visual.slotHeight,
    chipSize: SWATCH_CARD_SIZE_VISUALS[size].dotSize,
    onSelect,
  });

  // The transparent slot gets a fill but no `dragColor`, so it can be selected but not dragged.
  return (
    <div
      data-color-picker-color-slot-container=""
      className="box-border flex items-center"
      style={{
        height: visual.height,
        gap: visual.gap,
        paddingInline: visual.containerPaddingX,
      }}
    >
      <SlotFrame {...frame('foreground')} dragColor={colors.foreground} fill={colors.foreground} />
      <SlotFrame {...frame('background')} dragColor={colors.background} fill={colors.background} />
      <SlotFrame
        {...frame('transparent')}
        fill={getColorSlotTransparentBackground(theme, visual.checkerOffsetX)}
      />
    </div>
  );
}
