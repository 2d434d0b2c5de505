/*
 * Lays out dots for viewing side by side: a row for each shape and colour, with the four states,
 * then a dot without a colour and a bare placeholder. The dots' size comes from the size the
 * specimen is shown in.
 */
import type { Specimen } from '../../../workbench/specimen';
import { SWATCH_CARD_SIZE_VISUALS } from '../../state/looks/swatchCardSizes';
import { ColorChipPlaceholder, ColorDotVisual } from './ColorDotVisual';

/**
 * The base of the states: each of the others switches on one flag, so neighbouring dots differ in
 * a single cause.
 */
const idle = { hovered: false, selected: false, replaceHighlighted: false };
const states = {
  idle,
  hovered: { ...idle, hovered: true },
  selected: { ...idle, selected: true },
  replaced: { ...idle, replaceHighlighted: true },
};

/** Idle, hovered, selected, about to be replaced; last a place without a colour. */
export const ColorDots: Specimen = ({ size, theme }) => {
  const { dotSize } = SWATCH_CARD_SIZE_VISUALS[size];
  return (
    <div className="flex flex-col gap-2 p-4">
      {(['rounded-square', 'circle'] as const).flatMap(shape =>
        ['#e6543c', '#ffffff', '#000000'].map(hex => (
          <div key={shape + hex} className="flex gap-2">
            {Object.entries(states).map(([name, state]) => (
              <ColorDotVisual key={name} {...{ hex, theme, shape, ...state }} size={dotSize} />
            ))}
            <ColorDotVisual {...{ theme, shape, ...idle }} hex={null} size={dotSize} />
            <ColorChipPlaceholder size={dotSize} />
          </div>
        )),
      )}
    </div>
  );
};
