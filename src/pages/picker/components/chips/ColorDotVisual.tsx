/*
 * Draws a colour as a small dot, round or with rounded corners, and shows through outline and ring
 * whether it is hovered, selected or about to be replaced. An outer element fixes the size and
 * carries the border or the padding; the ring's canvas and the coloured middle lie inside it. The
 * states decide first whether there is a ring, and the ring then decides how the rest is painted.
 * Sizes are CSS pixels, but ring and gap are set in device pixels and converted.
 */
import type { ComponentProps, CSSProperties } from 'react';
import type { ColorPickTheme } from '../../../../common/picker/theme';
import { useDevicePixelRatio } from '../../../kit/devicePixelRatio';
import {
  COLOR_CHIP_PLACEHOLDER_BACKGROUND,
  getColorChipBorderRadius,
  getEmptySwatchBackground,
} from '../../state/looks/colorChip';
import { ChipSelectedRingCanvas, type ColorChipShape } from './RingCanvas';
import { getSelectedRingDeviceMetrics } from './selectedRing';

export interface ColorDotVisualProps extends Omit<ComponentProps<'span'>, 'children'> {
  /** Null for a place without a colour. */
  hex: string | null;
  /**
   * Outer edge length in CSS pixels; ring, gap and border are taken from it and don't add to it.
   */
  size: number;
  theme: ColorPickTheme;
  hovered: boolean;
  selected: boolean;
  /** The user is asked whether another colour shall take its place. */
  replaceHighlighted?: boolean;
  shape?: ColorChipShape;
}

/**
 * Red, green and blue only; the alpha is added where the `rgba()` text is put together.
 */
const OUTLINE_BASES: Record<ColorPickTheme, string> = { dark: '255,255,255', light: '0,0,0' };
/**
 * The tail of a `color-mix()`: how much of the dot's own colour stays, and what is mixed in, so
 * that the ring is lighter on dark and darker on light.
 */
const RING_MIXES: Record<ColorPickTheme, string> = { dark: '75%, #fff', light: '92%, #000' };

/** One colour. A selected one shows, from outside in: a ring, a gap and the colour. */
export function ColorDotVisual({
  hex,
  size,
  theme,
  hovered,
  selected,
  replaceHighlighted = false,
  shape = 'rounded-square',
  style,
  ...rest
}: ColorDotVisualProps) {
  const ratio = useDevicePixelRatio();
  const isCircle = shape === 'circle';
  // The replace highlight outranks the selection: such a dot gives up its ring and gets the strong
  // outline instead.
  const isRinged = selected && hex !== null && !replaceHighlighted;
  const isActive = hovered || selected || replaceHighlighted;
  const radius = getColorChipBorderRadius(size);
  const { ring, gap } = getSelectedRingDeviceMetrics(ratio);
  // Back to CSS pixels. With 3 device pixels for ring and gap, this is 3 at a ratio of 1 and 1.5
  // at a ratio of 2.
  const inset = (ring + gap) / ratio;
  const outline = OUTLINE_BASES[theme];

  const outerStyle: CSSProperties = {
    width: size,
    height: size,
    borderRadius: isCircle ? '50%' : radius,
    background: hex ?? `${getEmptySwatchBackground(size, theme)} padding-box`,
    // Free places are there to be filled, not to be looked at.
    opacity: hex ? undefined : 0.5,
  };
  // With `box-border` the padding shrinks the middle by `inset` on each side and leaves the dot's
  // outer size alone.
  if (isRinged) outerStyle.padding = inset;
  // The middle paints the colour itself. A filled outer element would show through the gap and
  // close it.
  if (hex && (isCircle || isRinged)) outerStyle.background = 'transparent';
  // Rounded squares without a ring are outlined by this border; circles with a colour get theirs
  // as an inner shadow on the middle.
  if (!isCircle && !isRinged) {
    outerStyle.border = `${isActive ? 2 : 1}px solid rgba(${outline},${isActive ? 0.25 : 0.15})`;
  }

  // `rest` comes after the class names, so a `className` from the caller replaces them, while
  // `style` is merged and wins property by property. The canvas is present for every colour, even
  // at opacity 0, so that the ring can fade in and out. In a ringed square the middle's corner
  // radius is smaller by `inset`, never below 0, to run parallel to the ring.
  return (
    <span
      aria-hidden={true}
      className="relative box-border block shrink-0 transition-[box-shadow,border-color,border-width,background-color,padding] duration-100 ease-out"
      {...rest}
      style={{ ...outerStyle, ...style }}
    >
      {hex && (
        <>
          <span className="pointer-events-none absolute inset-0 flex items-center justify-center">
            <ChipSelectedRingCanvas
              size={size}
              shape={shape}
              radiusCss={radius}
              ringColor={`color-mix(in srgb, ${hex} ${RING_MIXES[theme]})`}
              opacity={isRinged ? 1 : 0}
            />
          </span>
          <span
            className="block size-full"
            style={{
              background: hex,
              borderRadius: isCircle ? '50%' : isRinged ? Math.max(0, radius - inset) : radius,
              boxShadow:
                isCircle && !isRinged
                  ? `inset 0 0 0 ${getCircleOutline(theme, hovered, replaceHighlighted)}`
                  : undefined,
            }}
          />
        </>
      )}
    </span>
  );
}

/**
 * Gives width and colour of a circle's outline: hovered in the light theme, it is "2px
 * rgba(0,0,0,0.08)".
 */
function getCircleOutline(theme: ColorPickTheme, hovered: boolean, replaced: boolean): string {
  const alphas = { dark: [0.15, 0.25, 0.65], light: [0.05, 0.08, 0.55] }[theme];
  // The alphas are ordered idle, hovered, replaced; being replaced counts before being hovered.
  const alpha = alphas[replaced ? 2 : hovered ? 1 : 0];
  return `${hovered || replaced ? 2 : 1}px rgba(${OUTLINE_BASES[theme]},${alpha})`;
}

/** Keeps a place free for a chip. */
export function ColorChipPlaceholder({ size }: { size: number }) {
  return (
    <span
      aria-hidden={true}
      data-color-picker-chip-placeholder=""
      className="block shrink-0"
      style={{
        width: size,
        height: size,
        borderRadius: getColorChipBorderRadius(size),
        background: COLOR_CHIP_PLACEHOLDER_BACKGROUND,
      }}
    />
  );
}
