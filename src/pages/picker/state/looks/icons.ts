/*
 * Describes icons as data: each export hands createMvIcon a name and a list of shapes, which are
 * drawn in the order of the list. Strokes come from `line`, which takes SVG path data, often with
 * several subpaths in one string; other shapes are written as a tag, its attributes and, for
 * groups, their children. The coordinates belong to a square of 48 with its middle at 24,24. The
 * name given here has to fit the export, as icons.test.ts compares displayName with it.
 */
import { createMvIcon } from '../../../kit/icons/createMvIcon';
import type { IconNode } from '../../../kit/icons/drawIcon';
import { iconColor, line } from '../../../kit/icons/line';

// Signs

export const MvSecAdd = createMvIcon('sec-add', [line('M24 10v28M10 24h28')]);
export const MvCppReduceLine = createMvIcon('cpp-reduce-line', [line('M12 24h24', { width: 5 })]);
/**
 * Two subpaths: a rounded square from 6 to 42 and a plus from 15 to 33, both around the middle.
 */
export const MvCppAddLine = createMvIcon('cpp-add-line', [
  line(
    'M12 6h24a6 6 0 0 1 6 6v24a6 6 0 0 1-6 6H12a6 6 0 0 1-6-6V12a6 6 0 0 1 6-6zM24 15v18M15 24h18',
  ),
]);
export const MvColorCrossLarge = createMvIcon('color-cross-large', [
  line('M10 10l28 28M38 10 10 38'),
]);
export const MvCheckMark = createMvIcon('check-mark', [line('M8 25l11 11 21-23')]);
/**
 * This chevron and the next mirror each other within the same box, 11 to 37 across and 18 to 31
 * down, so swapping one for the other does not shift the picture.
 */
export const MvCppExpandupwards = createMvIcon('cpp-expandupwards', [line('M11 31l13-13 13 13')]);
export const MvCppExpandBelow = createMvIcon('cpp-expand-below', [line('M11 18l13 13 13-13')]);
export const MvCppBackLine = createMvIcon('cpp-back-line', [line('M30 11 17 24l13 13')]);
/** A bullet before a title. */
export const Mv6VPointFilled = createMvIcon('6-v-point-filled', [
  ['path', { d: 'M34 24a10 10 0 1 1-20 0 10 10 0 0 1 20 0z', fill: iconColor }],
]);
/**
 * The bars lie 12 apart.
 */
export const MvCppHamburgerMore = createMvIcon('cpp-Hamburger-more', [
  line('M8 10.8h32M8 22.8h32M8 34.8h32'),
]);

// Actions

export const MvColorSettingLine = createMvIcon('color-setting-line', [
  line(
    'M20.1 9.5L20.9 4.7L27.1 4.7L27.9 9.5L31.5 11L35.4 8.2L39.8 12.6L37 16.5L38.5 20.1L43.3 20.9L43.3 27.1L38.5 27.9L37 31.5L39.8 35.4L35.4 39.8L31.5 37L27.9 38.5L27.1 43.3L20.9 43.3L20.1 38.5L16.5 37L12.6 39.8L8.2 35.4L11 31.5L9.5 27.9L4.7 27.1L4.7 20.9L9.5 20.1L11 16.5L8.2 12.6L12.6 8.2L16.5 11zM30 24a6 6 0 1 1-12 0 6 6 0 0 1 12 0z',
  ),
]);
/**
 * A column of 16 by 36 on the left and two blocks of 14 by 14 on the right. The lower block starts
 * at 28, so it ends at 42 like the column.
 */
