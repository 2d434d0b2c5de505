import type { ReactNode } from 'react';
import { SWATCH_CARD_COLUMNS } from '../../state/looks/swatchCardSizes';

const CHIP_LAYOUT_TRANSITION = { duration: 0.15, ease: 'ease-out' } as const;

/** One place of a card's grid. Places are fixed, so that what a drag moves can glide to its new one. */
export function SwatchGridCell({
  place,
  hotZone,
  gliding,
  children,
}: {
  place: number;
  hotZone: number;
  gliding: boolean;
  children: ReactNode;
}) {
  const x = (place % SWATCH_CARD_COLUMNS) * hotZone;
  const y = Math.floor(place / SWATCH_CARD_COLUMNS) * hotZone;
  const { duration, ease } = CHIP_LAYOUT_TRANSITION;
  return (
    <div
      className="absolute top-0 left-0 flex items-center justify-center"
      style={{
        width: hotZone,
        height: hotZone,
        translate: `${x}px ${y}px`,
        transition: gliding ? `translate ${duration}s ${ease}` : undefined,
      }}
    >
      {children}
    </div>
  );
}
