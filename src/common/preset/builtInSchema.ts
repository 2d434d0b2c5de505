/*
 * Reads the files of built-in functions and the list of applications so that one damaged entry
 * costs only itself. Entries that don't fit drop out of their list or record, optional fields
 * become undefined, and content of the wrong shape altogether reads as empty.
 */
import { z } from 'zod';
import type {
  BuildInSceneData,
  BuildInSceneManifest,
  BuiltInFunctionConfig,
  BuiltInTreeNode,
} from './builtIn';
import { ifFitting, listOf, recordOf } from './storedContent';

const text = ifFitting(z.string());
const texts = { textId: text, textValue: text, text };

/**
 * Lazy because a node's children are nodes again, and treeNode isn't assigned yet while this
 * object is built. A node without a text as type drops out together with its children.
 */
const treeNode: z.ZodType<BuiltInTreeNode> = z.looseObject({
  ...texts,
  type: z.string() as unknown as z.ZodType<BuiltInTreeNode['type']>,
  id: ifFitting(z.number()),
  key: text,
  name: text,
  children: ifFitting(z.lazy(() => listOf(treeNode))),
});

const functionConfig: z.ZodType<BuiltInFunctionConfig> = z.looseObject({
  ...texts,
  id: z.number(),
  keyType: text as unknown as z.ZodType<BuiltInFunctionConfig['keyType']>,
  localeShortcuts: ifFitting(recordOf(z.string())),
  systemLocaleShortcut: text,
  shortcut: ifFitting(z.looseObject({ default: text })),
});

/** The content of one application's file. */
export const builtInSchema: z.ZodType<BuildInSceneData> = z
  .looseObject({
    tree: ifFitting(listOf(treeNode)),
    functions: ifFitting(recordOf(functionConfig)),
  })
  .catch({});

/**
 * An entry needs its id; a missing alias becomes an empty text.
 */
export const sceneManifestsSchema: z.ZodType<BuildInSceneManifest[]> = listOf(
  z.looseObject({ id: z.string(), alias: z.string().catch(''), aliasTextId: text }),
).catch([]);
