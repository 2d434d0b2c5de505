/*
 * Reads the content of a preset file field by field, from single actions up to the whole preset.
 * Damage stays at the smallest part that can be absent: an entry leaves its list, a group leaves
 * its key. The result is partial, so even tableId and name may be missing.
 */
import { z } from 'zod';
import type { ButtonMode, KeyAction, KeyConfig, Speed, Vibration } from './keyConfig';
import type { MorvMenu, Preset, PresetCategory, PresetModuleCard } from './preset';
import { ifFitting, listOf, recordOf } from './storedContent';

/** Numbers with a meaning; one that is not known does nothing. */
const code = <Code extends number>() => z.number() as unknown as z.ZodType<Code>;
/** Missing where it was never set; -1 stands for that, too. */
const level = <Level extends number>() =>
  ifFitting(z.number().min(0) as unknown as z.ZodType<Level>);

const text = z.string().catch('');
/**
 * An absent list of keys reads as an empty one, so callers can loop over it without a check.
 */
const keyIds = listOf(z.number()).catch([]);

/**
 * Only the kind is required. An action of { kind: 1 } reads as id -1 and not reversed.
 */
const action: z.ZodType<KeyAction> = z.looseObject({
  kind: code<KeyAction['kind']>(),
  id: z.number().catch(-1),
  reverse: z.boolean().catch(false),
  shortcut: ifFitting(z.string().nullable()),
});
/**
 * Without a fitting forward action the whole button or rotate group counts as absent, while a
 * damaged reverse action is lost alone.
 */
const sides = { forward: action, reverse: ifFitting(action) };

/**
 * A keyType or configMode that is no number drops the key from keyConfigMap; an unknown number
 * stays.
 */
const keyConfig: z.ZodType<KeyConfig> = z.looseObject({
  keyType: code<KeyConfig['keyType']>(),
  configMode: code<KeyConfig['configMode']>(),
  button: ifFitting(z.looseObject({ ...sides, buttonMode: level<ButtonMode>() })),
  rotate: ifFitting(z.looseObject({ ...sides, speed: level<Speed>(), vib: level<Vibration>() })),
});

const category: z.ZodType<PresetCategory> = z.looseObject({
  name: text,
  items: keyIds,
  foldItems: keyIds,
});
const moduleCard: z.ZodType<PresetModuleCard> = z.looseObject({ type: z.number(), items: keyIds });
const named: z.ZodType<MorvMenu> = z.looseObject({ id: z.number(), name: text });
/**
 * Shared by the menu box itself and by each plug-in's panel.
 */
const menus = { menus: ifFitting(listOf(named)) };

/** The content of a preset file. */
export const presetSchema: z.ZodType<Partial<Preset>> = z
  .looseObject({
    tableId: ifFitting(z.number()),
    name: ifFitting(z.string()),
    plugin: ifFitting(z.looseObject({ pluginId: z.number() })),
    tableMapping: ifFitting(z.looseObject({ keyConfigMap: recordOf(keyConfig) })),
    presetConf: ifFitting(z.looseObject({ categories: listOf(category) })),
    presetDezuder: ifFitting(listOf(moduleCard)),
    macros: ifFitting(listOf(named)),
    morvMenuBox: ifFitting(
      z.looseObject({ ...menus, panels: ifFitting(recordOf(z.looseObject(menus))) }),
    ),
    tags: ifFitting(listOf(z.looseObject({ shortcut: z.string(), desc: text }))),
  })
  .catch({});
