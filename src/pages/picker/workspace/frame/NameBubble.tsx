/*
 * Draws a label above the element that a CSS anchor name points to, through a portal to the
 * document body so that no scrolling or clipping parent cuts it off. The first render assumes a
 * width of 0; the layout effect then measures the bubble and stores its width, and the mask is
 * built again from it before the browser paints. The same effect starts the delayed fade-in, so
 * mounting the bubble is what starts the wait.
 */
import { useLayoutEffect, useRef, useState } from 'react';
import { createPortal } from 'react-dom';
import type { ColorPickTheme } from '../../../../common/picker/theme';
import { MarqueeText } from '../../components/tooltip/MarqueeText';
import { getFloatingBackground } from '../../state/looks/floatingSurfaces';
import {
  colorPickerNameBubblePortalVisual,
  getColorPickerNameBubbleOpacity,
} from '../../state/looks/surfaces';
import {
  COLOR_PICKER_TOOLTIP_BUBBLE,
  COLOR_PICKER_TOOLTIP_BUBBLE_GEOMETRY,
  getColorPickerTooltipBubbleMaskStyle,
} from '../../state/looks/tooltipBubble';

const COLOR_PICKER_NAME_BUBBLE_DELAY_MS = 1000;
const { bodyPaddingX, bodyPaddingY, tailHeight } = COLOR_PICKER_TOOLTIP_BUBBLE_GEOMETRY;
const { backdropFilter, color, fontSize, lineHeight, maxWidth } = COLOR_PICKER_TOOLTIP_BUBBLE;

/** Tells, after a while, the name of the component that it stands over. */
export function NameBubble({
  name,
  theme,
  anchorName,
}: {
  name: string;
  theme: ColorPickTheme;
  anchorName: string;
}) {
  const bubble = useRef<HTMLDivElement>(null);
  const [width, setWidth] = useState(0);
  useLayoutEffect(() => {
    if (!bubble.current) return;
    setWidth(bubble.current.offsetWidth);
    // Filling backwards holds the first keyframe's opacity through the 1000 ms of delay, and the
    // next 100 ms bring it to 1. Without it, the first keyframe would apply only once the delay is
    // over.
    bubble.current.animate([{ opacity: getColorPickerNameBubbleOpacity(false) }, { opacity: 1 }], {
      delay: COLOR_PICKER_NAME_BUBBLE_DELAY_MS,
      duration: 100,
      fill: 'backwards',
    });
  }, []);

  return createPortal(
    <div
      ref={bubble}
      data-color-picker-component-name-bubble
      className="w-max"
      style={{
        ...colorPickerNameBubblePortalVisual,
        ...getColorPickerTooltipBubbleMaskStyle({ width }),
        positionAnchor: anchorName,
        left: 'anchor(center)',
        bottom: 'anchor(top)',
        translate: '-50%',
        maxWidth,
        padding: `${bodyPaddingY}px ${bodyPaddingX}px ${bodyPaddingY + tailHeight}px`,
        background: getFloatingBackground('tooltip', theme),
        backdropFilter,
        color,
        fontSize,
        lineHeight,
      }}
    >
      <MarqueeText>{name}</MarqueeText>
    </div>,
    document.body,
  );
}
