/*
 * Shows one card of the library: a title row with its actions and, unless the card is folded, its
 * colour grid. One draggable serves both parts, as the title row and a held dot call the same
 * onPointerDown. Its isDragging dims the card and feeds the guard that keeps a click at the end of
 * a drag from acting. Renaming, folding and the open menu are kept outside: the props tell what
 * applies, and changes go back through the library, while viewing, exporting and deleting go to
 * the panel's actions.
 */
import { AnimatePresence, motion } from 'motion/react';
import { memo } from 'react';
import { cn } from '../../../kit/cn';
import { t } from '../../../kit/translations';
import {
  SWATCH_CARD_MANAGE_CARD_ACTIONS_SELECTOR,
  shouldStartManageCardTitleDrag,
} from '../../components/swatchCard/swatchCardPress';
import { usePointerDraggable } from '../../drag/usePointerDraggable';
import { useSuppressClickAfterDrag } from '../../drag/useSuppressClickAfterDrag';
import { getSwatchCardOriginalImageUrl } from '../../state/cards/originalImage';
import type { SwatchCardRecord } from '../../state/cards/swatchCard';
import { Mv6VPointFilled, MvCppExpandBelow, MvCppExpandupwards } from '../../state/looks/icons';
import {
  getSwatchCardHeight,
  SWATCH_CARD_MANAGE_CARD_PADDING_BOTTOM,
  SWATCH_CARD_SIZE_VISUALS,
} from '../../state/looks/swatchCardSizes';
import { createColorPickerComponentDragData } from '../../workspace/componentDrag/componentDragData';
import { FrostedGlassSurface } from '../../workspace/FrostedGlassSurface';
import type { CardLibrary } from '../createCardLibrary';
import type { LibraryLook } from '../libraryDialogs';
import { CardTitleField } from './CardTitleField';
import { iconButtonClass } from './iconButtonClass';
import { ManageCardGrid } from './ManageCardGrid';
import { ManageCardRowMenu } from './ManageCardRowMenu';
import { getManageRowTransition } from './manageRowTransition';

/** What the panel does with a card when its menu says so. */
export interface CardActions {
  /**
   * Offered in the menu just for a card that getSwatchCardOriginalImageUrl finds a picture for.
   */
  onViewOriginal: (card: SwatchCardRecord) => void;
  onExport: (card: SwatchCardRecord) => void;
  /**
   * Gets the card and not its place: the user is asked first, and the list can change before the
   * answer.
   */
  onDelete: (card: SwatchCardRecord) => void;
}

