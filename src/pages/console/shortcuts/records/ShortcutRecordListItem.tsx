/*
 * Draws one record as a row that can be clicked, picked with Enter or the space bar, dragged onto
 * a key and renamed. The row and its name control ask the same function whether a click merely
 * ends a drag, so that neither acts on a drop.
 */
import { type KeyboardEvent, useEffect, useRef } from 'react';
import type { ShortcutRecord } from '../../../../common/preset/preset';
import { cn } from '../../../kit/cn';
import { normalizeShortcutText } from '../../shortcutText/shortcutText';
import { type ShortcutNameHandlers, ShortcutRecordNameControl } from './ShortcutRecordNameControl';
import { useShortcutRecordDraggable } from './useShortcutRecordDraggable';

interface ShortcutRecordListItemProps extends ShortcutNameHandlers {
  record: ShortcutRecord;
  active: boolean;
  editingName: boolean;
  /** Scrolls itself into view when this becomes true. */
  shouldReveal: boolean;
  showGrabCursor: boolean;
  addNameText: string;
  onSelectShortcut: (shortcut: string) => void;
}

export function ShortcutRecordListItem({
  record: { shortcut, desc },
  active,
  editingName,
  shouldReveal,
  showGrabCursor,
  addNameText,
  onSelectShortcut,
  ...nameHandlers
}: ShortcutRecordListItemProps) {
  const row = useRef<HTMLDivElement>(null);
  const shownShortcut = normalizeShortcutText(shortcut);
  // The drag label is the trimmed name, or the shortcut when the name is blank. Dragging is off
  // while the name is being edited, and for a record whose shown shortcut is empty.
  const { shouldSuppressClickAfterDrag } = useShortcutRecordDraggable(
    row,
    shortcut,
    desc,
    desc.trim() || shownShortcut,
    !editingName && shownShortcut !== '',
  );
  useEffect(() => {
    // `nearest` scrolls no further than needed, and not at all for a row already in full view.
    if (shouldReveal) row.current?.scrollIntoView({ block: 'nearest' });
  }, [shouldReveal]);

  const pick = () => onSelectShortcut(shortcut);
  const pickByKey = (event: KeyboardEvent) => {
    if (event.key !== 'Enter' && event.key !== ' ') return;
    // Keeps the space bar from scrolling the list as well; the other keys have returned above and
    // keep their usual effect.
    event.preventDefault();
    pick();
  };

  return (
    // biome-ignore lint/a11y/useSemanticElements: it holds the button and the field of its name
    <div
      ref={row}
      role="button"
      tabIndex={0}
      aria-pressed={active}
      onClick={() => !shouldSuppressClickAfterDrag() && pick()}
      onKeyDown={pickByKey}
      className={cn(
        'grid h-9 shrink-0 grid-cols-2 items-center gap-3 rounded-lg px-3 text-[13px] outline-none transition-colors',
        'focus-visible:ring-2 focus-visible:ring-ring focus-visible:ring-inset',
        active ? 'bg-[#f2f5ff] text-[#376fff]' : 'text-[#4c4c4e] hover:bg-[#f5f5f7]',
        showGrabCursor && !editingName ? 'cursor-grab' : 'cursor-pointer',
      )}
    >
      <span className="truncate">{shownShortcut}</span>
      <ShortcutRecordNameControl
        shortcut={shortcut}
        desc={desc}
        active={active}
        editingName={editingName}
        addNameText={addNameText}
        shouldSuppressClick={shouldSuppressClickAfterDrag}
        {...nameHandlers}
      />
    </div>
  );
}
