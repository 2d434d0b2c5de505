import { z } from 'zod';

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
export type SwatchCardConfig = z.infer<typeof swatchCardConfigSchema>;
