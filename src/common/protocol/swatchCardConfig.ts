import { z } from 'zod';

/**
 * The list that all pickers share, or null until it is known. The main process puts the device service's
 * list there, and pages what the user makes of it: so the newest counts, however late a page is.
 */
export const SWATCH_CARDS_SIGNAL_KEY = 'store.swatch-cards';

/** One colour of a card, in OKLCH. */
const swatchCardColorConfigSchema = z.object({
  l: z.number(),
  c: z.number(),
  h: z.number(),
  name: z.string().nullish(),
});

export const swatchCardConfigSchema = z.object({
  id: z.int().min(0),
  title: z.string(),
  image: z.string().nullish(),
  colors: z.array(swatchCardColorConfigSchema),
});
