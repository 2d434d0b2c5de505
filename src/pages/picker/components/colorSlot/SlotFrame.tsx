/*
 * Draws one slot as a filled capsule inside a ring, either as a button or, when disabled, as a
 * plain labelled image. The button hook supplies hover state, click and drag handlers; hover,
 * selection and theme then pick the ring's colour. The ring's canvas and the padding around the
 * capsule depend on the same pixel ratio, so that the gap between them comes out in whole device
 * pixels.
 */
import { memo, useRef } from 'react';
import type { ColorPickTheme } from '../../../../common/picker/theme';
import { useDevicePixelRatio } from '../../../kit/devicePixelRatio';
import {
  type ColorSlotKind,
  getColorSlotBorderColor,
  getColorSlotInnerShadow,
} from '../../state/looks/colorSlot';
import { CapsuleRingCanvas } from '../chips/RingCanvas';
import { getSelectedRingDeviceMetrics } from '../chips/selectedRing';
import { useColorChipButton } from '../chips/useColorChipButton';

/** One capsule inside its ring. While a colour is dragged, only the capsule that shows it is rendered. */
export const SlotFrame = memo(function SlotFrame({
  kind,
  theme,
  selected,
  disabled,
  width,
  height,
  chipSize,
  dragColor,
  fill,
  onSelect,
}: {
  kind: ColorSlotKind;
  theme: ColorPickTheme;
  selected: boolean;
  disabled: boolean;
  width: number;
  height: number;
  /** Of the colour under the pointer while it is dragged. */
  chipSize: number;
  /** Without it the slot can't be dragged. */
  dragColor?: string;
  /** Any CSS background. */
  fill: string;
  onSelect: (kind: ColorSlotKind) => void;
}) {
  const fillRef = useRef<HTMLSpanElement>(null);
  // Runs for a disabled slot too, since hooks can't be called conditionally; `disabled` then
  // switches the drag off.
  const { isHovered, buttonProps } = useColorChipButton({
    chip: { sourceKind: 'color-slot', hex: dragColor ?? '' },
    chipSize,
    morphFrom: fillRef,
    disabled: disabled || !dragColor,
    onSelect: () => onSelect(kind),
  });

  const ratio = useDevicePixelRatio();
  const { ring, gap } = getSelectedRingDeviceMetrics(ratio);
  // A slot that gets disabled under the pointer loses its leave handler and `isHovered` stays
  // true, hence the check.
  const ringColor = getColorSlotBorderColor(isHovered && !disabled, selected, theme);
  // Ring and gap are in device pixels, the padding in CSS pixels: at a ratio of 1.5 they are 3 and
  // 2, so the padding is 5 / 1.5 ≈ 3.33. With `box-border` it shrinks the capsule, not the slot.
  const look = {
    'data-color-picker-color-slot': kind,
    'data-color-picker-color-slot-selected': selected ? '' : undefined,
    'data-color-picker-color-slot-ring-color': ringColor,
    className: 'relative box-border block shrink-0 rounded-full',
    style: { width, height, padding: (ring + gap) / ratio },
  };
  const content = (
    <>
      <CapsuleRingCanvas {...{ width, height, ringColor }} />
      <span
        ref={fillRef}
        className="block size-full rounded-full"
        style={{ background: fill, boxShadow: getColorSlotInnerShadow(theme) }}
      />
    </>
  );
  // Without `buttonProps` there is neither a click nor a drag, nor a stop for the keyboard.
  if (disabled) {
    return (
      <span {...look} role="img" aria-label={kind}>
        {content}
      </span>
    );
  }
  return (
    <button {...look} {...buttonProps} aria-label={kind} aria-pressed={selected}>
      {content}
    </button>
  );
});
