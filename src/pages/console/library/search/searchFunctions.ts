import {
  BuildInTreeNodeType,
  type BuiltInFunctionConfig,
  type BuiltInTreeNode,
} from '../../../../common/preset/builtIn';
import { foldForSearch } from '../../../kit/translations';
import type { BuiltInKeyType } from '../../presets/keyConfigReads';
import {
  type BuiltInFunctions,
  getBuiltInFunctionConfigByTreeNode,
  suitsKeyType,
} from '../tree/treeNodes';
import { findShortcutSearchMatch } from './findShortcutSearchMatch';
import { getBuiltInFunctionShortcutBySystemLanguage } from './functionShortcut';
import { logShortcutSearch } from './logShortcutSearch';

export interface BuiltInSearchResult {
  node: BuiltInTreeNode;
  title: string;
}

export interface BuiltInShortcutSearchResult extends BuiltInSearchResult {
  /** The shortcut that matched, as the data writes it. */
  shortcutKey: string;
}

interface BuiltInSearch {
  nodes: readonly BuiltInTreeNode[];
  functions: BuiltInFunctions;
  keyType: BuiltInKeyType | null;
  getText: (node: BuiltInTreeNode) => string;
  /** What was typed. */
  query: string;
  /** The token of the key pressed last; empty for none. */
  shortcutKey: string;
  systemLanguageCode: string;
}

interface FoundFunction extends BuiltInSearchResult {
  config: BuiltInFunctionConfig;
}

export interface BuiltInSearchResults {
  shortcutResult: BuiltInShortcutSearchResult | null;
  fnResults: BuiltInSearchResult[];
  /** Something is searched for, found or not. */
  isOpen: boolean;
}

/** Functions by their names, and the one that the pressed key calls in the host application. */
export function createBuiltInMixedSearchResults(search: BuiltInSearch): BuiltInSearchResults {
  const functions = listFunctions(search.nodes, search);
  const query = foldForSearch(search.query);
  const shortcutResult = searchByShortcut(functions, search);
  return {
    shortcutResult,
    fnResults: query
      ? searchByText(functions, query).filter(({ node }) => node.id !== shortcutResult?.node.id)
      : [],
    isOpen: query !== '' || shortcutResult !== null,
  };
}

/** In the order of the tree, only those for the key type. */
function listFunctions(
  nodes: readonly BuiltInTreeNode[],
  search: Pick<BuiltInSearch, 'functions' | 'keyType' | 'getText'>,
): FoundFunction[] {
  return nodes.flatMap(node => {
    if (node.type !== BuildInTreeNodeType.Function) {
      return listFunctions(node.children ?? [], search);
    }
    const config = getBuiltInFunctionConfigByTreeNode(search.functions, node);
    return config && suitsKeyType(config, search.keyType)
      ? [{ node, config, title: search.getText(node) }]
      : [];
  });
}

/** Whole names first, then those that hold every word. */
function searchByText(functions: FoundFunction[], query: string): BuiltInSearchResult[] {
  const words = query.split(' ');
  const found = functions
    .map(({ node, title }) => ({ node, title, name: foldForSearch(title) }))
    .filter(({ name }) => words.every(word => name.includes(word)));
  return [
    ...found.filter(({ name }) => name === query),
    ...found.filter(({ name }) => name !== query),
  ].map(({ node, title }) => ({ node, title }));
}

/** The function that the key calls alone, else the first that it calls together with others. */
function searchByShortcut(
  functions: FoundFunction[],
  { shortcutKey, systemLanguageCode }: BuiltInSearch,
): BuiltInShortcutSearchResult | null {
  if (!shortcutKey) return null;
  const matches = functions.flatMap(({ node, title, config }) => {
    const text = getBuiltInFunctionShortcutBySystemLanguage(config, systemLanguageCode) ?? '';
    const match = findShortcutSearchMatch(text, shortcutKey);
    if (!match) return [];
    return [{ matchType: match.matchType, result: { node, title, shortcutKey: match.shortcut } }];
  });
  const match = matches.find(({ matchType }) => matchType === 'exact') ?? matches[0];
  logShortcutSearch({ shortcutKey, systemLanguageCode, matches, match });
  return match?.result ?? null;
}
