import { z } from 'zod';
import type {
  ColorPickApplyLayoutOptions,
  ColorPickLayoutMetrics,
  ColorPickResidentModeRequest,
  ColorPickUserResizeRequest,
  ColorPickVisiblePanel,
  ColorPickWindowConfig,
} from '../../common/picker/windowRecords';
import {
  colorPickApplicationSchema,
  colorPickModeSchema,
  colorPickWindowModeSchema,
} from '../../common/protocol/colorPickConfig';
import { monitorLocationsSchema } from '../../common/protocol/monitorLocations';

// What picker pages send ends in calls to the window system, which takes finite numbers only. A field
// that a request can do without counts as missing when it is wrong.

const optionalNumber = z.number().optional().catch(undefined);
const flag = z.boolean().optional().catch(undefined);
const pointSchema = z.object({ x: z.number(), y: z.number() });

export const centerOffsetSchema = pointSchema;

export const positionReportSchema = pointSchema.extend({ dragging: flag });

export const boundsSchema = pointSchema.extend({ width: z.number(), height: z.number() });

export const applyLayoutOptionsSchema: z.ZodType<ColorPickApplyLayoutOptions> = z
  .object({ animate: flag, immediate: flag, defer: flag })
  .catch({});

export const layoutMetricsSchema: z.ZodType<ColorPickLayoutMetrics> = z.object({
  contentWidth: z.number().catch(0),
  contentHeight: z.number().catch(0),
  layoutMode: z.enum(['work', 'edit']),
  minContentHeight: optionalNumber,
  pickerCenterOffset: pointSchema.optional().catch(undefined),
  visibleContentHeight: optionalNumber,
  visibleContentOffsetY: optionalNumber,
  visibleContentAnchor: z.enum(['top', 'center', 'bottom']).optional().catch(undefined),
});

export const residentModeRequestSchema: z.ZodType<ColorPickResidentModeRequest> = z.object({
  isResident: z.boolean(),
  mode: colorPickModeSchema.optional().catch(undefined),
  residentX: optionalNumber,
  residentY: optionalNumber,
});

export const visiblePanelSchema: z.ZodType<ColorPickVisiblePanel> = z.object({
  panelTop: z.number(),
  panelHeight: z.number(),
  shadowMargin: z.number(),
});

export const userResizeRequestSchema: z.ZodType<ColorPickUserResizeRequest> = z.object({
  edge: z.enum(['top', 'bottom']).catch('bottom'),
  pointerType: z.enum(['pen', 'mouse']).catch('mouse'),
  pointerScreenY: z.number().catch(Number.NaN),
  minHeight: z.number().catch(1),
  naturalHeight: z.number().catch(Number.NaN),
  tabId: z.string(),
  outerVerticalInset: z.number().catch(0),
});

const windowConfigSchema = z.looseObject({
  color: z.string().optional(),
  mode: colorPickModeSchema.optional(),
  width: z.number().optional(),
  height: z.number().optional(),
  isResident: z.boolean().optional(),
  windowMode: colorPickWindowModeSchema.nullish(),
  application: colorPickApplicationSchema.optional(),
  openDirection: z.number().nullish(),
  locations: monitorLocationsSchema.nullish(),
  residentX: z.number().nullish(),
  residentY: z.number().nullish(),
});

/** The record as it came: a page may keep fields of its own in the configuration. */
export function readWindowConfig(value: unknown): Partial<ColorPickWindowConfig> | undefined {
  return windowConfigSchema.safeParse(value).success
    ? (value as Partial<ColorPickWindowConfig>)
    : undefined;
}
