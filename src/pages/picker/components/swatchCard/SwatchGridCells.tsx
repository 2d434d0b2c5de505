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
  const markers = useRef<HTMLDivElement>(null);
  const [seenBlocks, setSeenBlocks] = useState<ReadonlySet<number>>(new Set([0]));
  const rowCount = Math.ceil(items.length / SWATCH_CARD_COLUMNS);
  const blockCount = Math.ceil(rowCount / BLOCK_ROWS);

  useEffect(() => {
    if (blockCount <= 1 || !markers.current) return;
    const elements = [...markers.current.children];
    const inSight = new Set<number>();
    const observer = new IntersectionObserver(changes => {
      for (const { target, isIntersecting } of changes) {
        const block = elements.indexOf(target);
        if (isIntersecting) inSight.add(block);
        else inSight.delete(block);
      }
      // A card that is out of sight keeps what it has: it may come back as it went.
      if (inSight.size > 0) setSeenBlocks(new Set(inSight));
    });
    for (const element of elements) observer.observe(element);
    return () => observer.disconnect();
  }, [blockCount]);

  return (
    <>
      {blockCount > 1 && (
        <div ref={markers} className="pointer-events-none absolute inset-0">
          {Array.from({ length: blockCount }, (_, block) => {
            const top = Math.max(0, block * BLOCK_ROWS - ROWS_AHEAD);
            const bottom = Math.min(rowCount, (block + 1) * BLOCK_ROWS + ROWS_AHEAD);
            return (
              <div
                // biome-ignore lint/suspicious/noArrayIndexKey: a block is nothing but its place.
                key={block}
                className="absolute inset-x-0"
                style={{ top: top * hotZone, height: (bottom - top) * hotZone }}
              />
            );
          })}
        </div>
      )}
      {items.map(
        ({ item, place }) =>
          (blockCount <= 1 || seenBlocks.has(blockOf(place))) && (
            <SwatchGridCell key={item} place={place} hotZone={hotZone} gliding={gliding}>
              {children(item)}
            </SwatchGridCell>
          ),
      )}
    </>
  );
}
