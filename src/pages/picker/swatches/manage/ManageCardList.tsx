/*
 * Renders the scrolling list of cards from the card store and the library's signals, and
 * rearranges its rows while one is dragged. Cards first become keyed rows; the drag then takes its
 * row out and puts a gap in at the slot where the card would land. The joined keys tell motion
 * when the order has changed. The scrolling element is shared by the row drag and the scroll
 * indicator.
 */
import { motion } from 'motion/react';
import { useRef } from 'react';
import { cn } from '../../../kit/cn';
import { t } from '../../../kit/translations';
import { getColorPickerSwatchEmptyListBottomOffset } from '../../components/panel/editPanelHeight';
import { COLOR_PICKER_SWATCH_MANAGE_LIST_BOTTOM_PADDING } from '../../components/panel/panelSize';
import { swatchCards } from '../../state/cards/swatchCardStore';
import {
  SWATCH_CARD_MANAGE_ROW_GAP,
  SWATCH_CARD_MANAGE_SECTION_GAP,
} from '../../state/looks/swatchCardSizes';
import { fadingEndClass } from '../../workspace/scrollIndicator/fadingEndClass';
import { WorkspaceScrollIndicator } from '../../workspace/scrollIndicator/WorkspaceScrollIndicator';
import type { CardLibrary } from '../createCardLibrary';
import type { LibraryLook } from '../libraryDialogs';
import { type CardActions, ManageCardItem } from './ManageCardItem';
import { ManageDropPlaceholder } from './ManageDropPlaceholder';
import { ManageHeader } from './ManageHeader';
import { getManageRowTransition } from './manageRowTransition';
import { useManageRowDrag } from './useManageRowDrag';

/** All swatch cards, below the buttons that concern them all. */
export function ManageCardList({
  library,
  look,
  reduceMotion,
  actions,
}: {
  library: CardLibrary;
  look: LibraryLook;
  reduceMotion: boolean;
  actions: CardActions;
}) {
  const scroller = useRef<HTMLDivElement>(null);
  const { drag, setNodeRef } = useManageRowDrag({ library, list: scroller, size: look.size });
  const cards = swatchCards.value;
  const collapsed = library.collapsed.value;
  // Holds a card's id, or a name while one of the header's menus is open. No id equals a name, so
  // then no card shows its menu.
  const openMenu = library.openMenu.value;
  const renamedCardId = library.renamedCardId.value;
  const isEmpty = cards.length === 0;

  // Built before the drag changes anything, so index is the card's place in the store even while
  // rows are rearranged. The id as key lets a row keep its element when it moves.
  const rows = cards.map((card, index) => ({
    key: String(card.id),
    content: (
      <ManageCardItem
        library={library}
        index={index}
        card={card}
        look={look}
        collapsed={collapsed.has(index)}
        renaming={card.id === renamedCardId}
        menuOpen={card.id === openMenu}
        reduceMotion={reduceMotion}
        actions={actions}
      />
    ),
  }));
  if (drag) {
    // Has to come before the gap is put in, since slot counts places without the dragged card.
    // With A, B and C, fromIndex 0 and slot 2, the rows become B, C and then B, C, gap. The
    // dragged card is unmounted by this, and its drag goes on without it.
    rows.splice(drag.fromIndex, 1);
    const { slot, sourceHeight } = drag;
    const gap = <ManageDropPlaceholder height={sourceHeight} reduceMotion={reduceMotion} />;
    // A negative slot leaves the list with neither the card nor a gap.
    if (slot >= 0) rows.splice(slot, 0, { key: 'gap', content: gap });
  }
  // For three cards this may be "10,11,12", and "11,12,gap" while the first is dragged to the end.
  // Folding a card leaves it unchanged.
  const order = rows.map(({ key }) => key).join();

  return (
    <>
      <motion.div
        ref={element => {
          // Both need the same element, and both get null when it is removed.
          scroller.current = element;
          setNodeRef(element);
        }}
        layoutScroll
        data-color-picker-swatch-manage-list
        className={cn(
          'relative flex min-h-0 flex-1 flex-col overflow-y-auto [scrollbar-width:none]',
          fadingEndClass,
        )}
        style={{
          gap: SWATCH_CARD_MANAGE_ROW_GAP,
          paddingTop: SWATCH_CARD_MANAGE_SECTION_GAP,
          paddingBottom: isEmpty ? COLOR_PICKER_SWATCH_MANAGE_LIST_BOTTOM_PADDING : 0,
          marginBottom: isEmpty ? getColorPickerSwatchEmptyListBottomOffset() : 0,
        }}
      >
        <ManageHeader library={library} look={look} />
        {isEmpty ? (
          <p
            data-color-picker-swatch-manage-empty
            className="flex flex-1 items-center justify-center px-4 text-center text-[12px] leading-[18px] opacity-50"
          >
            {t('ColorPick.swatchCardListEmpty')}
          </p>
        ) : (
          // Rows that still glide to their places would count as more to scroll to.
          <ul className="flex flex-col overflow-clip" style={{ gap: SWATCH_CARD_MANAGE_ROW_GAP }}>
            {rows.map(({ key, content }) => (
              <motion.li
                key={key}
                layout="position"
                // Rows glide to new places in the list, and otherwise go along with those above.
                layoutDependency={order}
                transition={getManageRowTransition(reduceMotion)}
              >
                {content}
              </motion.li>
            ))}
          </ul>
        )}
      </motion.div>
      <WorkspaceScrollIndicator scrollRef={scroller} theme={look.theme} />
    </>
  );
}
