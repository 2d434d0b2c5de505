import type { ReactNode } from 'react';
import { getSwatchCardRgbSegments } from './swatchColorName';

/** Light enough for the tooltip, which is dark in both themes. */
const SWATCH_CARD_RGB_LETTER_COLORS = { r: '#FF6B6B', g: '#4CC38A', b: '#5B8DEF' } as const;

/** The colour's name; without one, its channels: R012 G255 B000. */
export function getSwatchCardDotTooltipLabel(name = '', hex = ''): ReactNode {
  const ownName = name.trim();
  const segments = getSwatchCardRgbSegments(hex);
  if (ownName || !segments) return ownName || hex;
  return (['r', 'g', 'b'] as const).map((channel, index) => (
    <span key={channel}>
      {index > 0 && ' '}
      <span style={{ color: SWATCH_CARD_RGB_LETTER_COLORS[channel] }}>{channel.toUpperCase()}</span>
      {segments[channel]}
    </span>
  ));
}
