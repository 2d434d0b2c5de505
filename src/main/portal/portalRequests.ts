import { z } from 'zod';
import type { PortalPositionOptions } from '../../common/portalRecords';

const flag = (fallback: boolean) => z.boolean().catch(fallback);

/** What does not make sense in it comes to light when the place is computed. */
export const positionSchema = z.custom<PortalPositionOptions>(
  value => typeof value === 'object' && value !== null,
);

/** Whatever is wrong or missing gets its default; only the number of the show is needed. */
export const showOptionsSchema = z.object({
  requestId: z.number(),
  width: z.unknown(),
  height: z.unknown(),
  position: positionSchema.optional().catch(undefined),
  parentWindow: z.literal('parent').nullish().catch(undefined),
  detachParentOnWindows: flag(false),
  alwaysOnTop: flag(false),
  alwaysOnTopLevel: z
    .enum(['normal', 'floating', 'modal-panel', 'pop-up-menu', 'screen-saver'])
    .optional()
    .catch(undefined),
  alwaysOnTopRelativeLevel: z.number().optional().catch(undefined),
  ignoreMouseEvents: flag(false),
  focusable: z.boolean().optional().catch(undefined),
  hideOnParentMove: flag(false),
  followParentMove: flag(true),
});

export type CheckedShowOptions = z.infer<typeof showOptionsSchema>;

export const hideOptionsSchema = z.object({
  requestId: z.number().catch(0),
  deferDuringParentMove: flag(true),
});
