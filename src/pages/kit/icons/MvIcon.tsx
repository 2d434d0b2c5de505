/*
 * Renders icon data as an SVG element. Each setting comes from the component's own property, else
 * from the context around it; the drawing is then fitted to the pixels of the display and handed
 * to drawIcon.
 */
import { type ComponentProps, type CSSProperties, useMemo } from 'react';
import { devicePixelRatio } from '../devicePixelRatio';
import { drawIcon, type IconNode } from './drawIcon';
import { fitToPixels } from './fitToPixels';
import { type MvIconDefaults, useMvContext } from './mvContext';

const GRID_SIZE = 48;

const defaultAttributes = {
  xmlns: 'http://www.w3.org/2000/svg',
  width: GRID_SIZE,
  height: GRID_SIZE,
  viewBox: `0 0 ${GRID_SIZE} ${GRID_SIZE}`,
};

export type MvIconProps = Omit<ComponentProps<'svg'>, keyof MvIconDefaults> & MvIconDefaults;

/** Draws a 48 × 48 drawing in any size and up to three colours. Decorative unless told otherwise. */
export function MvIcon({
  iconNode,
  size,
  color,
  color1,
  color2,
  color3,
  strokeWidth,
  absoluteStrokeWidth,
  style,
  ...rest
}: MvIconProps & { iconNode: IconNode[] }) {
  const defaults = useMvContext();
  const ownSize = size ?? defaults.size;
  const side = ownSize ?? GRID_SIZE;
  // Lines must meet device pixels, not CSS pixels: size 24 at a ratio of 1.5 is fitted to 36.
  const pixels = side * devicePixelRatio.value;
  const nodes = useMemo(
    // A style sheet may give another size.
    () => (ownSize ? fitToPixels(iconNode, pixels) : iconNode),
    [iconNode, ownSize, pixels],
  );
  const ownColor = color ?? defaults.color;
  const stroke = strokeWidth ?? defaults.strokeWidth;
  const isAbsolute = absoluteStrokeWidth ?? defaults.absoluteStrokeWidth ?? false;
  // An empty string passes the ?? and so hides the default, then becomes undefined, which React
  // leaves out of the style.
  const colors = {
    '--mv-icon-color-1': (color1 ?? defaults.color1) || undefined,
    '--mv-icon-color-2': (color2 ?? defaults.color2) || undefined,
    '--mv-icon-color-3': (color3 ?? defaults.color3) || undefined,
  } as CSSProperties;

  // The drawing is scaled by side / 48, so an absolute stroke of 2 at size 24 is set as 4. What
  // the caller passes in rest comes later and replaces the attributes before it.
  return (
    <svg
      {...defaultAttributes}
      width={side}
      height={side}
      aria-hidden={true}
      focusable={false}
      color={ownColor === 'currentColor' ? undefined : ownColor}
      strokeWidth={stroke && isAbsolute ? (stroke * GRID_SIZE) / side : stroke}
      {...rest}
      style={{ ...colors, ...style }}
    >
      {drawIcon(nodes)}
    </svg>
  );
}
