/*
 * Checks colours as messages carry them: one colour in up to nine colour spaces, and the set of
 * three colours with the one in use. Numbers are checked for their type but not for a range, and
 * fields not named here are stripped when parsing.
 */
import { z } from 'zod';
import { colorOriginalTypes } from '../color/colorInfo';

const colorOriginalTypeSchema = z.enum(colorOriginalTypes);

/**
 * The next three shapes each serve two spaces, so a change to one reaches both, as with hsvValue
 * and vhsvValue.
 */
const hsv = z.object({ h: z.number(), s: z.number(), v: z.number() });
const lab = z.object({ l: z.number(), a: z.number(), b: z.number() });
const lch = z.object({ l: z.number(), c: z.number(), h: z.number() });

/** One colour as it travels: the sender may leave out any space but the one it edited. */
export const colorInfoSchema = z.object({
  originalType: colorOriginalTypeSchema,
  hsvValue: hsv.nullish(),
  hslValue: z.object({ h: z.number(), s: z.number(), l: z.number() }).nullish(),
  rgbValue: z.object({ r: z.int(), g: z.int(), b: z.int() }).nullish(),
  cmykValue: z.object({ c: z.number(), m: z.number(), y: z.number(), k: z.number() }).nullish(),
  labValue: lab.nullish(),
  vhsvValue: hsv.nullish(),
  lchValue: lch.nullish(),
  oklabValue: lab.nullish(),
  oklchValue: lch.nullish(),
});

const colorPickCurrentTargetSchema = z.enum(['FORE', 'BACK', 'TRANSPARENT']);

/**
 * All three colours are required, whichever one currentTarget names.
 */
export const fullColorInfoSchema = z.object({
  foreColor: colorInfoSchema,
  backColor: colorInfoSchema,
  transparentColor: colorInfoSchema,
  currentTarget: colorPickCurrentTargetSchema,
});
