import type { CSSProperties } from 'react';
import { type ColorPickTheme, DEFAULT_THEME } from '../../../../common/picker/theme';
import { COLOR_PICKER_Z_LAYER } from './layers';

// Text is white in the dark theme and black in the light one. Surfaces that may lie over anything
// keep enough colour of their own for it to stay readable.

export const FLOATING_SHADOW = '0 8px 16px rgba(0,0,0,0.15)';

export function backdropBlur(pixels: number) {
  const blur = `blur(${pixels}px)`;
  return { WebkitBackdropFilter: blur, backdropFilter: blur };
}

interface ColorPickerSurfaceVisual {
  baseColor: string;
  baseOpacity: number;
  /** Of a layer over the base: black in the light theme, white in the dark one. */
  overlayOpacity: number;
}

/** The panel with its active tab ("main"), and the other tabs. */
export function getColorPickerSurfaceVisual(
  resident: boolean,
  kind: 'main' | 'secondary' = 'secondary',
  theme: ColorPickTheme = DEFAULT_THEME,
): ColorPickerSurfaceVisual {
  const isMain = kind === 'main';
  const baseOpacity = isMain ? 0.9 : 0.8;
  if (theme === 'dark') {
    return {
      baseColor: resident ? '#000000' : '#000420',
      baseOpacity,
      overlayOpacity: isMain ? 0.08 : 0.15,
    };
  }
  return resident
    ? { baseColor: '#FFFFFF', baseOpacity, overlayOpacity: isMain ? 0.05 : 0.1 }
    : { baseColor: '#ECF0FF', baseOpacity, overlayOpacity: 0 };
}

type ComponentFrameState = 'default' | 'hover' | 'dragging';

export const COLOR_PICKER_COMPONENT_FRAME_LIGHT_BACKGROUND = 'rgba(255,255,255,0.65)';
const COMPONENT_FRAME_LINE = 'inset 0 0 0 1px rgba(255,255,255,0.1)';

const componentFrameShadows: Record<ComponentFrameState, string> = {
  default: 'none',
  hover: COMPONENT_FRAME_LINE,
  dragging: `${COMPONENT_FRAME_LINE}, ${FLOATING_SHADOW}`,
};

export function getColorPickerComponentFrameVisual(
  state: ComponentFrameState,
  theme: ColorPickTheme = DEFAULT_THEME,
): CSSProperties {
  return {
    backgroundColor:
      theme === 'light' ? COLOR_PICKER_COMPONENT_FRAME_LIGHT_BACKGROUND : 'rgba(255,255,255,0.05)',
    borderRadius: 8,
    boxShadow: componentFrameShadows[state],
  };
}

export const colorPickerComponentGlassVisual = { ...backdropBlur(40), borderRadius: 8 };
export const colorPickerPaletteItemGlassVisual = { ...backdropBlur(20), borderRadius: 8 };

export const COLOR_PICKER_TAB_LABEL_STYLE = { fontSize: 13.3, fontWeight: 500 } as const;

/** The bubble with the name of a hovered component. */
export const colorPickerNameBubblePortalVisual = {
  pointerEvents: 'none',
  position: 'fixed',
  zIndex: COLOR_PICKER_Z_LAYER.tip,
} as const;

/** Hidden bubbles keep a trace of opacity: at 0 their backdrop blur would appear with a jolt. */
export function getColorPickerNameBubbleOpacity(visible: boolean): number {
  return visible ? 1 : 0.001;
}
