/*
 * Rebuilds the colours that a user sees by blending the layers of the picker, and holds them to
 * contrast limits. `mix` blends two colours, `paint` does the same from CSS text, and `contrast`
 * measures the result. The suites for the two themes check text on panels and floating surfaces,
 * while the last test compares neighbouring layers of the dark panel with each other.
 */
import { describe, expect, test } from 'vitest';
import { hexToRgb } from '../../../../common/color/hex';
import type { Rgb } from '../../../../common/color/spaces';
import { rgbToLinearRgb } from '../../../../common/color/srgb';
import { getFloatingBackground } from './floatingSurfaces';
import { getColorPickerComponentFrameVisual, getColorPickerSurfaceVisual } from './surfaces';
import { COLOR_PICKER_TOOLTIP_BUBBLE } from './tooltipBubble';

/**
 * `alpha` is the share of the upper colour. Channels stay on the scale of 0 to 255 and are not
 * rounded: white at 0.08 over black gives 20.4.
 */
function mix(below: Rgb, above: Rgb, alpha: number): Rgb {
  const channel = (key: keyof Rgb) => below[key] * (1 - alpha) + above[key] * alpha;
  return { r: channel('r'), g: channel('g'), b: channel('b') };
}

/** What shows when a colour such as "#3a3f60" or "rgba(255,255,255,0.1)" lies over another. */
function paint(below: Rgb, css: unknown): Rgb {
  // A hex colour is opaque, so nothing of `below` remains. Other text goes on to the scan for
  // numbers.
  const opaque = hexToRgb(String(css));
  if (opaque) return opaque;
  // The numbers are taken in the order in which they stand, the fourth being alpha. With only
  // three of them the colour counts as opaque.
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
  // Sorting by number makes the order of the arguments irrelevant and keeps the ratio at 1 or
  // more.
  const [dark, light] = [luminance(a), luminance(b)].sort((x, y) => x - y) as [number, number];
  return (light + 0.05) / (dark + 0.05);
}

const black: Rgb = { r: 0, g: 0, b: 0 };
const white: Rgb = { r: 255, g: 255, b: 255 };
/**
 * These are translucent, so they have to be painted over a background before their contrast can be
 * measured.
 */
const textColors = { dark: 'rgba(255,255,255,0.8)', light: 'rgba(0,0,0,0.85)' };

describe.each(['dark', 'light'] as const)('text in the %s theme can be read', theme => {
  /** Pinned and not, over a black and over a white host application. */
  const panels = (kind: 'main' | 'secondary') =>
    [true, false].flatMap(resident =>
      [black, white].map(host => {
        const visual = getColorPickerSurfaceVisual(resident, kind, theme);
        // The host shows through the base first, and the overlay then lies over both. The dark
        // resident main panel over white has 25.5 per channel after the base at 0.9, and 43.86
        // after white at 0.08.
        const base = mix(host, hexToRgb(visual.baseColor) ?? host, visual.baseOpacity);
        return mix(base, theme === 'dark' ? white : black, visual.overlayOpacity);
      }),
    );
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
    [
      'a tooltip',
      panels('main'),
      getFloatingBackground('tooltip', theme),
      COLOR_PICKER_TOOLTIP_BUBBLE.color,
    ],
  ])('on %s', (_, backgrounds, surface, textColor) => {
    for (const background of backgrounds) {
      // Rows without a surface have their text directly on the panel.
      const behindText = surface ? paint(background, surface) : background;
      expect(contrast(paint(behindText, textColor), behindText)).toBeGreaterThan(4.5);
    }
  });

  test.each(['menu', 'dialog', 'numberKeyboard', 'notice', 'draggedItem'] as const)(
    'on the surface "%s", over any colour',
    surface => {
      // Black and white are the extremes: any other colour below gives channels between the
      // results of these two.
      for (const below of [black, white]) {
        const behindText = paint(below, getFloatingBackground(surface, theme));
        expect(contrast(paint(behindText, text), behindText)).toBeGreaterThan(4.5);
      }
    },
  );
});

test.each([true, false])(
  'over a dark panel (resident: %s) each layer is clearly lighter',
  resident => {
    const { baseColor, overlayOpacity } = getColorPickerSurfaceVisual(resident, 'main', 'dark');
    // The base is a hex colour, so `paint` takes it as opaque and `baseOpacity` plays no part
    // here.
    const panel = mix(paint(black, baseColor), white, overlayOpacity);
    const layers = [
      panel,
      mix(panel, white, 0.08),
      paint(black, getFloatingBackground('menu', 'dark', resident)),
      paint(black, getFloatingBackground('tooltip', 'dark', resident)),
    ];
    // `slice(1)` shifts the list by one, so `layers[index]` is the layer before `layer`. Four
    // layers give three steps, and the smallest decides.
    const steps = layers.slice(1).map((layer, index) => contrast(layer, layers[index] as Rgb));
    expect(Math.min(...steps)).toBeGreaterThan(1.15);
  },
);