/** A card in the library. Its title row drags it: within the list, or onto the workspace. */
export const ManageCardItem = memo(function ManageCardItem({
  library,
  index,
  card,
  look,
  collapsed,
  renaming,
  menuOpen,
  reduceMotion,
  actions,
}: {
  /**
   * Renaming and the menu go by the card's id, folding by its place in the list. Mixing them up
   * would change another card.
   */
  library: CardLibrary;
  /** The card's place in the list. */
  index: number;
  card: SwatchCardRecord;
  look: LibraryLook;
  collapsed: boolean;
  /**
   * While true, the title is a field, the menu button is gone and the card can't be dragged.
   */
  renaming: boolean;
  menuOpen: boolean;
  reduceMotion: boolean;
  /**
   * memo compares props by identity, so a new object here, or for the library, card or look,
   * renders the card again.
   */
  actions: CardActions;
}) {
  const { size, theme } = look;
  const { manageTitleHeight, fontSize } = SWATCH_CARD_SIZE_VISUALS[size];
  // The node is the whole card, though a press counts just where onPointerDown is passed on. It is
  // disabled while renaming, so that a press in the field doesn't pick up the card.
  const { setNodeRef, listeners, isDragging } = usePointerDraggable({
    data: createColorPickerComponentDragData({
      sourceKind: 'palette',
      componentType: 'swatch-card',
      // As high as it will be in the workspace, whose layout is being edited.
      dragHeight: getSwatchCardHeight(size, card.colors.length, false),
      cardIndex: index,
      cardId: card.id,
    }),
    disabled: renaming,
  });
  // Releasing the pointer after a drag can still produce a click on the button below it.
  const isClickOfDrag = useSuppressClickAfterDrag(isDragging);
  // Gives back a handler and doesn't run the action itself, so the check is made when the click
  // comes, not at the render. The card's menu uses the same guard for its button.
  const guardClick = (action: () => void) => () => {
    if (!isClickOfDrag()) action();
  };
  const ToggleIcon = collapsed ? MvCppExpandBelow : MvCppExpandupwards;

  return (
    <div
      ref={setNodeRef}
      data-color-picker-swatch-manage-card={index}
      data-color-picker-swatch-manage-card-id={card.id}
      className={cn('group/card relative', isDragging && 'opacity-50')}
      style={{ paddingBottom: collapsed ? 0 : SWATCH_CARD_MANAGE_CARD_PADDING_BOTTOM }}
    >
      <FrostedGlassSurface
        className={cn('inset-x-2 rounded-lg', theme === 'light' ? 'bg-white/65' : 'bg-white/8')}
      />
      <div
        data-color-picker-swatch-manage-card-title-row={index}
        className="relative mx-2 flex cursor-grab items-center gap-1 pr-1 pl-2"
        style={{ height: manageTitleHeight, fontSize }}
        onPointerDown={press => {
          const { target, pointerType } = press;
          // The press may land on something inside a button, such as its icon, so the ancestors
          // are searched too. The instanceof check is needed because a plain EventTarget has no
          // closest.
          const isInActions =
            target instanceof Element &&
            target.closest(SWATCH_CARD_MANAGE_CARD_ACTIONS_SELECTOR) !== null;
          // The pointer type counts as well as the place. A press that isn't passed on starts no
          // drag, but its click still reaches the button.
          if (shouldStartManageCardTitleDrag(pointerType, isInActions)) {
            listeners.onPointerDown(press);
          }
        }}
      >
        <Mv6VPointFilled size={10} className="opacity-55" />
        {renaming ? (
          <CardTitleField
            title={card.title}
            onCommit={title => library.commitRename(card.id, title)}
            onCancel={library.endRename}
          />
        ) : (
          <button
            type="button"
            className="mv-native-pointer min-w-0 flex-1 cursor-[inherit] truncate text-left outline-none"
            onDoubleClick={guardClick(() => library.startRename(card.id))}
          >
            {card.title}
          </button>
        )}
        <div data-color-picker-swatch-manage-card-actions className="flex shrink-0 gap-1">
          {!renaming && (
            <ManageCardRowMenu
              open={menuOpen}
              onOpenChange={open => library.setMenu(card.id, open)}
              look={look}
              guardClick={guardClick}
              onViewOriginal={
                getSwatchCardOriginalImageUrl(card) ? () => actions.onViewOriginal(card) : undefined
              }
              onExport={() => actions.onExport(card)}
              onDelete={() => actions.onDelete(card)}
            />
          )}
          <button
            type="button"
            aria-label={t(
              collapsed ? 'ColorPick.swatchCardShowColors' : 'ColorPick.swatchCardHideColors',
            )}
            aria-expanded={!collapsed}
            className={iconButtonClass(theme)}
            onClick={guardClick(() => library.toggleCard(index))}
          >
            <ToggleIcon size={14} />
          </button>
        </div>
      </div>
      {/* Rows that come back from a drag, or with the panel, are simply there. */}
      <AnimatePresence initial={false}>
        {!collapsed && (
          <motion.div
            className="relative overflow-clip"
            style={{ overflowClipMargin: 6 }}
            initial={{ height: 0, opacity: 0 }}
            animate={{ height: 'auto', opacity: 1 }}
            exit={{ height: 0, opacity: 0 }}
            transition={getManageRowTransition(reduceMotion)}
          >
            <ManageCardGrid
              index={index}
              card={card}
              look={look}
              onLongPress={listeners.onPointerDown}
            />
          </motion.div>
        )}
      </AnimatePresence>
    </div>
  );
});
