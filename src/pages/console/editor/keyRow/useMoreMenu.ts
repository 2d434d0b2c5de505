import { useEffect, useRef, useState } from 'react';
import { KeyActionArea } from '../../keys/keyModel';
import {
  type MoreMenuPlacement,
  placeMoreMenuAtPointer,
  placeMoreMenuBesideRow,
} from './moreMenuPlacement';

const ROW = '[data-preset-key-config-row="true"]';

interface MoreMenuOptions {
  compact: boolean;
  cardRowIndex?: number;
  /** Null when the menu closes. */
  onActiveAreaChange: (area: KeyActionArea | null) => void;
}

/** The menu of a key's row. On a card it stands beside the row, or at the pointer after a right-click. */
export function useMoreMenu({ compact, cardRowIndex, onActiveAreaChange }: MoreMenuOptions) {
  const [isOpen, setIsOpen] = useState(false);
  const [placement, setPlacement] = useState<MoreMenuPlacement>();
  const buttonRef = useRef<HTMLButtonElement>(null);
  const menuRef = useRef<HTMLDivElement>(null);
  const rowRef = useRef<HTMLElement | null>(null);
  const rightClick = useRef<{ x: number; y: number } | null>(null);

  const place = () => {
    const button = buttonRef.current;
    if (!compact || !button) return;
    const row = button.closest<HTMLElement>(ROW) ?? button;
    rowRef.current = row;
    const { clientWidth, clientHeight } = document.documentElement;
    const box = {
      button: button.getBoundingClientRect(),
      menu: {
        width: menuRef.current?.offsetWidth ?? 0,
        height: menuRef.current?.offsetHeight ?? 0,
      },
      view: { width: clientWidth || innerWidth, height: clientHeight || innerHeight },
    };
    setPlacement(
      rightClick.current
        ? placeMoreMenuAtPointer({ ...box, pointer: rightClick.current })
        : placeMoreMenuBesideRow({
            ...box,
            row: row.getBoundingClientRect(),
            cardRowIndex,
          }),
    );
  };
  const open = (area: KeyActionArea) => {
    place();
    // By then it can be measured.
    requestAnimationFrame(place);
    onActiveAreaChange(area);
    setIsOpen(true);
  };
  const close = () => {
    onActiveAreaChange(null);
    rightClick.current = null;
    setIsOpen(false);
  };

  useEffect(() => {
    const row = compact ? buttonRef.current?.closest<HTMLElement>(ROW) : null;
    const openAtPointer = (event: MouseEvent) => {
      event.preventDefault();
      event.stopPropagation();
      rightClick.current = { x: event.clientX, y: event.clientY };
      open(getContextMenuActionArea(event.target));
    };
    row?.addEventListener('contextmenu', openAtPointer);
    return () => row?.removeEventListener('contextmenu', openAtPointer);
  });

  return {
    isOpen,
    placement,
    buttonRef,
    menuRef,
    setOpen: (opens: boolean) => (opens ? open(KeyActionArea.Reverse) : close()),
    /** The button goes with what the key does; the keyboard then finds its place in the row. */
    focusRowWithoutButton() {
      if (buttonRef.current) return;
      rowRef.current?.querySelector<HTMLElement>('[data-key-action-area]')?.focus();
    },
    /** Where the user has seen the menu: its button, or itself after a right-click. */
    getPlace: () => (rightClick.current ? menuRef : buttonRef).current?.getBoundingClientRect(),
  };
}

function getContextMenuActionArea(target: EventTarget | null): KeyActionArea {
  const side = target instanceof Element && target.closest<HTMLElement>('[data-key-action-area]');
  return side && side.dataset.keyActionArea === KeyActionArea.Forward
    ? KeyActionArea.Forward
    : KeyActionArea.Reverse;
}