export const MvComponentLayout = createMvIcon('component-layout', [
  line(
    'M10 6h8a4 4 0 0 1 4 4v28a4 4 0 0 1-4 4h-8a4 4 0 0 1-4-4V10a4 4 0 0 1 4-4zM32 6h6a4 4 0 0 1 4 4v6a4 4 0 0 1-4 4h-6a4 4 0 0 1-4-4v-6a4 4 0 0 1 4-4zM32 28h6a4 4 0 0 1 4 4v6a4 4 0 0 1-4 4h-6a4 4 0 0 1-4-4v-6a4 4 0 0 1 4-4z',
  ),
]);
export const MvDeletePanelLine = createMvIcon('Delete-Panel-line', [
  line(
    'M7 13h34M17 13V9a3 3 0 0 1 3-3h8a3 3 0 0 1 3 3v4M11 13l2 26a3 3 0 0 0 3 3h16a3 3 0 0 0 3-3l2-26M20 21v13M28 21v13',
  ),
]);
export const MvRenameLine = createMvIcon('rename-line', [
  line('M8 40l2-10L32 8a4 4 0 0 1 5.7 0l2.3 2.3a4 4 0 0 1 0 5.7L18 38zM27 13l8 8'),
]);
/**
 * The second arrow is the first one turned by half a circle around 24,24: the tip at 40,13 becomes
 * 8,35. Moving a point of one means moving its counterpart to 48 minus each coordinate.
 */
export const MvReplaceLine = createMvIcon('replace-line', [
  line('M7 22v-3a6 6 0 0 1 6-6h27M32 5l8 8-8 8M41 26v3a6 6 0 0 1-6 6H8M16 27l-8 8 8 8'),
]);
export const MvPictureLine = createMvIcon('picture-line', [
  line(
    'M11 7h26a4 4 0 0 1 4 4v26a4 4 0 0 1-4 4H11a4 4 0 0 1-4-4V11a4 4 0 0 1 4-4zM7 34l10-10 8 8 5-5 11 10M34 17a3 3 0 1 1-6 0 3 3 0 0 1 6 0z',
  ),
]);
/**
 * The outline of the board starts at 16 and ends at 32, the two sides of the clip, and so stays
 * open behind it.
 */
export const MvPasteLine = createMvIcon('paste-line', [
  line(
    'M18 5h12a2 2 0 0 1 2 2v4a2 2 0 0 1-2 2H18a2 2 0 0 1-2-2V7a2 2 0 0 1 2-2zM16 9h-4a4 4 0 0 0-4 4v26a4 4 0 0 0 4 4h24a4 4 0 0 0 4-4V13a4 4 0 0 0-4-4h-4M17 23h14M17 32h9',
  ),
]);
/** Turns while something is being prepared. */
export const MvRotateFastLine = createMvIcon('rotate-fast-line', [
  line('M41 24a17 17 0 1 1-5.5-12.5M37 4v9h-9'),
]);

/**
 * Head and body of the pin. The data ends in a complete command, so another subpath can be
 * appended directly, as both icons below do with the needle.
 */
const pin = 'M16 6h16M19 6v13l-7 7v4h24v-4l-7-7V6';

/**
 * The fill colours the body; the needle is a single straight line and has no area to fill.
 */
export const MvColorFixed = createMvIcon('color-fixed', [
  line(`${pin}M24 30v13`, { fill: iconColor }),
]);
/**
 * The turn is around the middle of the square, which keeps the slanted pin in place; without the
 * centre it would swing around the top left corner.
 */
export const MvColorNotFixed = createMvIcon('color-not-fixed', [
  ['g', { transform: 'rotate(45 24 24)' }, [line(`${pin}M24 30v13`)]],
]);

// Components of the workspace

const ring = 'M43 24a19 19 0 1 1-38 0 19 19 0 0 1 38 0z';

