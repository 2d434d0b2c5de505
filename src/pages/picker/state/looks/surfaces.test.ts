import { describe, expect, test } from 'vitest';
import { hexToRgb } from '../../../../common/color/hex';
import type { Rgb } from '../../../../common/color/spaces';
import { rgbToLinearRgb } from '../../../../common/color/srgb';
import {
  getColorPickerComponentFrameVisual,
  getColorPickerPaletteItemActiveBackground,
  getColorPickerSurfaceVisual,
  getColorPickerWarningToastVisual,
} from './surfaces';
import {
  COLOR_PICKER_TOOLTIP_BUBBLE,
  getColorPickerTooltipBubbleBackground,
} from './tooltipBubble';

function mix(below: Rgb, above: Rgb, alpha: number): Rgb {
  const channel = (key: keyof Rgb) => below[key] * (1 - alpha) + above[key] * alpha;
  return { r: channel('r'), g: channel('g'), b: channel('b') };
}

/** What shows when a colour such as "rgba(255,255,255,0.1)" lies over another. */
function paint(below: Rgb, css: unknown): Rgb {
  const [r, g, b, alpha] =
    String(css)
      .match(/[\d.]+/g)
      ?.map(Number) ?? [];
  if (r === undefined || g === undefined || b === undefined) throw new Error(`no colour: ${css}`);
  return mix(below, { r, g, b }, alpha ?? 1);
}

/** Contrast ratio of WCAG 2; text of this size is readable from 4.5 up. */
function contrast(a: Rgb, b: Rgb): number {
  const luminance = (color: Rgb) => {
    const { r, g, b } = rgbToLinearRgb(color);
    return 0.2126 * r + 0.7152 * g + 0.0722 * b;
  };
  const [dark, light] = [luminance(a), luminance(b)].sort((x, y) => x - y) as [number, number];
  return (light + 0.05) / (dark + 0.05);
}

const black: Rgb = { r: 0, g: 0, b: 0 };
const white: Rgb = { r: 255, g: 255, b: 255 };
const textColors = { dark: 'rgba(255,255,255,0.8)', light: 'rgba(0,0,0,0.85)' };

describe.each(['dark', 'light'] as const)('text in the %s theme can be read', theme => {
  /** Pinned and not, over a black and over a white host application. */
  const panels = (kind: 'main' | 'secondary') =>
    [true, false].flatMap(resident =>
      [black, white].map(host => {
        const visual = getColorPickerSurfaceVisual(resident, kind, theme);
        const base = mix(host, hexToRgb(visual.baseColor) ?? host, visual.baseOpacity);
        return mix(base, theme === 'dark' ? white : black, visual.overlayOpacity);
      }),
    );
  const activeItem = getColorPickerPaletteItemActiveBackground(theme);
  const text = textColors[theme];

  test.each([
    ['the panel', panels('main'), undefined, text],
    ['an idle tab', panels('secondary'), undefined, text],
    [
      'a component frame',
      panels('main'),
      getColorPickerComponentFrameVisual('default', theme).backgroundColor,
      text,
    ],
    ['a warning', panels('main'), getColorPickerWarningToastVisual(theme).backgroundColor, text],
    [
      'a tooltip',
      panels('main'),
      getColorPickerTooltipBubbleBackground(theme),
      COLOR_PICKER_TOOLTIP_BUBBLE.color,
    ],
    ['a library item dragged over any colour', [black, white], activeItem, text],
  ])('on %s', (_, backgrounds, surface, textColor) => {
    for (const background of backgrounds) {
      const behindText = surface ? paint(background, surface) : background;
      expect(contrast(paint(behindText, textColor), behindText)).toBeGreaterThan(4.5);
    }
  });
});
