/*
 * Decides on which side and at what height the tab rail stands, and offers a check for values of
 * unknown origin and a comparison of placements. Editing and resident windows get one fixed
 * placement, whatever was asked for.
 */
import type { ColorPickTabPlacement } from '../../../../common/picker/windowRecords';
import type { ColorPickWindowMode } from '../../../../common/protocol/colorPickConfig';
import type { ColorPickerLayoutMode } from '../../state/layout/homeSnapshot';

export const COLOR_PICKER_FIXED_TAB_PLACEMENT: Readonly<ColorPickTabPlacement> = {
  side: 'right',
  verticalAlign: 'top',
  cursorOffsetY: 0,
};

/** Only a temporary window at work turns its rail towards the cursor. */
export function resolveColorPickerEffectiveTabPlacement({
  layoutMode,
  windowMode,
  placement,
}: {
  layoutMode: ColorPickerLayoutMode;
  windowMode: ColorPickWindowMode;
  placement: Readonly<ColorPickTabPlacement>;
}): Readonly<ColorPickTabPlacement> {
  // Returns the shared constant or the caller's own object, not a copy, hence the readonly type.
  return layoutMode === 'edit' || windowMode === 'resident'
    ? COLOR_PICKER_FIXED_TAB_PLACEMENT
    : placement;
}

export function isColorPickTabPlacement(value: unknown): value is ColorPickTabPlacement {
  // `typeof null` is 'object', so null needs its own test before destructuring.
  if (typeof value !== 'object' || value === null) return false;
  const { side, verticalAlign, cursorOffsetY } = value as Partial<ColorPickTabPlacement>;
  return (
    (side === 'left' || side === 'right') &&
    (verticalAlign === 'top' || verticalAlign === 'center' || verticalAlign === 'bottom') &&
    Number.isFinite(cursorOffsetY)
  );
}

export function isSameColorPickTabPlacement(
  previous: Readonly<ColorPickTabPlacement> | null | undefined,
  next: Readonly<ColorPickTabPlacement>,
): boolean {
  return (
    previous?.side === next.side &&
    previous.verticalAlign === next.verticalAlign &&
    previous.cursorOffsetY === next.cursorOffsetY
  );
}
