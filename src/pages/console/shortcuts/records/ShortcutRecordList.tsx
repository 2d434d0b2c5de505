import { useLayoutEffect, useRef } from 'react';
import type { ShortcutRecord } from '../../../../common/preset/preset';
import { NoResults } from '../../ui/NoResults';
import { ShortcutRecordListItem } from './ShortcutRecordListItem';
import type { ShortcutNameHandlers } from './ShortcutRecordNameControl';

interface ShortcutRecordListProps extends ShortcutNameHandlers {
  records: readonly ShortcutRecord[];
  activeShortcut: string | undefined;
  /** The record of the selected key, which comes into view. */
  anchorShortcut: string | undefined;
  /** The record whose name is being typed. */
  namedShortcut: string | undefined;
  addNameText: string;
  /** The records are what a search has found. */
  isResult: boolean;
  /** Each change scrolls to the top. */
  scrollResetKey: number;
  showGrabCursor?: boolean;
  onSelectShortcut: (shortcut: string) => void;
}

export function ShortcutRecordList({
  records,
  activeShortcut,
  anchorShortcut,
  namedShortcut,
  isResult,
  scrollResetKey,
  showGrabCursor = false,
  ...row
}: ShortcutRecordListProps) {
  const scroller = useRef<HTMLDivElement>(null);
  const column = useRef<HTMLDivElement>(null);
  const content = JSON.stringify(records.map(({ shortcut, desc }) => [shortcut, desc]));

  // biome-ignore lint/correctness/useExhaustiveDependencies: each change of them counts
  useLayoutEffect(() => {
    scroller.current?.scrollTo({ top: 0 });
  }, [scrollResetKey]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: as above
  useLayoutEffect(() => {
    column.current?.animate({ opacity: [0, 1] }, { duration: 120, easing: 'ease-out' });
  }, [content]);

  return (
    <div ref={scroller} className="h-[220px] overflow-y-auto [scrollbar-width:none]">
      <div ref={column} className="flex flex-col gap-1">
        {isResult && records.length === 0 && <NoResults />}
        {records.map(record => (
          <ShortcutRecordListItem
            key={record.shortcut}
            record={record}
            active={record.shortcut === activeShortcut}
            editingName={record.shortcut === namedShortcut}
            shouldReveal={record.shortcut === anchorShortcut}
            showGrabCursor={showGrabCursor}
            {...row}
          />
        ))}
      </div>
    </div>
  );
}
