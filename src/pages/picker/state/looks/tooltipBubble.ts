import type { CSSProperties } from 'react';
import { clamp } from '../../../../common/color/clamp';

export const COLOR_PICKER_TOOLTIP_BUBBLE_GEOMETRY = {
  radius: 4,
  tailWidth: 12,
  tailHeight: 4,
  bodyPaddingX: 8,
  bodyPaddingY: 4,
  bodyHeight: 26,
} as const;

const { radius, tailWidth, tailHeight, bodyHeight } = COLOR_PICKER_TOOLTIP_BUBBLE_GEOMETRY;

/** The text is white in both themes, and its background dark. */
export const COLOR_PICKER_TOOLTIP_BUBBLE = {
  borderRadius: radius,
  backdropFilter: 'blur(24px)',
  color: 'rgba(255,255,255,0.8)',
  fontSize: 13,
  lineHeight: '18px',
  maxWidth: 140,
  /** The tail, 4 wide and 12 high, pointing left. */
  arrowPath: 'M4 0C4 .9 3.9 1.8 3.5 2.2L.6 5.3C.2 5.7.2 6.3.6 6.7L3.5 9.8C3.9 10.2 4 11.1 4 12Z',
} as const;

function svgMask(width: number, height: number, shape: string): string {
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}">${shape}</svg>`;
  return `url("data:image/svg+xml,${encodeURIComponent(svg)}")`;
}

function tailMask(transform: string): string {
  const path = `<path transform="${transform}" d="${COLOR_PICKER_TOOLTIP_BUBBLE.arrowPath}"/>`;
  return svgMask(tailWidth, tailHeight, path);
}

const tailMasks = {
  top: tailMask(`translate(0 ${tailHeight}) rotate(-90)`),
  bottom: tailMask(`translate(${tailWidth} 0) rotate(90)`),
};

/**
 * Cuts a bubble into its body and its tail. `side` tells where the bubble stands: on "top" of its
 * anchor the tail points down. Without `tailLeft` the tail is in the middle.
 */
export function getColorPickerTooltipBubbleMaskStyle({
  width,
  side = 'top',
  tailLeft,
}: {
  width: number;
  side?: 'top' | 'bottom';
  tailLeft?: number;
}): CSSProperties {
  const bubbleWidth = Math.max(Math.ceil(width), 2 * radius + tailWidth);
  const lastTailLeft = bubbleWidth - radius - tailWidth;
  const left = clamp(tailLeft ?? (bubbleWidth - tailWidth) / 2, radius, lastTailLeft);
  const tailX = Math.round(left * 100) / 100;
  const bodyMask = svgMask(
    bubbleWidth,
    bodyHeight,
    `<rect width="${bubbleWidth}" height="${bodyHeight}" rx="${radius}"/>`,
  );
  return {
    maskImage: `${bodyMask}, ${tailMasks[side]}`,
    maskPosition: side === 'top' ? `0 0, ${tailX}px 100%` : `0 100%, ${tailX}px 0`,
    maskSize: `${bubbleWidth}px ${bodyHeight}px, ${tailWidth}px ${tailHeight}px`,
    maskRepeat: 'no-repeat',
    maskComposite: 'add',
  };
}
