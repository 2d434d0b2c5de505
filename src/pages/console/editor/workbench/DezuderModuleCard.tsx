/*
 * Draws one card of the board: the first rows of its module and, in edit mode, dashed places that
 * fill it up to four. The card can be clicked only if the parent passes a handler; a button
 * beneath the rows then offers the same action to the keyboard. Rows can be moved and deleted in
 * edit mode while drag mode is off, since dragging then belongs to the whole card. Nothing is
 * stored here: deletions and moves go up through callbacks.
 */
import { AnimatePresence, motion } from 'motion/react';
import { cn } from '../../../kit/cn';
import { t } from '../../../kit/translations';
import { currentSupportedKeyMap } from '../../keys/devices';
import { morvaneDezuderTypeToBasicKeysMap } from '../../keys/keyModel';
import { getKeyNameText } from '../../presets/actionText';
import { type BoardLayoutMode, boardLayouts } from './boardLayout';
import { DezuderModuleKeyRow, type ReorderRows } from './DezuderModuleKeyRow';
import type { MappingModule, SlotId } from './mappingModules';

/** More keys stay on the card, but are not shown. */
const PLACES = [0, 1, 2, 3];
/**
 * The type list uses this limit too, to stop further choices once the card is full.
 */
export const MAX_VISIBLE_ROWS = PLACES.length;
const CARD_ROW_HEIGHT = 36;
/**
 * Same duration and curve as the CSS width transition of the card, so that its height and width
 * change in step.
 */
const EDIT_MODE_TRANSITION = { duration: 0.2, ease: [0.22, 1, 0.36, 1] } as const;
/** Menus of the lower rows open upwards there, where cards stand above and below. */
const middleSlots: readonly SlotId[] = ['middle-left', 'middle-right'];

interface DezuderModuleCardProps {
  module: MappingModule;
  editMode: boolean;
  dragModeEnabled: boolean;
  selected: boolean;
  layoutMode?: BoardLayoutMode;
  /**
   * Without it the card has neither the pointer cursor nor the button for the keyboard.
   */
  onClick?: () => void;
  onDeleteRow: (rowId: string) => void;
  onReorderRows?: ReorderRows;
}

/** Up to four keys of one group. */
export function DezuderModuleCard({
  module: { id, dezuderType, slotId, rows },
  editMode,
  dragModeEnabled,
  selected,
  layoutMode = 'default',
  onClick,
  onDeleteRow,
  onReorderRows,
}: DezuderModuleCardProps) {
  // Its length also decides the empty places of edit mode: one row leaves places 1, 2 and 3, four
  // rows leave none. Each place keeps its number as its key, so adding a second row makes place 1
  // shrink away while 2 and 3 stay.
  const visibleRows = rows.slice(0, MAX_VISIBLE_ROWS);
  // The full width in edit mode, and otherwise the upper bound for a card that is as wide as its
  // content.
  const { cardWidth } = boardLayouts[layoutMode];
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the keyboard has a button for it
    // biome-ignore lint/a11y/useKeyWithClickEvents: see above
    <div
      className={cn(
        'relative rounded-xl border border-transparent bg-white p-[7px] shadow-[0_1px_2px_rgb(0_0_0/6%),0_4px_16px_rgb(0_0_0/7%)]',
        'transition-[width,box-shadow,border-color] duration-200 ease-[cubic-bezier(0.22,1,0.36,1)] [interpolate-size:allow-keywords]',
        editMode && 'hover:shadow-[0_2px_4px_rgb(0_0_0/8%),0_8px_24px_rgb(0_0_0/12%)]',
        onClick && 'cursor-pointer',
        selected && 'border-[#2f7cf6] shadow-[0_4px_20px_rgb(47_124_246/25%)]',
      )}
      style={{ width: editMode ? cardWidth : 'max-content', maxWidth: cardWidth }}
      onClick={onClick}
    >
      {onClick && <CardButton dezuderType={dezuderType} />}
      {visibleRows.map((row, index) => (
        <DezuderModuleKeyRow
          key={row.id}
          moduleId={id}
          row={row}
          rowIndex={middleSlots.includes(slotId) ? index : undefined}
          editMode={editMode}
          showRowActions={editMode && !dragModeEnabled}
          onDelete={() => onDeleteRow(row.id)}
          onReorder={onReorderRows}
        />
      ))}
      <AnimatePresence initial={false}>
        {editMode &&
          PLACES.slice(visibleRows.length).map(place => (
            <motion.div
              key={place}
              initial={{ height: 0, opacity: 0, marginTop: place === 0 ? 0 : -4 }}
              animate={{ height: CARD_ROW_HEIGHT, opacity: 1, marginTop: 0 }}
              exit={{ height: 0, opacity: 0, marginTop: -4 }}
              transition={EDIT_MODE_TRANSITION}
              className="py-0.5"
            >
              <div className="h-full rounded-lg border border-[#e5e5ea] border-dashed bg-[#fafafc]" />
            </motion.div>
          ))}
      </AnimatePresence>
    </div>
  );
}

/** Lies below the rows; its click is that of the card. */
function CardButton({ dezuderType }: { dezuderType: number }) {
  // The button has no handler of its own because its click bubbles up to the card; a second
  // handler here would run the action twice.
  const supported = currentSupportedKeyMap.value;
  // The button has no text, so these names make up its label. Keys that the current device does
  // not support are left out.
  const keyIds = morvaneDezuderTypeToBasicKeysMap.get(dezuderType)?.filter(id => supported[id]);
  return (
    <button
      type="button"
      aria-label={`${t('DezuderTypeList.title')}: ${keyIds?.map(getKeyNameText).join(', ')}`}
      className="absolute inset-0 cursor-pointer rounded-xl outline-none focus-visible:ring-2 focus-visible:ring-ring"
    />
  );
}
