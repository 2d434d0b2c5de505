import { useEffect, useRef, useState } from 'react';
import { cn } from '../../../kit/cn';
import { KeyActionArea, type KeyDetails } from '../../keys/keyModel';
import { getEditableKey } from './getEditableKey';
import { MoreMenu, rowButtonLook } from './MoreMenu';
import { PresetKeyCompactActions } from './PresetKeyCompactActions';
import { useBarInSight } from './useBarInSight';
import { useCardMenu } from './useCardMenu';
import { useKeyValue } from './useKeyValue';

export interface CardKeyEditProps {
  keyId: number;
  /** Where the row stands on its card. */
  cardRowIndex?: number;
  /** The side that an open menu of the bar belongs to. */
  onCompactActiveActionAreaChange?: (area: KeyActionArea | null) => void;
}

/** The buttons of a card's row float beside it while the pointer is there; none for a key that does nothing. */
export function CardKeyEdit(props: CardKeyEditProps) {
  const details = useKeyValue(getEditableKey, props.keyId).value;
  return details && <KeyBar {...props} details={details} />;
}

function KeyBar({
  keyId,
  details,
  cardRowIndex,
  onCompactActiveActionAreaChange,
}: CardKeyEditProps & { details: KeyDetails }) {
  const [isHeld, setIsHeld] = useState(false);
  const reportActiveArea = useActiveAreaReport(onCompactActiveActionAreaChange);
  const menu = useCardMenu({
    cardRowIndex,
    onActiveAreaChange(area) {
      if (area) setIsHeld(false);
      reportActiveArea('more', area);
    },
  });
  const barRef = useRef<HTMLDivElement>(null);
  useBarInSight(barRef);

  return (
    <div
      ref={barRef}
      data-compact-action-bar=""
      data-held={isHeld || undefined}
      className={cn(
        'flex items-center gap-0.5',
        // Out of the pointer's way, but still what its menu is measured from.
        'pointer-events-none absolute top-0.5 left-full z-10 h-8 pl-3 opacity-0',
        'group-hover/key-row:pointer-events-auto group-hover/key-row:opacity-100',
        'has-focus-visible:opacity-100',
        // Goes on with the row's own ground, also over the controller's picture or another card.
        'before:absolute before:-inset-y-0.5 before:-right-1 before:left-0 before:-z-10 before:rounded-r-lg before:bg-(--row-fill)',
        isHeld && 'pointer-events-auto opacity-100',
      )}
    >
      <PresetKeyCompactActions
        keyId={keyId}
        morvaneKeyDetail={details}
        actionButtonClassName={cn(rowButtonLook, 'in-data-short:hidden')}
        onActionOpen={() => menu.setOpen(false)}
        onActionActiveChange={active => {
          setIsHeld(active);
          reportActiveArea('compact', active ? KeyActionArea.Reverse : null);
        }}
      />
      <MoreMenu keyId={keyId} canClear {...menu} />
    </div>
  );
}

type RowMenu = 'more' | 'compact';

/** Tells the row's host which side the open menu belongs to. */
function useActiveAreaReport(onChange?: (area: KeyActionArea | null) => void) {
  const activeMenu = useRef<RowMenu | null>(null);
  const latest = useRef(onChange);
  latest.current = onChange;
  // The controls may go while a menu is open.
  useEffect(() => () => void (activeMenu.current && latest.current?.(null)), []);

  return (menu: RowMenu, area: KeyActionArea | null) => {
    // The word of a menu that another has followed comes too late.
    if (!area && activeMenu.current !== menu) return;
    activeMenu.current = area && menu;
    onChange?.(area);
  };
}
