import { computed, effect, signal } from '@preact/signals-react';
import type { BuiltInTreeNode } from '../../../../common/preset/builtIn';
import { systemLanguageCode } from '../../../kit/language';
import { keepAim } from '../../../kit/steadyAim';
import {
  selectedPresetKeyId,
  setSelectedPresetKey,
  UNSELECTED_PRESET_KEY_ID,
} from '../../presets/selectedKey';
import {
  builtInFunctionAnchorRequestSignal,
  clearBuiltInFunctionAnchorRequest,
} from '../../resources/builtInFunctionAnchor';
import { setActiveResourceKey } from '../../resources/resources';
import {
  getShortcutTokenFromKeyboardEvent,
  type ShortcutKeyEvent,
} from '../../shortcutText/keyEventToken';
import { createBuiltInMixedSearchResults } from '../search/searchFunctions';
import {
  getBuiltInPanelExpandedPath,
  getBuiltInPanelVisibleChildren,
} from '../tree/panelTreeContext';
import { getBuiltInTreeNodeId } from '../tree/treeNodes';
import { assignFunction } from './assignFunction';
import {
  builtInFunctions,
  builtInTree,
  getNodeText,
  panelTreeContext,
  selectedFunctionNodeId,
  shownKeyType,
} from './panelTree';

/** The function that is to scroll into the middle of its column; a new record for each time. */
export interface AnchorTarget {
  nodeId: string;
}

/** What one open panel remembers: its open categories and its search. */
export type FunctionsPanel = ReturnType<typeof createFunctionsPanel>;

/** How many columns there is something to see in. */
export function currentLevelFromPath(path: readonly string[]): 1 | 2 | 3 {
  if (path.length === 0) return 1;
  return path.length === 1 ? 2 : 3;
}

export function createFunctionsPanel() {
  const getPathToSelected = () =>
    getBuiltInPanelExpandedPath(panelTreeContext.value, selectedFunctionNodeId.value);

  const searchText = signal('');
  /** The key pressed last in the search field. */
  const searchKey = signal('');
  /** The open categories, outermost first. */
  const expandedPath = signal(getPathToSelected());
  const anchorTarget = signal<AnchorTarget | null>(null);

  const searchResults = computed(() =>
    createBuiltInMixedSearchResults({
      nodes: builtInTree.value,
      functions: builtInFunctions.value,
      keyType: shownKeyType.value,
      getText: getNodeText,
      query: searchText.value,
      shortcutKey: searchKey.value,
      systemLanguageCode: systemLanguageCode.value,
    }),
  );

  function showSelectedFunction(): void {
    const nodeId = selectedFunctionNodeId.value;
    if (!nodeId || !panelTreeContext.value.nodeIdToPathMap.has(nodeId)) return;
    expandedPath.value = getPathToSelected();
    anchorTarget.value = { nodeId };
  }

  return {
    searchText,
    searchKey,
    searchResults,
    expandedPath,
    anchorTarget,

    /** Opens the categories around the selected key's function, until the returned function is called. */
    followSelection(): () => void {
      const stopOpening = effect(() => {
        expandedPath.value = getPathToSelected();
      });
      // Others may have asked before the panel was there.
      const stopAnswering = effect(() => {
        const request = builtInFunctionAnchorRequestSignal.value;
        if (request?.keyId !== selectedPresetKeyId.value) return;
        showSelectedFunction();
        clearBuiltInFunctionAnchorRequest(request.token);
      });
      return () => {
        stopOpening();
        stopAnswering();
      };
    },

    endAnchoring(target: AnchorTarget): void {
      // A newer one may be under way.
      if (anchorTarget.peek() === target) anchorTarget.value = null;
    },

    /** Opens or closes a category, or assigns a function. Columns count from 0. */
    chooseNode(node: BuiltInTreeNode, column: number): void {
      const nodeId = getBuiltInTreeNodeId(node);
      const parents = expandedPath.peek().slice(0, column);
      if (getBuiltInPanelVisibleChildren(panelTreeContext.peek(), nodeId).length > 0) {
        const isOpen = expandedPath.peek()[column] === nodeId;
        expandedPath.value = isOpen ? parents : [...parents, nodeId];
        return;
      }
      // Columns to its right close.
      keepAim();
      assignFunction(node);
      // It may stand in other categories, too: the one in which it was chosen stays open.
      if (selectedFunctionNodeId.peek() === nodeId) expandedPath.value = parents;
    },

    /** One level back, or out of the panel. */
    goBack(): void {
      if (expandedPath.peek().length > 0) {
        expandedPath.value = expandedPath.peek().slice(0, -1);
        return;
      }
      clearBuiltInFunctionAnchorRequest();
      setSelectedPresetKey(UNSELECTED_PRESET_KEY_ID);
      setActiveResourceKey(null);
    },

    searchFor(text: string): void {
      const hadSearch = searchText.peek() !== '' || searchKey.peek() !== '';
      searchText.value = text;
      if (text) return;
      searchKey.value = '';
      if (hadSearch) showSelectedFunction();
    },

    /** A key that writes a character changes the text as well: both searches run at once. */
    searchForKey(event: ShortcutKeyEvent): void {
      if (event.key === 'Tab') {
        // It moves on, and back with the Shift that was pressed before it.
        if (searchKey.peek() === 'SHIFT') searchKey.value = '';
      } else if (event.code) searchKey.value = getShortcutTokenFromKeyboardEvent(event);
    },
  };
}
