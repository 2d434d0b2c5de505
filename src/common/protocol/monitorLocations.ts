import { z } from 'zod';

const monitorRelativeLocSchema = z.object({ x: z.number(), y: z.number() });

/** Where a pinned window stood, relative to the corner of the display that held it. */
const monitorLocationSchema = z.object({
  monitorCount: z.int(),
  index: z.int(),
  isPrimary: z.boolean(),
  relativeLoc: monitorRelativeLocSchema,
  extraFlag: z.int(),
});
export type MonitorLocation = z.infer<typeof monitorLocationSchema>;

/** One remembered place for each number of connected displays ("1", "2", …). */
export const monitorLocationsSchema = z.record(z.string(), monitorLocationSchema);
export type MonitorLocations = z.infer<typeof monitorLocationsSchema>;
