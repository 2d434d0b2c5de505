/*
 * Draws the two kinds of search result: a plain row for a match by name, and a highlighted row
 * with the shortcut beside the title for a match by key. Both take node and title from the result,
 * make their button draggable with them and pass the click through the guard that the drag hook
 * returns.
 */
import { useRef } from 'react';
import { cn } from '../../../kit/cn';
import { CheckboxIcon } from '../../../kit/menu/Checkbox';
import type { BuiltInSearchResult, BuiltInShortcutSearchResult } from '../search/searchFunctions';
import { BuiltInFunctionOptionItem } from './BuiltInFunctionOptionItem';
import { useBuiltInFunctionDraggable } from './useBuiltInFunctionDraggable';

interface ResultItemProps<Result = BuiltInSearchResult> {
  result: Result;
  /** The selected key has this function. */
  active: boolean;
  onClick: () => void;
}

/**
 * The checkbox appears with the active state, so other results show none.
 */
export function BuiltInSearchResultItem({ result, active, onClick }: ResultItemProps) {
  const ref = useRef<HTMLButtonElement>(null);
  const { canDrag, guardClick } = useBuiltInFunctionDraggable(ref, result.node, result.title);
  return (
    <BuiltInFunctionOptionItem
      ref={ref}
      text={result.title}
      active={active}
      canDrag={canDrag}
      showCheckbox={active}
      onClick={guardClick(onClick)}
    />
  );
}

/** What the pressed key does in the host application. */
export function BuiltInShortcutResultItem({
  result,
  active,
  onClick,
}: ResultItemProps<BuiltInShortcutSearchResult>) {
  // The hook needs the button element itself, so the ref goes both to it and to the button.
  const ref = useRef<HTMLButtonElement>(null);
  const { canDrag, guardClick } = useBuiltInFunctionDraggable(ref, result.node, result.title);
  // The 20 px column is reserved for the checkbox, which is drawn here even when unchecked.
  return (
    <button
      ref={ref}
      type="button"
      data-active={active}
      aria-pressed={active}
      className={cn(
        'grid min-h-9 shrink-0 grid-cols-[1fr_1fr_20px] items-center gap-2 rounded-lg bg-[#f2f5ff] pr-1.5 pl-2.5',
        'text-left text-[#376fff] text-[13px] outline-none focus-visible:ring-2 focus-visible:ring-ring focus-visible:ring-inset',
        canDrag && 'cursor-grab',
      )}
      onClick={guardClick(onClick)}
    >
      <span className="truncate">{result.shortcutKey}</span>
      <span className="truncate">{result.title}</span>
      <CheckboxIcon checked={active} />
    </button>
  );
}
