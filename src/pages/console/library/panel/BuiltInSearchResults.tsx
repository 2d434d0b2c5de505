/*
 * Lays a sheet of search results over the columns and fades it in and out as `results.isOpen`
 * changes. The outer component handles only the animation and hands the other props to an inner
 * list, mounted while the search is open. That list puts the function found by the pressed key
 * before those found by name, and marks a row as active when its id equals that of the selected
 * key's function. A click goes back to the caller with the row's node.
 */
import { AnimatePresence, motion } from 'motion/react';
import { useLayoutEffect, useRef } from 'react';
import type { BuiltInTreeNode } from '../../../../common/preset/builtIn';
import { NoResults } from '../../ui/NoResults';
import type {
  BuiltInSearchResult,
  BuiltInSearchResults as Results,
} from '../search/searchFunctions';
import { getBuiltInTreeNodeId } from '../tree/treeNodes';
import { BuiltInSearchResultItem, BuiltInShortcutResultItem } from './BuiltInSearchResultItem';
import { selectedFunctionNodeId } from './panelTree';
import { searchOverlayTransition } from './transitions';
import { scrollContainerAttributes } from './useBuiltInFunctionItemAnchor';

interface BuiltInSearchResultsProps {
  results: Results;
  reduceMotion: boolean;
  onItemClick: (node: BuiltInTreeNode) => void;
}

/** A sheet over the columns while something is searched for. */
export function BuiltInSearchResults({ reduceMotion, ...list }: BuiltInSearchResultsProps) {
  // On closing, AnimatePresence keeps the last sheet it was given until the exit ends, so the old
  // results fade out instead of turning into an empty list.
  return (
    <AnimatePresence initial={false}>
      {list.results.isOpen && (
        <motion.div
          className="absolute inset-0 bg-background"
          initial={{ opacity: 0, y: 4 }}
          animate={{ opacity: 1, y: 0 }}
          exit={{ opacity: 0, y: -4 }}
          transition={reduceMotion ? { duration: 0 } : searchOverlayTransition}
        >
          <BuiltInSearchResultList {...list} />
        </motion.div>
      )}
    </AnimatePresence>
  );
}

function BuiltInSearchResultList({
  results,
  onItemClick,
}: Omit<BuiltInSearchResultsProps, 'reduceMotion'>) {
  const { shortcutResult, fnResults } = results;
  const list = useRef<HTMLDivElement>(null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: new results begin with the best
  useLayoutEffect(() => {
    // Done before the browser paints, so a list that was scrolled down does not show its middle
    // first. There is no element while NoResults stands in its place.
    list.current?.scrollTo({ top: 0 });
  }, [results]);

  // An open search without a shortcut result has a typed query, so this means that no name
  // matched. A pressed key that finds nothing does not open the sheet by itself.
  if (!shortcutResult && fnResults.length === 0) {
    return <NoResults />;
  }
  const activeId = selectedFunctionNodeId.value;
  const itemProps = ({ node }: BuiltInSearchResult) => ({
    active: getBuiltInTreeNodeId(node) === activeId,
    onClick: () => onItemClick(node),
  });
  return (
    <div
      ref={list}
      {...scrollContainerAttributes}
      className="flex h-full flex-col gap-1 overflow-y-auto pb-4 [scrollbar-width:none]"
    >
      {shortcutResult && (
        <BuiltInShortcutResultItem result={shortcutResult} {...itemProps(shortcutResult)} />
      )}
      {fnResults.map((result, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a function of two categories is found twice
        <BuiltInSearchResultItem key={index} result={result} {...itemProps(result)} />
      ))}
    </div>
  );
}
