/*
 * Reads the scene list with its presets and sub-presets. Scenes and presets are kept only if they
 * have a numeric id; their other fields fall back to neutral values, and content that is no list
 * gives an empty one.
 */
import { z } from 'zod';
import type { SceneListEntry, ScenePresetEntry } from './sceneList';
import { ifFitting, listOf } from './storedContent';

const text = z.string().catch('');
const presetEntry = { tableId: z.number(), name: text, pluginId: z.number().catch(-1) };

/**
 * Sub-presets are read with the plain fields alone, which ends the nesting after one level.
 */
const preset: z.ZodType<ScenePresetEntry> = z.looseObject({
  ...presetEntry,
  subPresets: ifFitting(listOf(z.looseObject(presetEntry))),
});

/** The content of the scene list's file. */
export const sceneListSchema: z.ZodType<SceneListEntry[]> = listOf(
  z.looseObject({
    sceneId: z.number(),
    selectedTableId: z.number().catch(-1),
    selected: z.boolean().catch(false),
    processName: text,
    processFullPath: text,
    processFriendlyName: text,
    presets: ifFitting(listOf(preset)),
  }),
).catch([]);
