/*
 * Puts header, drawer and search results together around one panel object. That object holds the
 * open path and the search; the header's callbacks change them, and the drawer and the results
 * read them. The results share a box with the drawer, which stays mounted during a search.
 */
import { useReducedMotion } from 'motion/react';
import { useLayoutEffect, useState } from 'react';
import { assignFunction } from './assignFunction';
import { BuiltInDrawer } from './BuiltInDrawer';
import { BuiltInDrawerHeader } from './BuiltInDrawerHeader';
import { BuiltInSearchResults } from './BuiltInSearchResults';
import { createFunctionsPanel, currentLevelFromPath } from './createFunctionsPanel';

/** The library of the host application's functions, to give them to keys. */
export function BuiltInFunctionsPanel() {
  // The function itself is passed, not its result, so React calls it for the first render and
  // keeps that one object while mounted.
  const [panel] = useState(createFunctionsPanel);
  const reduceMotion = useReducedMotion() === true;
  // Before the first picture, which then shows the function that was asked for.
  useLayoutEffect(() => panel.followSelection(), [panel]);

  // 452 px less 16 px of padding on both sides leaves the 420 px that the drawer reckons with.
  return (
    <section className="flex h-full w-[452px] flex-col overflow-hidden bg-background px-4">
      <BuiltInDrawerHeader
        level={currentLevelFromPath(panel.expandedPath.value)}
        searchValue={panel.searchText.value}
        hasShortcutSearchValue={panel.searchKey.value !== ''}
        onButtonClick={panel.goBack}
        onSearchKeyDown={panel.searchForKey}
        onSearchValueChange={panel.searchFor}
      />
      <div className="relative min-h-0 flex-1 overflow-hidden">
        <BuiltInDrawer panel={panel} reduceMotion={reduceMotion} />
        <BuiltInSearchResults
          results={panel.searchResults.value}
          reduceMotion={reduceMotion}
          onItemClick={assignFunction}
        />
      </div>
    </section>
  );
}
