/*
 * Describes the colour picker's settings as they are exchanged with the device service: window and
 * picker modes, tabs, preferences and the reports on panels. Unlike the preset schemas, these
 * don't repair: one value out of range makes the whole parse fail. Most objects are loose, so
 * fields unknown here survive a parse and can be written back.
 */
import { z } from 'zod';
import {
  colorPickApplications,
  colorWheelTypes,
  hiddenColorPanelTypes,
} from './deviceServiceTexts';
import { monitorLocationsSchema } from './monitorLocations';

const colorPickWindowModeTemporary = 'temporary';
const colorPickWindowModeResident = 'resident';
export const colorPickWindowModeSchema = z.enum([
  colorPickWindowModeTemporary,
  colorPickWindowModeResident,
]);
export type ColorPickWindowMode = z.infer<typeof colorPickWindowModeSchema>;

/**
 * The texts that javaComponentTypeToColorPickMode returns. There is none for VHSV, whose wheels
 * count as "hsv".
 */
export const colorPickModeSchema = z.enum(['hsv', 'hsl', 'cmyk', 'full']);
export type ColorPickMode = z.infer<typeof colorPickModeSchema>;

export type ColorPickApplication = (typeof colorPickApplications)[number];
/** The device service also writes "udm"; parsing turns it into the code that is stored and compared. */
export const colorPickApplicationSchema = z.preprocess(
  (value: ColorPickApplication | 'udm') => (value === 'udm' ? 'UDM' : value),
  z.enum(colorPickApplications),
);

/** The component types that a mode change may name; tab lists take any text. */
export const colorPickJavaComponentTypeSchema = z.enum([
  ...colorWheelTypes,
  ...hiddenColorPanelTypes,
  'rgb-slider',
  'hsl-slider',
  'hsv-slider',
  'lab-slider',
  'lch-slider',
  'cmyk-slider',
  'history',
  'color-slot',
]);
export type ColorPickJavaComponentType = z.infer<typeof colorPickJavaComponentTypeSchema>;

/** A tab as the device service stores it; height -1 lets the panel size itself. */
const colorPickTabConfigSchema = z.object({
  height: z.int().default(-1),
  components: z.array(z.string()),
});
export type ColorPickTabConfig = z.infer<typeof colorPickTabConfigSchema>;
/**
 * In a tab, only a missing height becomes -1, while null is refused. The components must be there,
 * though the list may be empty.
 */
export const colorPickTabsSchema = z.array(colorPickTabConfigSchema);

/**
 * Each setting may be null or missing. The scroll settings are whole numbers within limits, so a
 * scrollSpeed of 3 or 1.5 fails; the slider settings take any number. The reverse switches are
 * numbers too, not booleans.
 */
const colorPickPreferenceSchema = z.looseObject({
  switchKeyIndex: z.int().nullish(),
  sliderKeyIndex: z.int().nullish(),
  sliderSpeed: z.number().nullish(),
  sliderVibrance: z.number().nullish(),
  sliderReverse: z.number().nullish(),
  scrollKeyIndex: z.int().nullish(),
  scrollSpeed: z.int().min(0).max(2).nullish(),
  scrollVibrance: z.int().min(0).max(2).nullish(),
  scrollReverse: z.int().min(0).max(1).nullish(),
  isAnimate: z.boolean().nullish(),
});
export type ColorPickPreference = z.infer<typeof colorPickPreferenceSchema>;

/**
 * Serves both the temporary and the resident window, so a new field or limit applies to both.
 */
const colorPickModeConfigSchema = z.looseObject({
  panelSize: z.int().min(0).max(2).nullish(),
  theme: z.int().nullish(),
  openDirection: z.int().nullish(),
  isResident: z.boolean().nullish(),
  locations: monitorLocationsSchema.nullish(),
  tabs: colorPickTabsSchema.nullish(),
});
export type ColorPickModeConfig = z.infer<typeof colorPickModeConfigSchema>;

export const colorPickConfigSchema = z.looseObject({
  preference: colorPickPreferenceSchema.nullish(),
  tempModeConfig: colorPickModeConfigSchema.nullish(),
  residentModeConfig: colorPickModeConfigSchema.nullish(),
});
/**
 * The same schema object under a second name; a change to one is a change to both.
 */
export const colorPickConfigItemSchema = colorPickConfigSchema;
export type ColorPickConfig = z.infer<typeof colorPickConfigSchema>;

/** A preset of the controller whose panels show swatch cards. */
const colorPickDangerousPanelReportSchema = z.looseObject({
  isCurrentPreset: z.boolean().default(false),
  presetId: z.int().default(-1),
  presetName: z.string().default(''),
  swatchCardIds: z.array(z.int()).default([]),
});
export type ColorPickDangerousPanelReport = z.infer<typeof colorPickDangerousPanelReportSchema>;
/**
 * The list itself may be null or missing. An empty report in it reads as not current, with preset
 * id -1, no name and no cards.
 */
export const colorPickDangerousPanelReportsSchema = z
  .array(colorPickDangerousPanelReportSchema)
  .nullish();
