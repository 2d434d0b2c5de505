/*
 * Turns the state of a colour slot into the CSS strings that draw it, and translates between slot
 * kinds and colour targets. The drawing functions keep no state: theme, hover and selection come
 * in with each call, and a missing theme becomes DEFAULT_THEME. Light surfaces get black tints,
 * dark ones white, except for the inner shadow, which is black in both.
 */
import { type ColorPickTheme, DEFAULT_THEME } from '../../../../common/picker/theme';
import type { ColorPickCurrentTarget } from '../../color/fullColorInfo';

export type ColorSlotKind = 'foreground' | 'background' | 'transparent';

export function colorSlotKindToTarget(kind: ColorSlotKind): ColorPickCurrentTarget {
  if (kind === 'background') return 'BACK';
  return kind === 'transparent' ? 'TRANSPARENT' : 'FORE';
}

export function colorSlotTargetToKind(target: ColorPickCurrentTarget): ColorSlotKind {
  if (target === 'BACK') return 'background';
  return target === 'TRANSPARENT' ? 'transparent' : 'foreground';
}

const COLOR_SLOT_BORDER_ALPHA = { selected: 0.65, hovered: 0.25, default: 0.15 } as const;
const COLOR_SLOT_BORDER_ALPHA_SELECTED_LIGHT = 0.35;
const COLOR_SLOT_BORDER_ALPHA_LIGHT_HOVER = 0.15;
const COLOR_SLOT_BORDER_ALPHA_LIGHT_DEFAULT = 0.08;

const borderAlphas = {
  dark: COLOR_SLOT_BORDER_ALPHA,
  light: {
    selected: COLOR_SLOT_BORDER_ALPHA_SELECTED_LIGHT,
    hovered: COLOR_SLOT_BORDER_ALPHA_LIGHT_HOVER,
    default: COLOR_SLOT_BORDER_ALPHA_LIGHT_DEFAULT,
  },
};

export function getColorSlotBorderColor(
  hovered: boolean,
  selected: boolean,
  theme: ColorPickTheme = DEFAULT_THEME,
): string {
  const base = theme === 'light' ? '0,0,0' : '255,255,255';
  // Selection outranks hover: a slot that is both, in the light theme, gets rgba(0,0,0,0.35).
  const state = selected ? 'selected' : hovered ? 'hovered' : 'default';
  return `rgba(${base},${borderAlphas[theme][state]})`;
}

/** Sets a slot off from the panel when it holds the panel's own colour. */
export function getColorSlotInnerShadow(theme: ColorPickTheme = DEFAULT_THEME): string {
  return `inset 0 0 0 1px ${theme === 'light' ? 'rgba(0,0,0,0.08)' : 'rgba(0,0,0,0.05)'}`;
}

const CHECK_SIZE = 4;

/** A checkerboard, shifted to the right by `offsetX`. */
export function getColorSlotTransparentBackground(
  theme: ColorPickTheme = DEFAULT_THEME,
  offsetX = 0,
): string {
  const check = theme === 'light' ? 'rgba(0,0,0,0.15)' : 'rgba(255,255,255,0.25)';
  const tile = 2 * CHECK_SIZE;
  // The pattern repeats after half a turn, so a tile of 8px shows four squares of 4px, checks and
  // gaps in turn. A negative offset shifts it to the left.
  return `repeating-conic-gradient(${check} 0 25%, transparent 0 50%) ${offsetX}px 0 / ${tile}px ${tile}px`;
}
