/*
 * Draws a fixed number of grid cells and fills them from the front with the found colours, each a
 * checkbox that can be switched off. Cells without a colour get an empty dot, so the grid keeps
 * its size whatever the picture yields. Which colours are dropped is the caller's state; a click
 * only reports the index.
 */
import { rgbToHex } from '../../../../common/color/hex';
import type { Rgb } from '../../../../common/color/spaces';
import type { ColorPickTheme } from '../../../../common/picker/theme';
import { SWATCH_IMAGE_IMPORT_MAX_COLORS } from '../../../../workers/swatchImage/recognizeSwatchImagePixels';
import { cn } from '../../../kit/cn';
import { ColorDotVisual } from '../../components/chips/ColorDotVisual';
import type { ColorPickerSizeLevel } from '../../state/looks/sizeLevel';
import { SWATCH_CARD_COLUMNS, SWATCH_CARD_SIZE_VISUALS } from '../../state/looks/swatchCardSizes';

/** The colours of the picture, in a grid as large as for the most there can be. */
export function FoundColors({
  colors,
  dropped,
  size,
  theme,
  onToggle,
}: {
  colors: readonly Rgb[];
  /**
   * Holds places in `colors`, not colours, so it is right only for the list it was made for. Two
   * equal colours can be dropped separately.
   */
  dropped: ReadonlySet<number>;
  size: ColorPickerSizeLevel;
  theme: ColorPickTheme;
  onToggle: (index: number) => void;
}) {
  const { dotSize, hotZone } = SWATCH_CARD_SIZE_VISUALS[size];
  // One slot for each possible colour, whatever the length of `colors`. Anything beyond this
  // maximum would not be drawn.
  const slots = Array.from({ length: SWATCH_IMAGE_IMPORT_MAX_COLORS }, (_, index) => index);
  const visual = { size: dotSize, theme, selected: false, hovered: false };
  // Shared by both kinds of cell to keep them equally high. The button sets its own `className`
  // after the spread, which replaces this one, so it has to list `slot.className` again.
  const slot = { className: 'flex items-center justify-center', style: { height: hotZone } };
  return (
    <div
      data-color-picker-swatch-image-import-colors
      className="mx-auto grid shrink-0"
      style={{ gridTemplateColumns: `repeat(${SWATCH_CARD_COLUMNS}, ${hotZone}px)` }}
    >
      {slots.map(index => {
        const color = colors[index];
        // Past the end of the list the lookup gives undefined: with five colours, indexes 0 to 4
        // become buttons and 5 onwards placeholders, which screen readers skip.
        if (!color) {
          return (
            <span
              key={index}
              aria-hidden
              data-color-picker-swatch-image-import-placeholder
              {...slot}
            >
              <ColorDotVisual hex={null} {...visual} />
            </span>
          );
        }
        const hex = rgbToHex(color);
        // Checked is the opposite of dropped, so with an empty set all colours are taken. A
        // dropped one only fades and stays clickable, so it can be taken back.
        const isDropped = dropped.has(index);
        return (
          // biome-ignore lint/a11y/useSemanticElements: a checkbox of the browser shows no colour.
          <button
            key={index}
            type="button"
            role="checkbox"
            aria-checked={!isDropped}
            aria-label={hex}
            {...slot}
            className={cn(
              'mv-native-pointer outline-none transition-opacity duration-100',
              slot.className,
              isDropped && 'opacity-25',
            )}
            onClick={() => onToggle(index)}
          >
            <ColorDotVisual hex={hex} {...visual} />
          </button>
        );
      })}
    </div>
  );
}
