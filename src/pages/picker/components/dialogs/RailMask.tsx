/*
 * Draws the rail's whole outline but clips it to the strip beside the panel. The fill is
 * translucent, so overlapping the panel's mask would come out darker there.
 */
import { getRailBasePath } from '../tabRail/tabRailPaths';
import { getRailOutside, type ModalShape } from './modalShape';

/** Darkens the tab rail in its own outline, as far as it stands out from the panel. */
export function RailMask({ shape, fill }: { shape: ModalShape; fill: string }) {
  const outside = getRailOutside(shape);
  if (!shape.rail || !outside) return null;
  const { rect, side } = shape.rail;
  const { width, height } = rect;
  // The SVG is shifted back by as much as the strip is offset: with the rail at 380 and the strip
  // at 400 its left is -20, which keeps the outline on the rail. On the right side the path is
  // mirrored, x becoming `width - x`.
  return (
    <div
      aria-hidden="true"
      className="fixed overflow-hidden"
      style={{ left: outside.left, top: rect.top, width: outside.width, height }}
    >
      <svg
        aria-hidden="true"
        className="pointer-events-none absolute top-0"
        style={{ left: rect.left - outside.left }}
        width={width}
        height={height}
        viewBox={`0 0 ${width} ${height}`}
      >
        <path
          d={getRailBasePath(width, height)}
          fill={fill}
          transform={side === 'right' ? `translate(${width} 0) scale(-1 1)` : undefined}
        />
      </svg>
    </div>
  );
}