/** A hue ring with its mark. */
export const MvColorWheelMode = createMvIcon('color-wheel-mode', [
  line(`${ring}M35 24a11 11 0 1 1-22 0 11 11 0 0 1 22 0zM24 5v8`),
]);
/** The channels of a colour as parts of a wheel. */
export const MvColorWheel = createMvIcon('color-wheel', [
  line(`${ring}M24 24V5M24 24l16.5 9.5M24 24 7.5 33.5`),
]);
export const MvColorGroove = createMvIcon('Color-groove', [
  line('M11 16h8a8 8 0 0 1 0 16h-8a8 8 0 0 1 0-16zM44 24a5 5 0 1 1-10 0 5 5 0 0 1 10 0z'),
]);
export const MvColorHistory2 = createMvIcon('color-history2', [
  line('M7 8v10h10M7.8 17.6A17.5 17.5 0 1 1 6.5 26M24 15v10l7 4'),
]);
export const MvSwatch = createMvIcon('swatch', [
  line(
    'M9 6h8a3 3 0 0 1 3 3v26a7 7 0 0 1-14 0V9a3 3 0 0 1 3-3zM20 14.5l5-5a3 3 0 0 1 4.2 0l6.3 6.3a3 3 0 0 1 0 4.2L18 38.5M31 28h8a3 3 0 0 1 3 3v8a3 3 0 0 1-3 3H13M13 34v.1',
  ),
]);
export const MvCppSwatchLine = createMvIcon('cpp-swatch-line', [
  line(
    'M13 6h22a4 4 0 0 1 4 4v28a4 4 0 0 1-4 4H13a4 4 0 0 1-4-4V10a4 4 0 0 1 4-4zM9 29h30M16 35.5h8',
  ),
]);

/**
 * Closed by z, so that the same path serves as an outline and as a filled shape.
 */
const mountain = 'M5 39 18 13l8 15 5-8 12 19z';

export const MvMountainLine = createMvIcon('mountain-line', [line(mountain)]);
export const MvMountainFill = createMvIcon('mountain-fill', [line(mountain, { fill: iconColor })]);

// Shapes of the colour wheel

export const MvColorPickerRectangle = createMvIcon('color-picker-rectangle', [
  line(ring),
  line('M17 16h14a1 1 0 0 1 1 1v14a1 1 0 0 1-1 1H17a1 1 0 0 1-1-1V17a1 1 0 0 1 1-1z'),
]);
export const MvColorPickerRectangleV = createMvIcon('color-picker-rectangle-V', [
  line(
    'M11 6h26a5 5 0 0 1 5 5v26a5 5 0 0 1-5 5H11a5 5 0 0 1-5-5V11a5 5 0 0 1 5-5zM16 16l8 17 8-17',
  ),
]);
export const MvColorPickerTriangle = createMvIcon('color-picker-triangle', [
  line(ring),
  line('M18 14.5v19L34.5 24z'),
]);

// Badges, whose colours are the same in both themes

const disc = 'M48 24a24 24 0 1 1-48 0 24 24 0 0 1 48 0z';

/**
 * A white stroke for the sign on a badge. `fill` is set to none because SVG would otherwise fill
 * the open path with black.
 */
function mark(d: string): IconNode {
  return [
    'path',
    {
      d,
      fill: 'none',
      stroke: '#fff',
      'stroke-width': 5,
      'stroke-linecap': 'round',
      'stroke-linejoin': 'round',
    },
  ];
}

/**
 * The disc has to come first, since later shapes are painted over earlier ones.
 */
export const MvCppResultSuccessful = createMvIcon('cpp-result-successful', [
  ['path', { d: disc, fill: '#426bff' }],
  mark('M14 25l7.5 7.5L35 17'),
]);
/**
 * `v.1` is a line of almost no length; its round caps make it a dot about 5 across, the point of
 * the exclamation mark.
 */
export const MvCppResultWarning = createMvIcon('cpp-result-warning', [
  ['path', { d: disc, fill: '#f93' }],
  mark('M24 13v13M24 35v.1'),
]);
export const MvCppResultFailure = createMvIcon('cpp-result-failure', [
  ['path', { d: disc, fill: '#ff5f56' }],
  mark('M16 16l16 16M32 16 16 32'),
]);
/**
 * Disc and sign share one colour here, and the sign stands out only because the disc has a quarter
 * of its opacity.
 */
export const MvEmphasizesFill = createMvIcon('emphasizes-fill', [
  ['path', { d: disc, fill: iconColor, 'fill-opacity': 0.25 }],
  line('M24 13v13M24 35v.1', { width: 5 }),
]);
