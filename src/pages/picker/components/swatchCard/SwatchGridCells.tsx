import { type ReactNode, useEffect, useRef, useState } from 'react';
import { SWATCH_CARD_COLUMNS } from '../../state/looks/swatchCardSizes';
import { SwatchGridCell } from './SwatchGridCell';
import type { SwatchGridItem } from './swatchGridItems';

const BLOCK_ROWS = 20;
/** A block is drawn when it is so many rows out of sight. */
const ROWS_AHEAD = 10;

const blockOf = (place: number) => Math.floor(place / (BLOCK_ROWS * SWATCH_CARD_COLUMNS));

/**
 * The cells of a card's grid. Of a large card, only those around what can be seen are in the page: thousands
 * of colours would take minutes to be drawn.
 */
export function SwatchGridCells({
  items,
  hotZone,
  gliding,
  children,
}: {
  items: readonly SwatchGridItem[];
  hotZone: number;
  gliding: boolean;
  children: (item: SwatchGridItem['item']) => ReactNode;
}) {
  const [seenBlocks, setSeenBlocks] = useState<ReadonlySet<number>>(new Set([0]));
  const rowCount = Math.ceil(items.length / SWATCH_CARD_COLUMNS);
  const blockCount = Math.ceil(rowCount / BLOCK_ROWS);
  const isLarge = blockCount > 1;

  function noteBlock(block: number, isSeen: boolean): void {
    setSeenBlocks(blocks => {
      const seen = new Set(blocks);
      if (isSeen) seen.add(block);
      else seen.delete(block);
      return seen;
    });
  }

  return (
    <>
      {isLarge &&
        Array.from({ length: blockCount }, (_, block) => {
          const top = Math.max(0, block * BLOCK_ROWS - ROWS_AHEAD);
          const bottom = Math.min(rowCount, (block + 1) * BLOCK_ROWS + ROWS_AHEAD);
          return (
            <SightMarker
              // biome-ignore lint/suspicious/noArrayIndexKey: a block is nothing but its place.
              key={`block-${block}`}
              top={top * hotZone}
              height={(bottom - top) * hotZone}
              onChange={isSeen => noteBlock(block, isSeen)}
            />
          );
        })}
      {items.map(
        ({ item, place }) =>
          (!isLarge || seenBlocks.has(blockOf(place))) && (
            <SwatchGridCell key={item} place={place} hotZone={hotZone} gliding={gliding}>
              {children(item)}
            </SwatchGridCell>
          ),
      )}
    </>
  );
}

/** Tells when its part of the grid comes into sight, and when it goes. */
function SightMarker({
  top,
  height,
  onChange,
}: {
  top: number;
  height: number;
  onChange: (isSeen: boolean) => void;
}) {
  const element = useRef<HTMLDivElement>(null);
  const tell = useRef(onChange);
  useEffect(() => {
    const observer = new IntersectionObserver(changes =>
      tell.current(changes.at(-1)?.isIntersecting === true),
    );
    if (element.current) observer.observe(element.current);
    return () => observer.disconnect();
  }, []);
  return (
    <div ref={element} className="pointer-events-none absolute inset-x-0" style={{ top, height }} />
  );
}
