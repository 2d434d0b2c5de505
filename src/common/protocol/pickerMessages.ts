/*
 * Describes the data that pickers exchange with the device service, in two groups by direction.
 * The window requests of the service go through `parseColorPickJavaRequestData`, which chooses a
 * schema by the request's type and returns the parsed copy. The other exported schemas are for
 * callers to apply themselves. Many members are nullish, so null and a missing member are both
 * accepted and readers must expect either.
 */
import { z } from 'zod';
import { colorInfoSchema, fullColorInfoSchema } from './colorInfoSchema';
import {
  colorPickApplicationSchema,
  colorPickConfigSchema,
  colorPickDangerousPanelReportsSchema,
  colorPickJavaComponentTypeSchema,
  colorPickModeSchema,
  colorPickTabsSchema,
  colorPickWindowModeSchema,
} from './colorPickConfig';
import {
  colorPickConfigType,
  colorPickTempWindowFollowsJavaRequestType,
  colorPickTempWindowResidentJavaRequestType,
} from './deviceServiceTexts';
import { monitorLocationsSchema } from './monitorLocations';
import { swatchCardConfigSchema } from './swatchCardConfig';

// From the device service.

const colorPickConfigDataSchema = z.object({
  config: colorPickConfigSchema,
  windowMode: colorPickWindowModeSchema.nullish(),
  showWheelGuide: z.boolean().nullish(),
  showLabGuide: z.boolean().nullish(),
  dangerousPanelReports: colorPickDangerousPanelReportsSchema,
});
/**
 * Inferred from the parsed output, so it describes the data after defaults are filled in, not as
 * it was sent.
 */
export type ColorPickConfigData = z.infer<typeof colorPickConfigDataSchema>;

const colorPickTempWindowFollowsDataSchema = z.object({ isFollow: z.boolean() });
const colorPickTempWindowResidentJavaDataSchema = z.object({ isResident: z.boolean() });

/** One operation of the controller: a key, a turn or a movement of the trackball. */
export const colorPickMorvaneOperateDataSchema = z.object({
  key: z.string().nullish(),
  up: z.boolean().nullish(),
  reverse: z.boolean().nullish(),
  rotate: z.boolean().nullish(),
  pos: z.int().nullish(),
  step: z.int().nullish(),
  ballX: z.int().nullish(),
  ballY: z.int().nullish(),
});
/**
 * Each member may be null or missing, and even an empty object passes, so a reader has to check
 * the members it needs.
 */
export type ColorPickMorvaneOperateData = z.infer<typeof colorPickMorvaneOperateDataSchema>;

/**
 * Takes null only: a notification whose data is missing altogether does not match.
 */
export const colorPickModeChangeJavaNotificationDataSchema = z.null();

export const colorPickUpdateColorDataSchema = z.object({
  x: z.int().nullish(),
  y: z.int().nullish(),
  colorInfo: fullColorInfoSchema.nullish(),
});
export type ColorPickUpdateColorData = z.infer<typeof colorPickUpdateColorDataSchema>;

export const appLanguageChangeDataSchema = z.object({
  languageCode: z.int(),
  locale: z.string().min(1),
});

// To the device service.

const colorPickColorSelectedDataSchema = z.object({
  mode: colorPickModeSchema.nullish(),
  application: colorPickApplicationSchema.nullish(),
  isResident: z.boolean().nullish(),
  originalValue: colorInfoSchema,
  originalForeBackValue: fullColorInfoSchema.nullish(),
  isDraggingHue: z.boolean().nullish(),
  isDraggingCenter: z.boolean().nullish(),
  isKnobAdjust: z.boolean().nullish(),
  isChangingTarget: z.boolean().nullish(),
});
/**
 * `originalValue` is the one member that must be there. A flag that is null or missing passes just
 * as false does.
 */
export type ColorPickColorSelectedData = z.infer<typeof colorPickColorSelectedDataSchema>;

/**
 * Here the pair of colours is required, while a selected colour may come without it.
 */
export const colorPickTargetChangeDataSchema = z.object({
  originalForeBackValue: fullColorInfoSchema,
});

/**
 * Strict, as is the component change below, so that one message carries one change. With plain
 * objects, { activeTabIndex: 2, mode: … } would match this first member of the union and lose its
 * `mode` without an error; as it is, each member refuses the key of the other.
 */
const colorPickTabChangeDataSchema = z.strictObject({ activeTabIndex: z.int().min(0) });
/**
 * Only the wrapper around this object is strict; an unknown member in here is dropped, not
 * refused.
 */
const colorPickComponentModeChangeSchema = z.object({
  tabIndex: z.int().min(0),
  componentType: colorPickJavaComponentTypeSchema,
});
const colorPickComponentModeChangeDataSchema = z.strictObject({
  mode: colorPickComponentModeChangeSchema,
});
export const colorPickModeChangeDataSchema = z.union([
  colorPickTabChangeDataSchema,
  colorPickComponentModeChangeDataSchema,
]);

export const colorPickLayoutEditSaveDataSchema = z.object({ tabs: colorPickTabsSchema });
export const colorPickGetDefaultTabsConfigResultDataSchema = z.object({
  tabs: colorPickTabsSchema,
});

export const colorPickUpdateSwatchCardsConfigDataSchema = z.object({
  swatchCards: z.array(swatchCardConfigSchema),
});

/**
 * Both members may be missing, so a status can be sent without places and places without a status.
 */
const colorPickTempWindowResidentElectronDataSchema = z.object({
  status: z.enum(['on', 'off']).nullish(),
  locations: monitorLocationsSchema.nullish(),
});
export type ColorPickTempWindowResidentElectronData = z.infer<
  typeof colorPickTempWindowResidentElectronDataSchema
>;

/** What a page takes, and so answers, of a window request's data; throws when it does not match. */
export function parseColorPickJavaRequestData(type: string, data: unknown): unknown {
  // Each case returns a new object without the unknown members of its top level. A type that gets
  // a schema needs its own case here, or its data stays unchecked.
  switch (type) {
    case colorPickConfigType:
      return colorPickConfigDataSchema.parse(data);
    case colorPickTempWindowFollowsJavaRequestType:
      return colorPickTempWindowFollowsDataSchema.parse(data);
    case colorPickTempWindowResidentJavaRequestType:
      return colorPickTempWindowResidentJavaDataSchema.parse(data);
    default:
      // An unknown type is no error: its data goes back as the very same object, neither checked
      // nor copied.
      return data;
  }
}
