/*
 * Draws three SVG layers around panel and rail: shadow, fine line and resize band. The markup
 * gives their paths no shape; after each render `followOutline` gets the layers, measures the
 * elements and writes the same `d` and `transform` into all of them. Signals decide what shows:
 * the shadow goes while the resize surface is active, and the band appears then or when an edge is
 * hovered. A signal effect drives the same follower between renders, so the outline keeps up with
 * a drag.
 */
import { useSignalEffect } from '@preact/signals-react';
import { useEffect, useId, useRef } from 'react';
import type { ColorPickTheme } from '../../../../common/picker/theme';
import type { ColorPickTabPlacement } from '../../../../common/picker/windowRecords';
import { cn } from '../../../kit/cn';
import {
  getColorPickerPanelTopLineColor,
  PANEL_BORDER_COLORS,
  PANEL_TOP_LINE_END,
} from '../../components/panel/panelSurface';
import {
  colorPickerEdgeResizeHover,
  colorPickerEdgeResizePinnedWindow,
  colorPickerResizeSurfaceActive,
  colorPickerUserResizing,
} from '../../state/window/windowState';
import type { Home } from '../createHome';
import { followOutline } from './followOutline';

/**
 * Serves twice: as the length of the shadow's fade and as the time for which the outline is still
 * measured after a resize, so the returning shadow fits wherever the panel settles.
 */
const SHADOW_RETURN_MS = 160;

/**
 * What runs around the panel and its rail: their shadow, a fine line inside their edge, and the band that
 * marks the edge by which they are resized. The shadow is left out while the user resizes: it could not
 * follow.
 */
export function ResizeOutline({
  home,
  side,
  theme,
  resident,
}: {
  home: Home;
  side: ColorPickTabPlacement['side'];
  theme: ColorPickTheme;
  resident: boolean;
}) {
  // Prefixes the ids of filter, clip path, gradient and mask, since ids count for the whole
  // document and a second outline would otherwise share them.
  const id = useId();
  const shadow = useRef<SVGSVGElement>(null);
  const border = useRef<SVGSVGElement>(null);
  const outline = useRef<SVGSVGElement>(null);
  // A ref, so that the signal effect below reaches the follower of the latest render and not one
  // that has been stopped.
  const follow = useRef<ReturnType<typeof followOutline>>(undefined);
  const isResizing = colorPickerResizeSurfaceActive.value;

  // After every render, since panel and rail come and go.
  useEffect(() => {
    const { root, panelFrame, rail } = home.elements;
    if (!root || !panelFrame) return;
    follow.current = followOutline({
      root,
      panel: panelFrame,
      rail,
      side,
      layers: [shadow.current, border.current, outline.current],
    });
    // Runs before the next render's effect puts a new follower into the ref, so the old observers
    // are gone before new ones start.
    return () => follow.current?.stop();
  });
  useSignalEffect(() => {
    // With every step of the edge.
    if (colorPickerEdgeResizePinnedWindow.value || colorPickerUserResizing.value) {
      // Measured at once instead of in a later frame, so the outline does not trail the dragged
      // edge.
      follow.current?.sync();
    } else follow.current?.followFor(SHADOW_RETURN_MS);
  });

  // Each path needs a parent of its own, because `followOutline` puts the transform there; filter,
  // clip and mask sit further out and are not mirrored with a left rail. Clipping the 2 px line to
  // the inside leaves 1 px within the edge, and masking the inside of the 8 px band leaves 4 px
  // outside it.
  return (
    <>
      <svg
        ref={shadow}
        aria-hidden
        data-color-picker-surface-shadow
        data-half-transparent
        className="pointer-events-none absolute inset-0 -z-10 size-full overflow-visible transition-opacity ease-out"
        style={{ opacity: isResizing ? 0 : 1, transitionDuration: `${SHADOW_RETURN_MS}ms` }}
      >
        <filter id={`${id}-shadow`} x="-20%" y="-20%" width="140%" height="140%">
          <feGaussianBlur in="SourceAlpha" stdDeviation="5" result="large-blur" />
          <feOffset in="large-blur" dy="4" result="large-offset" />
          <feComponentTransfer in="large-offset" result="large">
            <feFuncA type="linear" slope="0.15" />
          </feComponentTransfer>
          <feGaussianBlur in="SourceAlpha" stdDeviation="3" result="small-blur" />
          <feOffset in="small-blur" dy="1" result="small-offset" />
          <feComponentTransfer in="small-offset" result="small">
            <feFuncA type="linear" slope="0.1" />
          </feComponentTransfer>
          <feMerge result="both">
            <feMergeNode in="large" />
            <feMergeNode in="small" />
          </feMerge>
          <feComposite in="both" in2="SourceAlpha" operator="out" />
        </filter>
        <g filter={`url(#${id}-shadow)`}>
          <g>
            <path />
          </g>
        </g>
      </svg>
      <svg
        ref={border}
        aria-hidden
        data-half-transparent
        className="pointer-events-none absolute inset-0 z-1 size-full overflow-visible"
      >
        <clipPath id={`${id}-inside`}>
          <path />
        </clipPath>
        <linearGradient
          id={`${id}-line`}
          gradientUnits="userSpaceOnUse"
          x2="0"
          y2={PANEL_TOP_LINE_END}
        >
          <stop stopColor={getColorPickerPanelTopLineColor(resident)} />
          <stop offset="1" stopColor={PANEL_BORDER_COLORS[theme]} />
        </linearGradient>
        <g clipPath={`url(#${id}-inside)`}>
          <g>
            <path fill="none" stroke={`url(#${id}-line)`} strokeWidth="2" />
          </g>
        </g>
      </svg>
      <svg
        ref={outline}
        aria-hidden
        data-half-transparent
        className={cn(
          'color-picker-resize-outline pointer-events-none absolute inset-0 size-full overflow-visible',
          'transition-opacity duration-150',
          theme === 'light' ? 'stroke-black/15' : 'stroke-white/25',
          !isResizing && colorPickerEdgeResizeHover.value === null && 'opacity-0',
        )}
      >
        <mask
          id={`${id}-mask`}
          maskUnits="userSpaceOnUse"
          x="-100%"
          y="-100%"
          width="300%"
          height="300%"
          className="stroke-none"
        >
          <rect x="-100%" y="-100%" width="300%" height="300%" fill="white" />
          <g>
            <path fill="black" />
          </g>
        </mask>
        <g mask={`url(#${id}-mask)`}>
          <g>
            <path fill="none" strokeWidth="8" strokeLinejoin="round" />
          </g>
        </g>
      </svg>
    </>
  );
}
