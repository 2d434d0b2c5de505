import { effect } from '@preact/signals-react';
import { useEffect } from 'react';
import {
  readSwatchCardCollapsedState,
  setSwatchCardCollapsedIndexes,
} from '../../state/cards/collapsedCards';
import type { CardLibrary } from '../createCardLibrary';

/** Folds the cards as they were when the library was last open, and remembers what changes. */
export function useCollapsedCards({ collapsed }: CardLibrary): void {
  useEffect(() => {
    let stop: (() => void) | undefined;
    let isMounted = true;
    void readSwatchCardCollapsedState().then(({ presetKey, indexes }) => {
      if (!isMounted) return;
      // The user may have been quicker.
      if (collapsed.peek().size === 0) collapsed.value = indexes;
      stop = effect(() => setSwatchCardCollapsedIndexes(presetKey, collapsed.value));
    });
    return () => {
      isMounted = false;
      stop?.();
    };
  }, [collapsed]);
}
