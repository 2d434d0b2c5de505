import { useEffect, useRef, useState } from 'react';
import { cn } from '../../../kit/cn';
import { KeyActionArea } from '../../keys/keyModel';
import {
  type MoreMenuPlacement,
  placeMoreMenuAtPointer,
  placeMoreMenuBesideRow,
} from './moreMenuPlacement';

const ROW = '[data-preset-key-config-row="true"]';

interface CardMenuOptions {
  cardRowIndex?: number;
  /** Null when the menu closes. */
  onActiveAreaChange: (area: KeyActionArea | null) => void;
}

/** The menu of a card's row stands beside the row, or at the pointer after a right-click. */
export function useCardMenu({ cardRowIndex, onActiveAreaChange }: CardMenuOptions) {
  const [isOpen, setIsOpen] = useState(false);
  const [placement, setPlacement] = useState<MoreMenuPlacement>();
  const buttonRef = useRef<HTMLButtonElement>(null);
  const menuRef = useRef<HTMLDivElement>(null);
  const rowRef = useRef<HTMLElement | null>(null);
  const rightClick = useRef<{ x: number; y: number } | null>(null);

  const place = () => {
    const button = buttonRef.current;
    if (!button) return;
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
    const row = buttonRef.current?.closest<HTMLElement>(ROW);
    const openAtPointer = (event: MouseEvent) => {
      event.preventDefault();
      event.stopPropagation();
      rightClick.current = { x: event.clientX, y: event.clientY };
      open(getContextMenuActionArea(event.target));
    };
    row?.addEventListener('contextmenu', openAtPointer);
    return () => row?.removeEventListener('contextmenu', openAtPointer);
  });

  const { slideClassName, ...position } = placement ?? {};
  return {
    isOpen,
    setOpen: (opens: boolean) => (opens ? open(KeyActionArea.Reverse) : close()),
    buttonRef,
    /** A right-click has shown the menu elsewhere than at its button. */
    getPlace: () => (rightClick.current ? menuRef : buttonRef).current?.getBoundingClientRect(),
    ref: menuRef,
    ...position,
    avoidCollisions: false,
    // As high as it needs to be: only then can it be placed so that it fits.
    className: cn('max-h-[calc(100vh-48px)] animate-slide-in', slideClassName),
    /** The button goes with what the key does; the keyboard then finds its place in the row. */
    onCloseAutoFocus() {
      if (buttonRef.current) return;
      rowRef.current?.querySelector<HTMLElement>('[data-key-action-area]')?.focus();
    },
  };
}

function getContextMenuActionArea(target: EventTarget | null): KeyActionArea {
  const side = target instanceof Element && target.closest<HTMLElement>('[data-key-action-area]');
  return side && side.dataset.keyActionArea === KeyActionArea.Forward
    ? KeyActionArea.Forward
    : KeyActionArea.Reverse;
}
