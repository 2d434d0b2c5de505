import {
  type BuildInSceneData,
  type BuildInSceneManifest,
  BuildInTreeNodeType,
  type BuiltInFunctionConfig,
  type BuiltInTreeNode,
  buildInSceneIds,
} from '../../src/common/preset/builtIn';
import { SCENE_MANIFEST_FILE_NAME } from '../../src/common/preset/dataFiles';
import { type Application, applications } from './applications';
import { getFunctions, separator, type TableEntry } from './functionTable';
import { toCompactJson } from './toCompactJson';

/** The files of built-in functions for one system, by name. */
export function createBuiltInFiles(system: 'win' | 'mac'): Map<string, string> {
  const manifest = buildInSceneIds.map((id): BuildInSceneManifest => {
    const { alias, aliasTextId } = applications[id];
    return { id, alias, aliasTextId };
  });
  return new Map([
    [`${SCENE_MANIFEST_FILE_NAME}.json`, toCompactJson(manifest)],
    ...buildInSceneIds.map(
      id => [`${id}.json`, toCompactJson(createData(applications[id], system))] as const,
    ),
  ]);
}

function createData({ functions }: Application, system: 'win' | 'mac'): BuildInSceneData {
  const configs = getFunctions(functions).map(
    ({ id, keyType, textId, shortcut }): BuiltInFunctionConfig => ({
      id,
      keyType,
      textId,
      ...(shortcut[system] && { shortcut: { default: shortcut[system] } }),
    }),
  );
  return {
    tree: createNodes(functions),
    functions: Object.fromEntries(configs.map(config => [config.id, config])),
  };
}

/** Separators are named after their category and their place in it. */
function createNodes(entries: TableEntry[], parent = 'top'): BuiltInTreeNode[] {
  return entries.map((entry, index) => {
    if (entry === separator) {
      return { type: BuildInTreeNodeType.Separator, key: `${parent}-${index}` };
    }
    if ('id' in entry) return { type: BuildInTreeNodeType.Function, id: entry.id };
    const { textId } = entry;
    const children = createNodes(entry.entries, textId);
    return { type: BuildInTreeNodeType.Category, key: textId, textId, children };
  });
}
